/*
 * Names the picture folders as relative paths, with a forward slash between levels and none at
 * either end, so the user of a path supplies the root and the joining slash. Being constants, the
 * values are copied into each assembly that uses them, and a changed path takes effect there only
 * after that assembly is rebuilt.
 */
namespace Zor.Shared;

/// <summary>Where pictures lie: in the asset cache, and the last two beside the program.</summary>
public static class ArtFolder
{
    public const string Monster = "Monster";
    public const string Npc = "Npc";
    public const string Pet = "Pet";
    public const string Mount = "Mount";
    public const string Skill = "Skill";
    public const string Title = "Title";
    public const string PlayerBody = "Player/Body";
    public const string PlayerHair = "Player/Hair";
    public const string PlayerHeadwear = "Player/Headwear";
    public const string PlayerArmor = "Player/Armor";
    public const string PlayerWeapon = "Player/Weapon";
    public const string PlayerWeaponTrail = "Player/WeaponTrail";
    public const string PlayerWeaponGlow = "Player/WeaponGlow";
    public const string PlayerArmorGlow = "Player/ArmorGlow";
    public const string PlayerAura = "Player/Aura";
    public const string MapTileset = "Map/Tileset";
    public const string MapBuilding = "Map/Building";
    public const string MapDecorate = "Map/Decorate";
    public const string MapQuestObject = "Map/QuestObject";
    public const string IconItem = "Icon/Item";
    public const string IconSystem = "Icon/System";
    public const string IconState = "Icon/State";
    public const string UiInGame = "Ui/InGame";
    /// <summary>
    /// The class summary singles out the last two by position, so a folder added below them would
    /// make it wrong.
    /// </summary>
    public const string UiCommon = "Ui/Common";
    public const string UiLogin = "Ui/Login";
}
