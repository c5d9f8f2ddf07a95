/*
 * Holds the loot filter in force and hands a filter to be saved to the owner that polls TakeSave.
 * Apply turns null into the default, so Filter has a value from the start.
 */
namespace Zor.Client;

/// <summary>Which loot is sold at once.</summary>
public sealed class LootFilterPanel : IPanel, ISessionScoped
{
    Request<LootFilter> _save;

    public string Name => "loot filter";
    public bool Visible { get; private set; }
    public LootFilter Filter { get; private set; } = LootFilter.Default;

    public void Apply(LootFilter? filter) => Filter = filter ?? LootFilter.Default;

    public void Bind(SlotView[] bag, int level, RoleId role, BaseClassId baseClass)
    {
    }

    public void Open() => Visible = true;

    public bool TakeSave([NotNullWhen(true)] out LootFilter? filter) => _save.Take(out filter);

    /// <summary>The saved filter would sell it.</summary>
    public bool Marks(SlotView slot) => false;

    public void ResetForNewSession()
    {
        // Null brings back the default, so one session's filter doesn't reach the next.
        Apply(null);
        Close();
    }

    public void Close() => Visible = false;
    public bool ContainsMouse(Vector2 mouse) => false;

    public void BringToFront()
    {
    }

    public void Draw()
    {
    }
}
