namespace Zor.Client;

/// <summary>What the touch menu asks for; taken by the next frame.</summary>
public enum TouchAction { None, ToggleSheet, ToggleGuild, ToggleFriends, PickPlayer, CastSkill, AutoAttack }
