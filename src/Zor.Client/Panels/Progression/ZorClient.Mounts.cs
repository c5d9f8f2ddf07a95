/*
 * Mirrors the server's mount state and lets the player mount or dismount. ApplyMountState replaces
 * the whole state with each packet, and the HUD properties read from it. The K key leads through
 * TickMount to ToggleMount, which only sends an intent: the ridden mount changes here when the
 * server's next state arrives. The lists are parallel, so one index means the same mount in each,
 * and they must be filled and cleared together.
 */
namespace Zor.Client;

/// <summary>The mounts that the character owns, as the server last told them, and getting on and off.</summary>
public sealed partial class ZorClient
{
    readonly List<ushort> _mountIds = [];
    readonly List<ushort> _mountImages = [];

    /// <summary>Real time; 0 for never.</summary>
    readonly List<double> _mountEndsAt = [];
    readonly List<byte> _mountOpened = [];
    readonly List<byte> _mountLocks = [];
    readonly List<byte> _mountCapacity = [];
    readonly List<MountTrait> _mountTraits = [];

    /// <summary>The item icon of each mount's card; 0 where there is none.</summary>
    readonly Dictionary<ushort, int> _mountIconIds = [];

    /// <summary>The mount selected, and the one ridden now; 0 for none.</summary>
    ushort _mountActive, _mountRiding;

    /// <summary>
    /// True when at least one mount has not run out. An end time of 0 never runs out, so it counts
    /// at once.
    /// </summary>
    bool HasMount
    {
        get
        {
            foreach (var endsAt in _mountEndsAt)
                if (endsAt == 0 || Clock.RealTime < endsAt) return true;
            return false;
        }
    }

    /// <summary>
    /// Besides a character and a valid mount, one must be selected, and the open world map hides
    /// the button.
    /// </summary>
    bool MountHudShowing => Me != null && HasMount && _mountActive != 0 && !_worldMap.Visible;

    /// <summary>Left of the buttons of the windows.</summary>
    static Rect MountButtonRect
    {
        get
        {
            if (TouchMenu.Wanted) return MobileMountRect;
            var (row, size) = (TouchMenu.RowRect, TouchMenu.RowButtonSize);
            // The button ends 6 units before the row. With the row at 300 and a size of 40 it
            // starts at 254.
            return new Rect(row.X - 6 - size, row.Y, size, size);
        }
    }

    /// <summary>
    /// While riding, the ridden mount is shown, otherwise the selected one.
    /// </summary>
    Sprite? ShownMountIcon => MountIcon(MountImageOf(_mountRiding != 0 ? _mountRiding : _mountActive));
    string MountLabel => _mountRiding != 0 ? Loc.T("Hạ") : Loc.T("Lên");

    void TickMount()
    {
        // While the player types, K belongs to the text and must not call the mount.
        if (_myEntityId == 0 || Typing || !ZorInput.KeyDown(Key.K)) return;
        // Without a valid mount the refusal is worded locally, and nothing is sent to the server.
        if (HasMount) ToggleMount();
        else ShowNotice(Describe(MountRejection.NoMount));
    }

    void ToggleMount() => Send(new MountIntentPacket { Action = _mountRiding != 0 ? MountAction.Dismount : MountAction.Ride });

    void TickMountPanel()
    {
    }

    void ApplyMountState(MountStatePacket state)
    {
        // The packet carries the full state, so the old lists go first; otherwise AddRange would
        // append to them and the indexes would no longer match.
        ClearMounts();
        (_mountActive, _mountRiding) = (state.Active, state.Riding);
        _mountIds.AddRange(state.Mounts);
        _mountImages.AddRange(state.Images);
        // Remaining seconds become a moment on the local clock, so nothing has to count down. At
        // real time 1000, 60 seconds give 1060; 0 stays 0 and means no end.
        foreach (var seconds in state.SecondsLeft) _mountEndsAt.Add(seconds == 0 ? 0 : Clock.RealTime + seconds);
        _mountOpened.AddRange(state.Opened);
        _mountLocks.AddRange(state.Locks);
        _mountCapacity.AddRange(state.Capacity);
        _mountTraits.AddRange(state.Traits);
        // This has to follow the filling of the lists, because MountImageOf searches them for the
        // picture.
        _world?.SetMount(_myEntityId, MountImageOf(_mountRiding));
        ShowNoticeUnlessEmpty(Describe(state.Rejection));
    }

    /// <summary>Mounts may share a picture.</summary>
    ushort MountImageOf(ushort mount) => _mountIds.IndexOf(mount) is >= 0 and var index && index < _mountImages.Count ? _mountImages[index] : mount;

    /// <summary>The picture on the card that gives the mount.</summary>
    Sprite? MountIcon(ushort image)
    {
        // Leaving before the cache is touched matters: a search without the goods table would
        // store 0 and hide the icon for good.
        if (image == 0 || !GoodsCatalog.IsLoaded) return null;
        if (!_mountIconIds.TryGetValue(image, out var icon))
            _mountIconIds[image] = icon = GoodsCatalog.Current.All
                .FirstOrDefault(goods => goods.Use is { Kind: GoodsUseKind.Mount } use && use.MountSprite == image)?.IconId ?? 0;
        // A picture without a card is cached as 0, so the goods are not searched again on each
        // call.
        return icon > 0 ? ArtLibrary.Sprite("Icon/Item", icon) : null;
    }

    /// <summary>
    /// The icon cache stays, as it depends on the goods table and not on the character.
    /// </summary>
    void ClearMounts()
    {
        (_mountActive, _mountRiding) = (0, 0);
        _mountIds.Clear();
        _mountImages.Clear();
        _mountEndsAt.Clear();
        _mountOpened.Clear();
        _mountLocks.Clear();
        _mountCapacity.Clear();
        _mountTraits.Clear();
    }

    /// <summary>
    /// Reasons without a case give an empty text, for which ApplyMountState shows no notice.
    /// </summary>
    static string Describe(MountRejection reason) => reason switch
    {
        MountRejection.NoMount => Loc.T("Bạn chưa có toạ kỵ nào còn hạn — mua thẻ ở Thần Y hoặc Tiệm Tạp Hóa."),
        MountRejection.Dead => Loc.T("Đang nằm gục thì không lên thú được."),
        MountRejection.JustAttacked => Loc.T("Vừa ra đòn — chờ một lát mới lên thú được."),
        MountRejection.NotOwned => Loc.T("Con thú này đã hết hạn."),
        MountRejection.NotEnoughFragments => Loc.T("Chưa đủ Mảnh Toạ Kỵ để ghép con này."),
        MountRejection.CannotForge => Loc.T("Con này không ghép được bằng mảnh."),
        MountRejection.NotEnoughGold => Loc.T("Không đủ vàng để tẩy luyện."),
        MountRejection.NotEnoughGems => Loc.T("Không đủ ngọc."),
        MountRejection.BadLocks => Loc.T("Khoá quá số dòng cho phép — phải chừa ít nhất một dòng để luyện."),
        MountRejection.LinesFull => Loc.T("Con này đã mở đủ dòng tẩy luyện."),
        MountRejection.BookFull => Loc.T("Sổ toạ kỵ đã đầy — không nhận thêm con mới được (mảnh vẫn còn nguyên)."),
        _ => "",
    };
}
