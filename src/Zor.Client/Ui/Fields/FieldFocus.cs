namespace Zor.Client;

/// <summary>The Tab order of a form, and the field that has the keyboard when it opens. Fields are known by their control names.</summary>
public sealed class FieldFocus
{
    readonly string[] _order;

    /// <summary>The field to focus, until it has taken.</summary>
    string _wanted = "";

    public FieldFocus(params string[] order)
    {
        _order = order;
        Reset();
    }

    /// <summary>What stands in a field is selected: the first key replaces it.</summary>
    public bool Selects { get; init; }

    public void Reset() => Want(_order.Length > 0 ? _order[0] : "");

    public void Want(string? name) => _wanted = name ?? "";

    /// <summary>The first field, unless a keyboard would pop up on the screen by itself.</summary>
    public void WantAtKeyboard() => Want(ScreenKeyboard.Current.Supported ? null : _order[0]);

    /// <summary>Called before the form's fields; those behind the first are given their names one by one.</summary>
    public void Begin()
    {
        if (Gui.Current is not { } e) return;
        if (_order.Length > 0) Gui.SetNextName(_order[0]);
        // Also one that comes back after the connection was lost.
        if (Gui.OpensQuestion && !ScreenKeyboard.Current.Supported) Reset();
        if (e is { Type: EventType.KeyDown, Key: Key.Tab } && _order.Length > 1)
        {
            var at = Math.Max(0, Array.FindIndex(_order, Gui.IsFocused));
            var step = e.Modifiers.HasFlag(KeyModifiers.Shift) ? _order.Length - 1 : 1;
            // At once: the next letter may come in the same frame.
            Gui.Focus(_wanted = _order[(at + step) % _order.Length]);
            e.Use();
        }

        // Asked again in every layout until it has taken: the field may not have been drawn yet.
        if (_wanted.Length > 0 && e.Type == EventType.Layout && Gui.HearsKeys) Gui.Focus(_wanted);
    }

    /// <summary>Called after the fields.</summary>
    public void End()
    {
        if (Gui.IsFocused(_wanted)) _wanted = "";
    }
}
