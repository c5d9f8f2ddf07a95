namespace Zor.Shared;

/// <summary>What an entity is shown doing.</summary>
public enum CharacterState : byte { Idle, Run, Jump, Fall, Attack, Hit, Death, Skill }
