/*
 * Fixed colours for names, labels, money, health bars and badges, shared by the whole client
 * class. The plain constructor takes shares from 0 to 1 with an optional fourth for opacity, while
 * FromBytes takes 0 to 255, so the two scales must not be mixed.
 */
namespace Zor.Client;

public sealed partial class ZorClient
{
    static readonly Color MoneyGold = new(1, 0.82f, 0.35f);
    static readonly Color MoneyGem = new(0.55f, 0.85f, 1);
    static readonly Color ZoneLabelColor = new(1, 0.86f, 0.55f);
    static readonly Color TargetLevelColor = new(1, 0.9f, 0.55f);
    static readonly Color GroundLootGlowColor = new(1, 0.86f, 0.4f);
    /// <summary>
    /// In shares this is about (0.91, 0.57, 0).
    /// </summary>
    static readonly Color SelfNameColor = Color.FromBytes(232, 145, 0);
    static readonly Color DuelFoeNameColor = new(1, 0.3f, 0.25f);
    static readonly Color GuildNameColor = new(1, 0.76f, 0.28f);
    static readonly Color MyGuildNameColor = new(0.3f, 0.92f, 0.42f);
    static readonly Color PartyMateNameColor = new(0.4f, 0.85f, 0.85f);
    static readonly Color NameOutline = new(0, 0, 0, 0.9f);
    /// <summary>
    /// Black at 0.6 opacity, so 40 percent of what lies behind still shows through.
    /// </summary>
    static readonly Color HpBarBack = new(0, 0, 0, 0.6f);
    static readonly Color LevelUpPop = new(1, 0.85f, 0.2f);
    static readonly Color HitMissed = new(0.78f, 0.8f, 0.85f);
    static readonly Color VipBadgeIdle = new(0.75f, 0.75f, 0.75f);
    /// <summary>
    /// Nearly opaque at 0.88, unlike the edge and number colours below, which give no opacity.
    /// </summary>
    static readonly Color VipFill = new(0.1f, 0.07f, 0.03f, 0.88f);
    static readonly Color VipEdge = Color.FromBytes(232, 182, 74);
    static readonly Color VipNumber = Color.FromBytes(255, 216, 115);
    static readonly Color VipSpark = new(1, 0.96f, 0.78f);

    /// <summary>By the quality of a title; others take the nearest.</summary>
    static readonly Color[] TitleColors =
    [
        Color.FromBytes(200, 200, 200),
        Color.FromBytes(60, 210, 70),
        Color.FromBytes(60, 160, 255),
        Color.FromBytes(230, 80, 230),
        Color.FromBytes(255, 70, 60),
    ];
}
