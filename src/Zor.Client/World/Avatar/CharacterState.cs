namespace Zor.Client;

/// <summary>What an entity is shown doing; the server's state byte has the same values.</summary>
public enum CharacterState : byte { Idle, Run, Jump, Fall, Attack, Hit, Death, Skill }
