/*
 * Ties the smith's panel to the connection: opens it for a keeper, sends its intents and turns the
 * server's results into notices. SendDismantle prepares its notice when it sends, and
 * ApplyBlacksmithResult shows that text once and empties it.
 */
namespace Zor.Client;

public sealed partial class ZorClient
{
    partial class ConnectionScope
    {
        public readonly BlacksmithPanel Smith = new();
        /// <summary>Shown when the server has dismantled the item.</summary>
        public string DismantleNotice = "";
    }

    void OpenSmith(Keeper keeper, bool repair, bool tabs)
    {
        TurnTo(keeper, _connection.Smith);
        _connection.Smith.ShowTabs = tabs;
        _connection.Smith.Open(repair);
    }

    void ApplyBlacksmithResult(BlacksmithResultPacket result)
    {
        // The panel hears of success and refusal alike, as a refusal ends its waiting for the
        // work.
        _connection.Smith.Answer(result.Reason);
        if (result.Reason != BlacksmithRejection.None) ShowNotice(NpcFunctionText.BlacksmithRejected(result.Reason));
        else if (result.Action == BlacksmithAction.Dismantle && _connection.DismantleNotice.Length > 0)
        {
            ShowNotice(_connection.DismantleNotice);
            _connection.DismantleNotice = "";
        }
        else ShowNotice(NpcFunctionText.BlacksmithDone(result.Action, result.GemLevel));
    }

    void SendBlacksmithIntent(BlacksmithIntentPacket intent) => Send(intent);

    void SendDismantle(int bagSlot, int expectedShards)
    {
        if (_transport is not { IsConnected: true }) return;
        var name = BagItemName(bagSlot);
        if (name.Length == 0) name = Loc.T("món ở ô ") + (bagSlot + 1);
        // Worded before sending, while the slot still holds the item whose name is wanted.
        _connection.DismantleNotice = Loc.T("Phân giải ") + name + ": +" + expectedShards + Loc.T(" Mảnh Vỡ Địa Cầu.");
        SendBlacksmithIntent(new BlacksmithIntentPacket { Action = BlacksmithAction.Dismantle, Slot = (byte)bagSlot });
    }
}
