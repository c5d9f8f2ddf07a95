/*
 * Tracks the gem shop window and the requests it raises. Open clears the old packs and asks for
 * new ones; the owner sees that through TakeNeedsPacks and answers with SetPacks or by setting
 * Error.
 */
namespace Zor.Client;

/// <summary>The window in which gems are bought.</summary>
public sealed class TopUpPanel : IFramedPanel
{
    Request<bool> _needsPacks, _openMail;
    Request<string> _pack;

    public string Name => "top-up";
    public bool Visible { get; private set; }
    public Rect Bounds => default;
    public TopUpPackListDto? Packs { get; private set; }
    public string Error { get; set; } = "";

    public void Toggle()
    {
        if (Visible) Close();
        else Open();
    }

    public void Open()
    {
        (Packs, Error, Visible) = (null, "", true);
        _needsPacks.Ask(true);
    }

    public void SetPacks(TopUpPackListDto? packs)
    {
        // A list that is not enabled is treated like a missing one, so Packs is non-null only when
        // buying is possible.
        Packs = packs is { Enabled: true } ? packs : null;
        if (Packs == null) Error = TopUpStatus.ErrorText(400, "payments_disabled");
    }

    public bool TakeNeedsPacks() => _needsPacks.Take(out _);
    public bool TakeOpenMail() => _openMail.Take(out _);
    public bool TakePack([NotNullWhen(true)] out string? key) => _pack.Take(out key);

    public void Close()
    {
        Visible = false;
        // A pack chosen just before closing must not start an order afterwards.
        _pack.Drop();
        _openMail.Drop();
    }

    public bool ContainsMouse(Vector2 mouse) => false;

    public void Draw()
    {
    }
}
