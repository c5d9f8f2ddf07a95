/*
 * Carries out the slash commands that testers type into the chat. IsCommand decides whether a line
 * is a command at all, and Obey has to be called only after it has said yes, for Obey asks nothing
 * itself. Obey splits the line into words, Do picks the case by the first of them and hands the
 * work to the feature concerned, and Number reads the figures or puts in a default. Nothing is
 * kept between two commands.
 */
using System.Globalization;
using Zor.Shared;

namespace Zor.Realm;

/// <summary>
/// Chat commands that bring about on demand what is rare otherwise. They work for test accounts, whose names begin with
/// <see cref="TestAccounts"/>; from anybody else they are lines like all others.
/// </summary>
sealed class DirectorFeature(GameWorld world) : Feature(world)
{
    public const string TestAccounts = "test";

    /// <summary>
    /// Written by hand, so it has to change together with the cases in Do.
    /// </summary>
    const string Help =
        "/hurt N · /heal · /kill · /slay · /level N · /learn · /gold N · /gems N · /give KEY [N] · /effect ID · /loot KEY [N] · /go MAP [X Y] · "
        + "/mail · /vip N · /invite party|duel|trade · /event N · /war [SECONDS]";

    public override void Register(Handlers on)
    {
    }

    /// <summary>
    /// It is the account's username that counts here, in upper or lower case, not the character's
    /// name. An account that is not found gives null, and so false.
    /// </summary>
    public bool IsCommand(Player player, string line) =>
        line.StartsWith('/')
        && World.Accounts.ById(player.Data.AccountId)?.Username.StartsWith(TestAccounts, StringComparison.OrdinalIgnoreCase) == true;

    public void Obey(Player player, string line)
    {
        // The first character is cut off unread. A lone "/" leaves no words, so Do gets an empty
        // command and answers with the help.
        var words = line[1..].Split(' ', StringSplitOptions.RemoveEmptyEntries);
        try
        {
            Do(player, words.FirstOrDefault() ?? "", [.. words.Skip(1)]);
        }
        catch (Exception e) when (e is FormatException or OverflowException or ArgumentOutOfRangeException or KeyNotFoundException)
        {
            ChatFeature.Tell(player, $"{line}: {e.Message}");
        }
    }

    /// <summary>
    /// Case matters: "/Heal" is unknown and brings the help. So do "/slay" without living prey and
    /// "/go" with an unknown map, since their guards let them fall through to the default.
    /// </summary>
    void Do(Player player, string command, string[] words)
    {
        switch (command)
        {
            case "hurt":
                // Hurt only reports the death; Bury has to follow it here.
                if (World.Fight.Hurt(player, Number(words, 0, 10), player) is { Killed: true }) World.Bury(player, player);
                break;
            case "kill":
                if (World.Fight.Hurt(player, int.MaxValue, player) is { Killed: true }) World.Bury(player, player);
                break;
            case "slay" when player.Prey is { Alive: true } prey:
                World.Combat.Land(player, prey, new Fight.Blow(prey.Hp, AttackFlags.None));
                break;
            case "heal":
                player.Restore(player.MaxHp, player.MaxMp);
                break;
            case "level":
                World.Sheet.Reach(player, Math.Clamp(Number(words, 0, 20), 1, World.Content.Stats.Formula.LevelCap));
                World.Sheet.SendState(player);
                player.LookChanged = true;
                break;
            case "learn":
                // TryAdd leaves skills already learned at the level they have.
                foreach (var skill in World.Content.Skills.All.Where(skill => !skill.IsMonsterSkill && !skill.IsScripture && skill.LearnableBy(player.Role, player.BaseClass)))
                    player.Data.Skills.TryAdd(skill.Id, 1);
                player.Recalculate();
                World.Skills.SendList(player);
                break;
            case "gold":
                player.Earn(Number(words, 0, 10_000));
                break;
            case "gems":
                player.Earn(0, Number(words, 0, 100));
                break;
            case "give":
                player.TryReceive(World.Content.Make(words[0], Number(words, 1, 1)));
                break;
            case "effect":
                World.Effects.Apply(player, Number(words, 0, 0), player);
                break;
            case "loot":
                World.Loot.Leave(player.Zone, player.X + 1, player.Y, [World.Content.Make(words[0], Number(words, 1, 1))]);
                break;
            case "go" when World.Content.Maps.TryGet(words.FirstOrDefault(), out var map):
                // Each coordinate has its own default: "/go MAP 40" goes to x 40 and the entry's
                // y, cut to a whole number.
                var (x, y) = map.EntryPoint;
                World.Travel(player, map, Number(words, 1, (int)x), Number(words, 2, (int)y));
                break;
            case "mail":
                World.Mail.Deliver(player.Data, MailKind.Notice, "Thư thử", "Một lá thư cho thiếu hiệp.", 100, 1);
                break;
            case "vip":
                var vip = Math.Clamp(Number(words, 0, VipPerks.MaxLevel), 0, VipPerks.MaxLevel);
                // Level 3 takes Thresholds[2]; level 0 has no entry and gets no points.
                World.Purses.Of(player.Data.AccountId).VipPoints = vip > 0 ? VipFeature.Thresholds[vip - 1] : 0;
                World.Vip.Refresh(player);
                World.Chaos.SendState(player);
                MailFeature.SendBadge(player); // At which the client asks for the account's level.
                break;
            case "war":
                // Start needs a guild to put in its list, so a player without one founds it first.
                if (player.Guild == null) World.GuildHall.Found(player, "Bang " + player.Name);
                World.War.Start([player.Guild!], Number(words, 0, 20));
                break;
            case "event":
                World.Events.Toggle(Number(words, 0, 1));
                break;
            case "invite":
                World.Companion.Invite(player, words.FirstOrDefault() ?? "party");
                break;
            default:
                ChatFeature.Tell(player, Help);
                break;
        }
    }

    /// <summary>
    /// A missing word gives the default. One that is no number throws FormatException, one too
    /// large for an int OverflowException, and Obey tells the player of both.
    /// </summary>
    static int Number(string[] words, int at, int otherwise) =>
        at < words.Length ? int.Parse(words[at], NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture) : otherwise;
}
