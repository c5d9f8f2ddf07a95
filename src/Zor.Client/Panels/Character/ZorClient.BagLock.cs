/*
 * Keeps the last bag lock state, takes the button's label from it, and opens the prompt when the
 * result is Required.
 */
namespace Zor.Client;

public sealed partial class ZorClient
{
    BagLockStatePacket? _bagLock;
    bool _bagLockOpen;
    string _bagPw1 = "", _bagPw2 = "", _bagPw3 = "";

    string? BagLockButtonLabel =>
        _bagLock is not { } state ? null : Loc.T(!state.HasPassword ? "Đặt mã" : state.Unlocked ? "Khoá" : "🔒 Mở");

    void ApplyBagLockState(BagLockStatePacket state)
    {
        _bagLock = state;
        if (state.Result == BagLockResult.Required) OpenBagLockPrompt(true);
    }

    /// <summary>
    /// Empties the three drafts at each opening.
    /// </summary>
    void OpenBagLockPrompt(bool required) => (_bagLockOpen, _bagPw1, _bagPw2, _bagPw3) = (true, "", "", "");
}
