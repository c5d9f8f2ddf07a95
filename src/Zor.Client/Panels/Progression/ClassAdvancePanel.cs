namespace Zor.Client;

/// <summary>The window in which the character takes one of the branches of its class.</summary>
public sealed class ClassAdvancePanel : IFramedPanel
{
    Request<RoleId> _choice;

    public string Name => "class advance";
    public bool Visible { get; private set; }
    public Rect Bounds => default;
    public string Failure { get; set; } = "";
    public (FactionId Faction, BaseClassId BaseClass, int Level) Character { get; private set; }

    public void Open(FactionId faction, BaseClassId baseClass, int level) =>
        (Character, Failure, Visible) = ((faction, baseClass, level), "", true);

    public RoleId TakeChoice() => _choice.Take(out var role) ? role : RoleId.None;

    public static string Describe(ClassAdvanceRejection reason) => reason.ToString();

    public void Close() => (Visible, Failure) = (false, "");
    public bool ContainsMouse(Vector2 mouse) => false;

    public void BringToFront()
    {
    }

    public void Draw()
    {
    }
}
