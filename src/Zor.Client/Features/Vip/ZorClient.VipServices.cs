namespace Zor.Client;

public sealed partial class ZorClient
{
    /// <summary>Services that VIP players open from the bag: 1 storage, 2 shop, 3 blacksmith, who at first only repairs.</summary>
    void OpenVipPanel(int which)
    {
        var vip = _character.Vip;
        CloseNpcPanels();
        _connection.Npc.Dialog.Close();
        if (which == 1 && vip.Level >= VipPerks.StorageLevel) AskForStorage(new("", Remote: true));
        else if (which == 2 && vip.Level >= VipPerks.PortableShopLevel) OpenPortableShop();
        else if (which == 3 && vip.Level >= VipPerks.PortableShopLevel)
        {
            _character.Sheet.Visible = false;
            var all = vip.Level >= VipPerks.PortableSmithLevel;
            OpenSmith(new("", Remote: true), repair: !all, tabs: all);
        }
    }
}
