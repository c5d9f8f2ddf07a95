using System.Globalization;

namespace Zor.Client;

/// <summary>What the window says. The texts are put together when something changes, not in every frame.</summary>
public sealed partial class MountPanel
{
    static readonly Color[] QualityColors =
    [
        Color.FromBytes(128, 128, 128), Color.FromBytes(9, 131, 12), Color.FromBytes(0, 112, 192), Color.FromBytes(200, 0, 200),
        Color.FromBytes(211, 14, 23),
    ];

    static readonly Color CaptionColor = new(0.85f, 0.85f, 0.85f), RiddenColor = new(0.45f, 0.9f, 0.5f), EnoughColor = new(1, 0.85f, 0.35f);

    readonly (string Text, Color Color)[] _lines = new (string, Color)[MountRefine.MaxLines];

    /// <summary>What the texts were made for; the default when they are out of date.</summary>
    (GoodsCatalog? Goods, int Language, ushort Selected, int Locks, int Minutes) _told;
    string _name = "", _summary = "", _status = "", _ownedText = "", _fragmentText = "", _forgeText = "";
    string _lockLimit = "", _goldPrice = "", _gemPrice = "", _goldOdds = "", _gemOdds = "";
    GuiStyle? _caption, _dim, _onCell, _count, _bonus, _line, _boldLine, _note;

    static GoodsCatalog? Goods => GoodsCatalog.IsLoaded ? GoodsCatalog.Current : null;

    static int FragmentCost(ushort image) => Goods is { } goods && goods.TryGetMountFragments(image, out var cost) ? cost : 0;

    void Tell()
    {
        var minutes = _entry?.Owned is { } owned ? Expiry.Minutes(owned.EndsAt) : 0;
        if (_told != default && _told == (Goods, Loc.Revision, _selected, _locks, minutes)) return;
        ListMounts();
        if (!_shown.Exists(entry => entry.Key == _selected)) _selected = FirstChoice();
        _entry = _shown.Find(entry => entry.Key == _selected);
        _ownedText = Loc.T("Toạ Kỵ (") + _owned.Count + "/" + _shown.Count + ")";
        _fragmentText = Loc.T("Mảnh Toạ Kỵ: ") + _fragments;
        if (_entry != null) TellEntry(_entry);
        minutes = _entry?.Owned is { } now ? Expiry.Minutes(now.EndsAt) : 0;
        _told = (Goods, Loc.Revision, _selected, _locks, minutes);
    }

    ushort FirstChoice()
    {
        if (_owned.Exists(mount => mount.Key == _riding)) return _riding;
        if (_owned.Exists(mount => mount.Key == _active)) return _active;
        return _owned.Count > 0 ? _owned[0].Key : _shown.Count > 0 ? _shown[0].Key : (ushort)0;
    }

    /// <summary>All mounts that have a card, each followed by its copies; then what else the player owns.</summary>
    void ListMounts()
    {
        _shown.Clear();
        foreach (var image in Goods?.MountSprites ?? [])
        {
            Add(image, image, _owned.Find(mount => mount.Key == image));
            foreach (var mount in _owned)
                if (mount.Image == image && mount.Key != image) Add(mount.Key, image, mount);
        }

        foreach (var mount in _owned)
            if (!_shown.Exists(entry => entry.Key == mount.Key)) Add(mount.Key, mount.Image, mount);
    }

    void Add(ushort key, ushort image, OwnedMount? owned)
    {
        var (caption, color) = ("", CaptionColor);
        if (owned != null && key == _riding) (caption, color) = (Loc.T("đang cưỡi"), RiddenColor);
        else if (owned == null && FragmentCost(image) is > 0 and var cost) (caption, color) = (_fragments + "/" + cost, _fragments >= cost ? EnoughColor : CaptionColor);
        else if (owned != null && CopyNumber(owned) is > 0 and var number) caption = "#" + number;
        var card = MountCards.Of(image) is { } goods ? new SlotView { Kind = ItemKind.Goods, Id = goods.Id, Quantity = 1 } : default;
        _shown.Add(new Entry(key, image, owned, card, image.ToString(CultureInfo.InvariantCulture), caption, color));
    }

    /// <summary>0 for the only one of its kind.</summary>
    int CopyNumber(OwnedMount mount)
    {
        var alike = _owned.FindAll(other => other.Image == mount.Image);
        return alike.Count > 1 ? alike.IndexOf(mount) + 1 : 0;
    }

    void TellEntry(Entry entry)
    {
        _name = Goods is { } goods && goods.TryGetMountName(entry.Image, out var name) ? Loc.T(name) : Loc.T("Thú ") + entry.Image;
        var cost = FragmentCost(entry.Image);
        _forgeText = _fragments < cost ? Loc.T("Ghép (") + _fragments + "/" + cost + ")" : Loc.T("Ghép (") + cost + Loc.T(" mảnh)");
        if (entry.Owned is not { } mount)
        {
            _summary = "";
            _status = cost > 0 ? Loc.T("Chưa có — ghép bằng ") + cost + Loc.T(" Mảnh Toạ Kỵ") : Loc.T("Chưa có — chỉ nhận từ sự kiện");
            return;
        }

        if (CopyNumber(mount) is > 0 and var number) _name += " #" + number;
        _summary = string.Join(" · ", mount.Lines.Where(line => !line.IsEmpty).Select(line => line.Describe()));
        if (_summary.Length > 0 && mount.Key != _active) _summary += Loc.T("  (chưa chọn)");
        _status = Expiry.Text(Expiry.Minutes(mount.EndsAt)) + (mount.Key == _riding ? Loc.T("  ·  đang cưỡi") : "");
        TellRefining(mount);
    }

    void TellRefining(OwnedMount mount)
    {
        if (_locksOf != (mount.Key, mount.Locks)) (_locks, _locksOf) = (mount.Locks, (mount.Key, mount.Locks));
        _locks &= (1 << mount.Opened) - 1;
        var locks = MountRefine.LockCount(_locks);
        _lockLimit = Loc.T("khoá tối đa ") + MountRefine.MaxLocksFor(mount.Capacity) + Loc.T(" dòng");
        _goldPrice = Loc.T("Luyện · ") + Money.Format(MountRefine.GoldCost(locks)) + Loc.T(" vàng");
        _gemPrice = Loc.T("Luyện · ") + Money.Format(MountRefine.GemCost(locks)) + Loc.T(" ngọc");
        (_goldOdds, _gemOdds) = (LegendaryOdds(gems: false), LegendaryOdds(gems: true));
        for (var i = 0; i < mount.Capacity; i++) _lines[i] = LineText(mount, i);
    }

    static (string, Color) LineText(OwnedMount mount, int index)
    {
        if (index == mount.Opened)
            return (Loc.T("Mở dòng ") + (index + 1) + " · " + Money.Format(MountRefine.UnlockGems(index)) + Loc.T(" ngọc"), UiInk.Text);
        if (index > mount.Opened) return (Loc.T("Dòng ") + (index + 1) + Loc.T(": mở dòng trước"), UiInk.Text);
        var line = mount.Lines[index];
        if (line.IsEmpty) return (Loc.T("Dòng ") + (index + 1) + Loc.T(": chưa luyện"), UiInk.Text);
        var color = QualityColors[Math.Min((int)line.Quality, QualityColors.Length - 1)];
        return (line.Describe() + (MountRefine.IsFull(line) ? Loc.T(" (Đầy)") : ""), UiInk.OnPaper(color));
    }

    static string LegendaryOdds(bool gems)
    {
        var (percent, rest) = Math.DivRem(MountRefine.QualityPerMille(MountRefine.QualityCount - 1, gems), 10);
        return Loc.T("Truyền Thuyết ") + percent + (rest != 0 ? "," + rest : "") + "%";
    }

    void EnsureStyles()
    {
        if (_caption != null) return;
        _caption = PanelText.Make(16, UiInk.Gold);
        _caption.FontStyle = FontStyle.Bold;
        _dim = PanelText.Make(13, UiInk.Dim, TextAnchor.MiddleCenter);
        _dim.WordWrap = true;
        _onCell = PanelText.Make(12, Color.White, TextAnchor.MiddleCenter);
        _count = PanelText.Make(13, UiInk.Gold, TextAnchor.UpperRight);
        _bonus = PanelText.Make(13, UiInk.Good);
        _bonus.WordWrap = true;
        _line = PanelText.Make(13, Color.White, TextAnchor.MiddleLeft);
        _boldLine = PanelText.Make(13, Color.White, TextAnchor.MiddleLeft);
        _boldLine.FontStyle = FontStyle.Bold;
        _note = PanelText.Make(11, UiInk.Dim, TextAnchor.MiddleCenter);
    }
}
