namespace Zor.Client;

public sealed partial class ZorClient
{
    const int StorageVip = 2, ShopVip = 4, SmithVip = 4, SmithTabsVip = 5;
    const float DockedStorageWidth = 316, DockGap = 6, DockMargin = 4, CompanionRoom = 322;

    bool _storageWasDocked;

    /// <summary>Services that VIP players open from the bag: 1 storage, 2 shop, 3 blacksmith.</summary>
    void OpenVipPanel(int which)
    {
        CloseNpcPanels();
        _npcDialog.Close();
        if (which == 1 && _vipLevel >= StorageVip)
        {
            _npcRemote = true;
            AskForStorage();
        }
        else if (which == 2 && _vipLevel >= ShopVip) OpenPortableShop();
        else if (which == 3 && _vipLevel >= SmithVip)
        {
            _sheet.Visible = false;
            (_npcRemote, _smith.ShowTabs) = (true, _vipLevel >= SmithTabsVip);
            _smith.Open(!_smith.ShowTabs);
        }
    }

    void OpenPortableShop()
    {
        if (PortableShopNpc() is not { } npc)
        {
            ShowNotice(Loc.T("Không tìm thấy tiệm nào."));
            return;
        }

        _sheet.Visible = false;
        (_npcAtPanels, _npcRemote) = (npc, true);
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
            if (npc.DisplayName != name || !npc.Offers(NpcFunction.Shop)) continue;
            if (npc.MapKey == _mapKey) return npc;
            first ??= npc;
        }

        return first;
    }

    /// <summary>A storage opened from the bag lies beside the character sheet, whose bag then deposits on a click.</summary>
    void DockStorage()
    {
        var safe = HudLayout.Safe;
        if (_storageWasDocked && _storage.Visible != _sheet.Visible)
        {
            if (_storage.Visible)
            {
                _storage.Close();
                _npcRemote = false;
            }

            _sheet.WindowRect = _sheet.WindowRect with { X = safe.Center.X - _sheet.WindowRect.Width / 2 };
        }

        var docked = _storage.Visible && _npcRemote && _sheet.Visible && PlaceDocked(safe);
        if (!docked) _sheet.CompanionWidth = 0;
        (_storage.Docked, _storageWasDocked, _sheet.BagDepositMode) = (docked, docked, docked);
        var slot = _sheet.TakeBagDeposit();
        if (docked && slot >= 0) SendStorageIntent(StorageAction.Deposit, slot);
    }

    /// <summary>False when the pair doesn't fit; the storage then stays alone.</summary>
    bool PlaceDocked(Rect safe)
    {
        _sheet.CompanionWidth = TouchMenu.Wanted ? CompanionRoom : 0;
        var window = _sheet.WindowRect;
        var width = _sheet.WindowScale * DockedStorageWidth + window.Width + DockGap;
        if (width > safe.Width - 2 * DockMargin)
        {
            _sheet.Visible = false;
            return false;
        }

        var rightmost = safe.Right - DockMargin - width;
        if (!_storageWasDocked) window.X = safe.X + (safe.Width - width) / 2;
        else if (window.X > rightmost) window.X = Math.Max(rightmost, safe.X + DockMargin);
        _sheet.WindowRect = window;
        (_storage.DockRect, _storage.DockScale) = (window, _sheet.WindowScale);
        return true;
    }
}
