/*
 * Keeps the character's VIP state from two sources. ApplyVipState writes the perks from the
 * server's packet, and LoadVip fetches the record for the window. TickVip gathers the panel's
 * requests in Wanted and starts a load when none is running.
 */
namespace Zor.Client;

public sealed partial class ZorClient
{
    partial class CharacterScope
    {
        public readonly Vip Vip = new();
    }

    /// <summary>The VIP level, from the game server for its perks and from the account service for its window.</summary>
    internal sealed class Vip
    {
        public readonly VipPanel Panel = new();
        public int Level;

        /// <summary>Negative without a limit.</summary>
        public int FreeTeleports;
        public int Revives;

        /// <summary>What the account service said last, and when.</summary>
        public VipDto? Record;
        /// <summary>
        /// So far back that the first opening finds the record stale.
        /// </summary>
        public double FetchedAt = -999;
        public bool Wanted, Busy;
    }

    const double VipFreshSeconds = 30;

    void TickVip()
    {
        var vip = _character.Vip;
        if (vip.Panel.TakeOpened() && Clock.RealTime - vip.FetchedAt > VipFreshSeconds) vip.Wanted = true;
        if (vip.Panel.TakeRetry()) vip.Wanted = true;
        if (vip.Panel.TakeTopUp())
        {
            vip.Panel.Close();
            _character.TopUp.Panel.Open();
        }

        // Wanted stays set while a load runs or the login token is missing, so the request is only
        // put off.
        if (vip is { Wanted: true, Busy: false } && _loginToken.Length > 0) Routines.Start(LoadVip(vip));
    }

    IEnumerator LoadVip(Vip vip)
    {
        (vip.Busy, vip.Wanted) = (true, false);
        if (vip.Record == null) vip.Panel.SetLoading();
        VipDto? record = null;
        yield return AskService(url => AuthApi.GetVip(url, _loginToken, ServerId, answer => record = answer, null));
        vip.Busy = false;
        // FetchedAt stays as it was, so a failure doesn't count as fresh.
        if (record == null)
        {
            vip.Panel.SetError(Loc.T("Không tải được thông tin VIP."));
            yield break;
        }

        (vip.Record, vip.FetchedAt) = (record, Clock.RealTime);
        vip.Panel.SetVip(record);
    }

    void ApplyVipState(VipStatePacket state)
    {
        var vip = _character.Vip;
        vip.Level = state.Level;
        // Users of the count test for nonzero and for negative, so no limit becomes -1.
        vip.FreeTeleports = state.FreeTeleportsLeft == VipStatePacket.Unlimited ? -1 : state.FreeTeleportsLeft;
        vip.Revives = state.RevivesLeft;
    }
}
