/*
 * Holds the state of the first top-up window and its way in and out. The owner reports progress
 * through SetLoading, SetError and SetData, and collects clicks with TakeRetry and TakeTopUp.
 */
namespace Zor.Client;

/// <summary>The window of the one-time gift for the first top-up.</summary>
public sealed partial class FirstTopUpPanel : IPanel
{
    const int WindowId = 9124;

    readonly UiWindow _window = new(WindowId, Width, Height);
    readonly Action<int> _body;
    Request<bool> _retry, _topUp;
    FirstTopUpDto? _gift;
    bool _loading;
    string _error = "";

    /// <summary>The item whose tooltip stays; empty for none.</summary>
    string _pinned = "";

    public FirstTopUpPanel()
    {
        _body = _ => DrawBody();
        // Made here because Describe is an instance method, which a field initializer can't use.
        _rewards = new(gift => [.. FirstTopUpState.Rows(gift).Select(Describe)]);
    }

    public string Name => "first-topup";
    public UiWindow Window => _window;
    public bool Visible => _window.Visible;

    public bool TakeRetry() => _retry.Take(out _);
    public bool TakeTopUp() => _topUp.Take(out _);

    public void SetLoading() => (_error, _loading) = ("", true);
    /// <summary>
    /// Leaves _gift alone, so a failed reload doesn't take away a gift already shown.
    /// </summary>
    public void SetError(string error) => (_error, _loading) = (error, false);

    public void SetData(FirstTopUpDto gift)
    {
        (_gift, _error, _loading) = (gift, "", false);
        // A gift that no longer earns its button closes the window as well.
        if (!FirstTopUpState.ShowButton(gift)) Close();
    }

    public void Toggle()
    {
        if (Visible) Close();
        else (_window.Visible, _scroll) = (true, default);
    }

    public void Close()
    {
        (_window.Visible, _pinned) = (false, "");
        // Dropped so that a click from before closing isn't taken afterwards.
        _retry.Drop();
        _topUp.Drop();
    }

    public bool ContainsMouse(Vector2 mouse) => _window.ContainsMouse(mouse);
}
