namespace Zor.Client;

public sealed partial class ZorClient
{
    /// <summary>Services that VIP players open from the bag: 1 storage, 2 shop, 3 blacksmith, who at first only repairs.</summary>
    void OpenVipPanel(int which)
    {
        var vip = _character.Vip;
        var npc = _connection.Npc;
        var smith = _connection.Smith;
        CloseNpcPanels();
        npc.Dialog.Close();
        if (which == 1 && vip.Level >= VipPerks.StorageLevel)
        {
            npc.Remote = true;
            AskForStorage();
        }
        else if (which == 2 && vip.Level >= VipPerks.PortableShopLevel) OpenPortableShop();
        else if (which == 3 && vip.Level >= VipPerks.PortableShopLevel)
        {
            _character.Sheet.Visible = false;
            (npc.Remote, smith.ShowTabs) = (true, vip.Level >= VipPerks.PortableSmithLevel);
            smith.Open(!smith.ShowTabs);
        }
    }
}
