/*
 * Builds the strings, colours and grid entries that the drawing of the mount window shows. Each
 * Wording field pairs a key with the function that makes the text from it, and the drawing code
 * asks for it with the current key. ListMounts is the largest of them: it turns what the player
 * holds into the cells of the grid. EnsureStyles must have run before the style fields are used,
 * which Draw sees to.
 */
using System.Globalization;

namespace Zor.Client;

/// <summary>What the window says. The texts are put together when something changes, not in every frame.</summary>
public sealed partial class MountPanel
{
    /// <summary>
    /// Indexed by the quality of a line, lowest first; LineText caps the index at the last colour.
    /// </summary>
    static readonly Color[] LineColors = [QualityColors.Common, QualityColors.Fine, QualityColors.Rare, QualityColors.Epic, QualityColors.Legendary];

    static readonly Color CaptionColor = new(0.85f, 0.85f, 0.85f), RiddenColor = new(0.45f, 0.9f, 0.5f), EnoughColor = new(1, 0.85f, 0.35f);

    readonly Wording<Holding, Entry[]> _entries = new(ListMounts);
    readonly Wording<(int Owned, int All)> _ownedText = new(told => Loc.T("Toạ Kỵ (") + told.Owned + "/" + told.All + ")");
    readonly Wording<int> _fragmentText = new(fragments => Loc.T("Mảnh Toạ Kỵ: ") + fragments);
    /// <summary>
    /// With 3 fragments of 10 the label shows 3/10; from 10 on it shows just the price.
    /// </summary>
    readonly Wording<(int Have, int Cost)> _forgeText = new(told =>
        told.Have < told.Cost ? Loc.T("Ghép (") + told.Have + "/" + told.Cost + ")" : Loc.T("Ghép (") + told.Cost + Loc.T(" mảnh)"));

    /// <summary>
    /// Without a name in the catalogue, or before that is loaded, the image number stands in; a
    /// copy number above 0 is added, as in #2.
    /// </summary>
    readonly Wording<(ushort Image, int Copy)> _name = new(told =>
        (Goods is { } goods && goods.TryGetMountName(told.Image, out var name) ? Loc.T(name) : Loc.T("Thú ") + told.Image)
        + (told.Copy > 0 ? " #" + told.Copy : ""));
    /// <summary>
    /// Empty when no line holds a bonus. The note that the mount isn't chosen is trimmed after
    /// translation, since the blanks are part of the key.
    /// </summary>
    readonly Wording<(OwnedMount Mount, bool Active)> _summary = new(told =>
        string.Join('\n', told.Mount.Lines.Where(line => !line.IsEmpty).Select(line => line.Describe())) is { Length: > 0 } bonuses
            ? bonuses + (told.Active ? "" : "\n" + Loc.T("  (chưa chọn)").TrimStart())
            : "");
    readonly Wording<(int Minutes, bool Riding)> _timeLeft = new(told => Expiry.Text(told.Minutes) + (told.Riding ? Loc.T("  ·  đang cưỡi") : ""));
    readonly Wording<int> _notOwned = new(cost =>
        cost > 0 ? Loc.T("Chưa có — ghép bằng ") + cost + Loc.T(" Mảnh Toạ Kỵ") : Loc.T("Chưa có — chỉ nhận từ sự kiện"));

    readonly Wording<int> _lockLimit = new(capacity => Loc.T("khoá tối đa ") + MountRefine.MaxLocksFor(capacity) + Loc.T(" dòng"));
    readonly Wording<int> _goldPrice = new(locks => Loc.T("Luyện · ") + Money.Format(MountRefine.GoldCost(locks)) + Loc.T(" vàng"));
    readonly Wording<int> _gemPrice = new(locks => Loc.T("Luyện · ") + Money.Format(MountRefine.GemCost(locks)) + Loc.T(" ngọc"));
    /// <summary>
    /// Asked with false for gold and true for gems.
    /// </summary>
    readonly Wording<bool> _goldOdds = new(LegendaryOdds), _gemOdds = new(LegendaryOdds);
    readonly Wordings<(OwnedMount Mount, int Index), (string Text, Color Color)> _lines = new(told => LineText(told.Mount, told.Index));
    GuiStyle? _onCell, _count, _bonus, _line, _note;

    static GoodsCatalog? Goods => GoodsCatalog.IsLoaded ? GoodsCatalog.Current : null;

    /// <summary>
    /// 0 means that the mount can't be forged, or that the catalogue isn't loaded yet.
    /// </summary>
    static int FragmentCost(ushort image) => Goods is { } goods && goods.TryGetMountFragments(image, out var cost) ? cost : 0;

    /// <summary>All mounts that have a card, each followed by its copies; then what else the player owns.</summary>
    static Entry[] ListMounts(Holding held)
    {
        var entries = new List<Entry>();
        foreach (var image in Goods?.MountSprites ?? [])
        {
            // The mount whose key equals its image takes the place of the plain entry; without one
            // the entry has no owner. With image 7 in the catalogue and keys 7 and 300 owned, both
            // of image 7, this adds 7 and the loop below adds 300.
            Add(image, image, Array.Find(held.Owned, mount => mount.Key == image));
            foreach (var mount in held.Owned)
                if (mount.Image == image && mount.Key != image) Add(mount.Key, image, mount);
        }

        // Catches owned mounts whose image the catalogue doesn't list; the test keeps those added
        // above from appearing twice.
        foreach (var mount in held.Owned)
            if (!entries.Exists(entry => entry.Key == mount.Key)) Add(mount.Key, mount.Image, mount);
        return [.. entries];

        void Add(ushort key, ushort image, OwnedMount? owned)
        {
            var copy = owned != null ? CopyNumber(held.Owned, owned) : 0;
            // One caption fits in a cell: being ridden goes first, then the fragments towards a
            // mount not owned, then the copy number.
            var (caption, color) = ("", CaptionColor);
            if (owned != null && key == held.Riding) (caption, color) = (Loc.T("đang cưỡi"), RiddenColor);
            else if (owned == null && FragmentCost(image) is > 0 and var cost)
                (caption, color) = (held.Fragments + "/" + cost, held.Fragments >= cost ? EnoughColor : CaptionColor);
            else if (copy > 0) caption = "#" + copy;
            // Without a card the slot stays default, and the cell shows the image number instead.
            var card = MountCards.Of(image) is { } goods ? new SlotView { Kind = ItemKind.Goods, Id = goods.Id, Quantity = 1 } : default;
            entries.Add(new Entry(key, image, owned, copy, card, image.ToString(CultureInfo.InvariantCulture), caption, color));
        }
    }

    /// <summary>0 for the only one of its kind.</summary>
    static int CopyNumber(OwnedMount[] owned, OwnedMount mount)
    {
        // Numbers follow the order of the owned array, so the second of three alike is 2. They
        // move up when an earlier one runs out.
        var alike = Array.FindAll(owned, other => other.Image == mount.Image);
        return alike.Length > 1 ? Array.IndexOf(alike, mount) + 1 : 0;
    }

    static (string, Color) LineText(OwnedMount mount, int index)
    {
        if (index == mount.Opened)
            return (Loc.T("Mở dòng ") + (index + 1) + " · " + Money.Format(MountRefine.UnlockGems(index)) + Loc.T(" ngọc"), UiInk.Text);
        if (index > mount.Opened) return (Loc.T("Dòng ") + (index + 1) + Loc.T(": mở dòng trước"), UiInk.Text);
        var line = mount.Lines[index];
        if (line.IsEmpty) return (Loc.T("Dòng ") + (index + 1) + Loc.T(": chưa luyện"), UiInk.Text);
        // A quality beyond the five colours gets the last one instead of an index error.
        var color = LineColors[Math.Min((int)line.Quality, LineColors.Length - 1)];
        return (line.Describe() + (MountRefine.IsFull(line) ? Loc.T(" (Đầy)") : ""), UiInk.OnPaper(color));
    }

    /// <summary>
    /// Takes the highest quality. Dividing by 10.0 turns per mille into per cent and keeps the
    /// fraction: 5 becomes 0.5.
    /// </summary>
    static string LegendaryOdds(bool gems) =>
        Loc.T("Truyền Thuyết ") + PetText.Fmt(MountRefine.QualityPerMille(MountRefine.QualityCount - 1, gems) / 10.0) + "%";

    void EnsureStyles()
    {
        // _count stands for all the styles, as they are made together once.
        if (_count != null) return;
        _onCell = PanelText.Make(12, Color.White, TextAnchor.MiddleCenter);
        _count = PanelText.Make(13, UiInk.Gold, TextAnchor.UpperRight);
        _bonus = PanelText.Make(13, UiInk.Good, wrap: true);
        _line = PanelText.Make(13, Color.White, TextAnchor.MiddleLeft);
        _note = PanelText.Make(11, UiInk.Dim, TextAnchor.MiddleCenter);
    }
}
