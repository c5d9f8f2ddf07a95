namespace Zor.Client;

public enum NameChoice : byte { Inspect, Whisper, PartyInvite, Befriend, Unfriend, Unblock, Block, Kick }

/// <summary>
/// The menu of a player's name in a list or in the chat. The window says which choices fit; the core does what was chosen,
/// whatever window it was.
/// </summary>
public sealed class NameMenu
{
    readonly RowMenu _menu = new();
    readonly List<NameChoice> _choices = [];
    readonly List<string> _texts = [];
    Request<(NameChoice Choice, string Name)> _asked;

    /// <summary>Whose menu is open; empty while none is.</summary>
    public string Target => _menu.Target;
    public bool Visible => _menu.Visible;
    public float Height => RowMenu.HeightOf(_choices.Count);

    public void Toggle(string name, Rect area) => _menu.Toggle(name, area);

    public void Close() => _menu.Close();

    /// <returns>Whether it was open.</returns>
    public bool KeyEscape()
    {
        var open = Visible;
        Close();
        return open;
    }

    /// <summary>Begins the list anew; everybody can be looked at.</summary>
    public void Begin()
    {
        _choices.Clear();
        _texts.Clear();
        Offer(NameChoice.Inspect);
    }

    public void Offer(NameChoice choice, bool fits = true)
    {
        if (!fits) return;
        _choices.Add(choice);
        _texts.Add(Loc.T(choice switch
        {
            NameChoice.Inspect => "Xem thông tin",
            NameChoice.Whisper => "Nhắn riêng",
            NameChoice.PartyInvite => "Mời vào đội",
            NameChoice.Befriend => "Kết bạn",
            NameChoice.Unfriend => "Xoá khỏi danh sách",
            NameChoice.Unblock => "Bỏ chặn",
            NameChoice.Block => "Chặn",
            _ => "Đuổi khỏi bang",
        }));
    }

    /// <summary>Whom the player has blocked can be heard again.</summary>
    public void OfferBlock(SocialState? social, string name) =>
        Offer(social?.IsBlocked(name) == true ? NameChoice.Unblock : NameChoice.Block);

    /// <returns>Whether something was chosen.</returns>
    public bool Draw()
    {
        var name = Target;
        if (_menu.Draw(_texts) is not (>= 0 and var picked)) return false;
        Ask(_choices[picked], name);
        return true;
    }

    public void Ask(NameChoice choice, string name) => _asked.Ask((choice, name));

    public bool Take(out NameChoice choice, out string name)
    {
        var taken = _asked.Take(out var asked);
        (choice, name) = (asked.Choice, asked.Name ?? "");
        return taken;
    }
}
