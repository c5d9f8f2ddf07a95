/*
 * Connects the storage window with the server and the character sheet. AskForStorage sends the
 * Open intent, and the window appears only when ReadStorage applies a snapshot. Clicks wait in the
 * panel as requests until TickStorage turns them into intents. DockStorage decides anew at each
 * call whether sheet and storage lie side by side; BagDepositMode still holds the previous call's
 * answer while it runs.
 */
namespace Zor.Client;

public sealed partial class ZorClient
{
    partial class ConnectionScope
    {
        public readonly StoragePanel Storage = new();
    }

    const float DockMargin = 4;

    void AskForStorage(Keeper keeper)
    {
        TurnTo(keeper, _connection.Storage);
        SendStorageIntent(StorageAction.Open);
    }

    void TickStorage()
    {
        var storage = _connection.Storage;
        _character.Sheet.AskForBagDetails();
        // Must come before the takes: TakeDeposit checks the picked item against the bag bound
        // here.
        storage.Bind(_character.Bag.Slots, _character.Bag.Gems, KnownDetails);
        if (storage.TakeDeposit(out var bagSlot)) SendStorageIntent(StorageAction.Deposit, bagSlot);
        if (storage.TakeWithdraw(out var storageSlot)) SendStorageIntent(StorageAction.Withdraw, storageSlot);
        if (storage.TakeBuySlot()) SendStorageIntent(StorageAction.BuySlot);
        if (storage.TakeSort()) SendStorageIntent(StorageAction.Sort);
    }

    void ReadStorage(ref PacketReader reader)
    {
        var panel = _connection.Storage;
        var header = StorageSnapshotPacket.ReadHeader(ref reader);
        // A refusal still carries the slots, and they are applied too, except after NotNearNpc.
        var slots = ReadSlots(ref reader, header.Count, header.Capacity);
        if (header.Result != StorageRejection.None) ShowNotice(StorageTexts.Of(header.Result));
        // Close clears Keeper, so a later snapshot can't open the window again through Apply.
        if (header.Result == StorageRejection.NotNearNpc) panel.Close();
        else if (panel.Keeper is { } keeper) panel.Apply(slots, NpcFunctionText.NpcName(keeper.Key));
    }

    void SendStorageIntent(StorageAction action, int slot = 0)
    {
        var intent = new StorageIntentPacket { Action = action, Slot = (byte)slot, NpcKey = _connection.Storage.Keeper?.Key ?? "" };
        if (action == StorageAction.BuySlot) SendOnce(intent, ServerOpcode.StorageSnapshot);
        else Send(intent);
    }

    /// <summary>A storage opened from the bag lies beside the character sheet, whose bag then deposits on a click.</summary>
    void DockStorage()
    {
        var (safe, storage, sheet) = (HudLayout.Safe, _connection.Storage, _character.Sheet);
        var remote = storage is { Visible: true, Keeper.Remote: true };
        // The pair was docked at the last call and has come apart. If the sheet was hidden, the
        // storage closes with it; a sheet left alone goes back to the centre.
        if (sheet.BagDepositMode && !(remote && sheet.Visible))
        {
            if (remote) storage.Close();
            sheet.WindowRect = sheet.WindowRect with { X = safe.Center.X - sheet.WindowRect.Width / 2 };
        }

        var docked = remote && sheet.Visible && PlaceDocked(safe);
        if (!docked) sheet.CompanionWidth = 0;
        (storage.Docked, sheet.BagDepositMode) = (docked, docked);
        // Taken even when not docked, so that an old click isn't left to deposit later.
        var slot = sheet.TakeBagDeposit();
        if (docked && slot >= 0) SendStorageIntent(StorageAction.Deposit, slot);
    }

    /// <summary>False when the pair doesn't fit; the storage then stays alone.</summary>
    bool PlaceDocked(Rect safe)
    {
        var sheet = _character.Sheet;
        sheet.CompanionWidth = TouchMenu.Wanted ? StoragePanel.DockWidth + StoragePanel.DockGap : 0;
        var window = sheet.WindowRect;
        // Only the storage's width is multiplied here. With a scale of 1.5 it needs 474, plus the
        // gap of 6 and the sheet's window.
        var width = sheet.WindowScale * StoragePanel.DockWidth + window.Width + StoragePanel.DockGap;
        if (width > safe.Width - 2 * DockMargin)
        {
            // BagDepositMode ends up off after this, so the next call doesn't close the storage
            // for the hidden sheet.
            sheet.Visible = false;
            return false;
        }

        // Centred only on docking; afterwards the pair is just kept from crossing the right edge.
        // In a safe area from 0 to 1280, a pair 800 wide starts at 240 and may move as far as 476.
        var rightmost = safe.Right - DockMargin - width;
        if (!sheet.BagDepositMode) window.X = safe.X + (safe.Width - width) / 2;
        else if (window.X > rightmost) window.X = Math.Max(rightmost, safe.X + DockMargin);
        sheet.WindowRect = window;
        (_connection.Storage.DockRect, _connection.Storage.DockScale) = (window, sheet.WindowScale);
        return true;
    }
}
