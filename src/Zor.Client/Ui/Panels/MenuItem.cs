namespace Zor.Client;

/// <summary>A row of a popup menu. A blocked row shows why and can't be picked.</summary>
public readonly record struct MenuItem(int Id, string Label, string Blocked = "");
