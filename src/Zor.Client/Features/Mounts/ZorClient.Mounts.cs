/*
 * Holds what the server last told of the character's mounts and sends the player's wishes about
 * them. TickMount answers the key and TickMountPanel the panel's requests; both send through
 * SendMountIntent and leave the stored state alone. ApplyMountState takes in the reply: it
 * replaces the list, the selection and the ridden mount together, then passes the new picture to
 * the world. The button's icon and label are worked out from that state at each read, so they
 * follow the server and not the key press.
 */
namespace Zor.Client;

/// <summary>The mounts that the character owns, as the server last told them, and getting on and off.</summary>
public sealed partial class ZorClient
{
    partial class CharacterScope
    {
        public readonly Mounts Mounts = new();
    }

    /// <summary>The mounts that the character owns, as the server last told them.</summary>
    internal sealed class Mounts
    {
        public OwnedMount[] Owned = [];

        /// <summary>The mount selected, and the one ridden now; 0 for none.</summary>
        public ushort Active;
        public ushort Riding;
        public readonly MountPanel Panel = new();
    }

    bool HasMount
    {
        // A mount whose time ran out stays in Owned until the next state replaces the list, so the
        // end times are checked at every read.
        get
        {
            foreach (var mount in _character.Mounts.Owned)
                if (!Expiry.Passed(mount.EndsAt)) return true;
            return false;
        }
    }

    bool MountHudShowing => Me != null && HasMount && _character.Mounts.Active != 0 && !_character.WorldMap.Visible;

    /// <summary>Left of the buttons of the windows; on touch screens under the button that attacks.</summary>
    static Rect MountButtonRect
    {
        get
        {
            if (TouchMenu.Wanted) return MobileMountRect;
            var (row, size) = (TouchMenu.RowRect, TouchMenu.RowButtonSize);
            // One button and a gap of 6 to the left of the row: with the row at 300 and a size of
            // 40, it starts at 254.
            return new Rect(row.X - 6 - size, row.Y, size, size);
        }
    }

    /// <summary>
    /// The ridden mount goes before the selected one. Both are keys, so MountImageOf must turn them
    /// into a picture first.
    /// </summary>
    Sprite? ShownMountIcon => MountIcon(MountImageOf(_character.Mounts.Riding != 0 ? _character.Mounts.Riding : _character.Mounts.Active));
    string MountLabel => _character.Mounts.Riding != 0 ? Loc.T("Hạ") : Loc.T("Lên");

    void TickMount()
    {
        if (MyEntityId == 0 || !ZorInput.KeyDown(Key.K)) return;
        // Without a mount still in its time nothing is sent; the player reads the same text that a
        // NoMount rejection from the server would show.
        if (HasMount) ToggleMount();
        else ShowNotice(MountRejectionText(MountRejection.NoMount));
    }

    /// <summary>
    /// Chosen by the last state told, so a second press before the reply sends the same action
    /// again.
    /// </summary>
    void ToggleMount() => SendMountIntent(_character.Mounts.Riding != 0 ? MountAction.Dismount : MountAction.Ride);

    void SendMountIntent(MountAction action, ushort mount = 0, ushort option = 0)
    {
        var intent = new MountIntentPacket { Action = action, Mount = mount, Option = option };
        // These three go through SendOnce, which also gets the opcode of the mount state; the
        // others are sent plainly.
        if (action is MountAction.Forge or MountAction.Refine or MountAction.Unlock) SendOnce(intent, ServerOpcode.MountState);
        else Send(intent);
    }

    void TickMountPanel()
    {
        var mounts = _character.Mounts;
        if (!mounts.Panel.Visible) return;
        var me = Me;
        // Bound in each frame while the panel is visible, so it shows a new state without being
        // told of it.
        mounts.Panel.Bind(mounts.Owned, mounts.Active, mounts.Riding, me == null ? null : AvatarLook.Of(me), CountBagGoods(MountRules.FragmentGoodsKey));
        if (!mounts.Panel.TakeRequest(out var asked)) return;
        switch (asked.Action)
        {
            case MountAction.Forge or MountAction.Refine or MountAction.Unlock or MountAction.SetLocks:
                SendMountIntent(asked.Action, asked.Mount, asked.Option);
                break;
            // Neither names a mount, so the packet carries 0 for mount and option.
            case MountAction.Dismount or MountAction.Unselect:
                SendMountIntent(asked.Action);
                break;
            // Anything else is a wish to ride the mount asked for. With 3 selected, none ridden
            // and 5 asked for, Select 5 goes out and then Ride; the order matters, as Ride names
            // no mount.
            default:
                // The server rides the mount that is selected.
                if (asked.Mount != mounts.Active) SendMountIntent(MountAction.Select, asked.Mount);
                // Whoever rides already sends at most the Select.
                if (mounts.Riding == 0) SendMountIntent(MountAction.Ride);
                break;
        }
    }

    void ApplyMountState(MountStatePacket state)
    {
        var mounts = _character.Mounts;
        (mounts.Owned, mounts.Active, mounts.Riding) = (OwnedMount.Read(state, Clock.RealTime), state.Active, state.Riding);
        // The list must be replaced before this: MountImageOf searches it, and in the old one a
        // new copy's key would be missing and pass for a picture.
        _world?.SetMount(MyEntityId, MountImageOf(mounts.Riding));
        ShowNoticeUnlessEmpty(MountRejectionText(state.Rejection));
    }

    /// <summary>Copies of a mount share its picture.</summary>
    ushort MountImageOf(ushort key)
    {
        foreach (var mount in _character.Mounts.Owned)
            if (mount.Key == key) return mount.Image;
        // A key that no owned mount has serves as its own picture, just as OwnedMount.Read does
        // when the images are too few.
        return key;
    }

    /// <summary>The picture on the card that gives the mount.</summary>
    static Sprite? MountIcon(ushort image) => MountCards.Of(image) is { IconId: > 0 and var icon } ? ArtLibrary.Sprite(ArtFolder.IconItem, icon) : null;

    static string MountRejectionText(MountRejection reason) => reason switch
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
