/*
 * Opens storage, shop and blacksmith from afar for characters of a high enough VIP level, and lays
 * the storage window beside the character sheet. OpenVipPanel clears other NPC windows, then marks
 * the visit as remote and asks for the service or opens it. DockStorage decides from the visible
 * windows whether the two are paired and leaves measuring and placing to PlaceDocked.
 * Storage.WasDocked carries the result to the next call, which thereby notices that one of the
 * pair was closed.
 */
namespace Zor.Client;

public sealed partial class ZorClient
{
    const int StorageVip = 2, ShopVip = 4, SmithVip = 4, SmithTabsVip = 5;
    const float DockedStorageWidth = 316, DockGap = 6, DockMargin = 4, CompanionRoom = 322;

    /// <summary>Services that VIP players open from the bag: 1 storage, 2 shop, 3 blacksmith.</summary>
    void OpenVipPanel(int which)
    {
        // Done before the level is looked at, so a call that is refused still closes the open
        // windows and the dialogue.
        CloseNpcPanels();
        _connection.Npc.Dialog.Close();
        if (which == 1 && _character.Vip.Level >= StorageVip)
        {
            _connection.Npc.Remote = true;
            AskForStorage();
        }
        else if (which == 2 && _character.Vip.Level >= ShopVip) OpenPortableShop();
        else if (which == 3 && _character.Vip.Level >= SmithVip)
        {
            _character.Sheet.Visible = false;
            (_connection.Npc.Remote, _connection.Smith.ShowTabs) = (true, _character.Vip.Level >= SmithTabsVip);
            // At VIP level 4 ShowTabs is false and Open gets true; from level 5 on it gets false.
            _connection.Smith.Open(!_connection.Smith.ShowTabs);
        }
    }

    void OpenPortableShop()
    {
        if (PortableShopNpc() is not { } npc)
        {
            ShowNotice(Loc.T("Không tìm thấy tiệm nào."));
            return;
        }

        _character.Sheet.Visible = false;
        (_connection.Npc.Host, _connection.Npc.Remote) = (npc, true);
        SendShopIntent(ShopAction.Open);
    }

    /// <summary>The physician of this map, else the first one anywhere.</summary>
    NpcDefinition? PortableShopNpc()
    {
        if (!NpcCatalog.IsLoaded) return null;
        var name = Loc.T("Thần Y");
        NpcDefinition? first = null;
        foreach (var npc in NpcCatalog.Current.All)
        {
            // Compares display names in the current language, so the text from Loc.T must equal
            // the NPC's DisplayName.
            if (npc.DisplayName != name || !npc.Offers(NpcFunction.Shop)) continue;
            if (npc.MapKey == MapKey) return npc;
            // The search goes on after this, because a later match may stand on the current map
            // and is preferred.
            first ??= npc;
        }

        return first;
    }

    /// <summary>A storage opened from the bag lies beside the character sheet, whose bag then deposits on a click.</summary>
    void DockStorage()
    {
        var safe = HudLayout.Safe;
        // Docked last time, and now just one of the two is visible: a storage left over is closed
        // too, and the sheet goes back to the middle.
        if (_connection.Storage.WasDocked && _connection.Storage.Panel.Visible != _character.Sheet.Visible)
        {
            if (_connection.Storage.Panel.Visible)
            {
                _connection.Storage.Panel.Close();
                _connection.Npc.Remote = false;
            }

            _character.Sheet.WindowRect = _character.Sheet.WindowRect with { X = safe.Center.X - _character.Sheet.WindowRect.Width / 2 };
        }

        // PlaceDocked stands last because it moves or hides the sheet, which must happen only when
        // the other conditions hold.
        var docked = _connection.Storage.Panel.Visible && _connection.Npc.Remote && _character.Sheet.Visible && PlaceDocked(safe);
        if (!docked) _character.Sheet.CompanionWidth = 0;
        (_connection.Storage.Panel.Docked, _connection.Storage.WasDocked, _character.Sheet.BagDepositMode) = (docked, docked, docked);
        // Taken whether docked or not, so a click made while undocked is dropped instead of
        // depositing later. A negative slot means no click.
        var slot = _character.Sheet.TakeBagDeposit();
        if (docked && slot >= 0) SendStorageIntent(StorageAction.Deposit, slot);
    }

    /// <summary>False when the pair doesn't fit; the storage then stays alone.</summary>
    bool PlaceDocked(Rect safe)
    {
        _character.Sheet.CompanionWidth = TouchMenu.Wanted ? CompanionRoom : 0;
        var window = _character.Sheet.WindowRect;
        var width = _character.Sheet.WindowScale * DockedStorageWidth + window.Width + DockGap;
        // At scale 1 a sheet 400 wide needs 316 + 400 + 6 = 722, so the safe area must be at least
        // 730 wide.
        if (width > safe.Width - 2 * DockMargin)
        {
            _character.Sheet.Visible = false;
            return false;
        }

        var rightmost = safe.Right - DockMargin - width;
        // A new pair is centred; one already docked stays where it is unless its right end would
        // pass the margin. With a pair 722 wide in a safe area from 0 to 1000, it starts at 139
        // and is pulled back to 274 at most.
        if (!_connection.Storage.WasDocked) window.X = safe.X + (safe.Width - width) / 2;
        else if (window.X > rightmost) window.X = Math.Max(rightmost, safe.X + DockMargin);
        _character.Sheet.WindowRect = window;
        (_connection.Storage.Panel.DockRect, _connection.Storage.Panel.DockScale) = (window, _character.Sheet.WindowScale);
        return true;
    }
}
