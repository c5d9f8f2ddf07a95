/*
 * Keeps the client's duel state in step with the realm's packets and sends the player's own duel
 * requests. A start packet replaces the connection's Duel and targets the opponent, and an end
 * packet puts an empty one back. In between, TickDuelFocus returns the target to the opponent when
 * it has strayed.
 */
namespace Zor.Client;

public sealed partial class ZorClient
{
    partial class ConnectionScope
    {
        public Duel Duel = new();
    }

    /// <summary>The duel that runs, if one does.</summary>
    internal sealed class Duel
    {
        public int OpponentId;
        public string OpponentName = "";
        /// <summary>
        /// On the scale of Clock.Now, not a duration.
        /// </summary>
        public double EndsAt;

        /// <summary>Whom the player told to fight by itself; 0 for nobody.</summary>
        public int AutoAttackTarget;

        public bool Running => OpponentId != 0;
    }

    void ApplyDuelInvite(string from)
    {
        var body = from + Loc.T(" khiêu chiến bạn. Đồng ý thì hai người đánh nhau được ") + Loc.T("tới khi một bên còn 1 máu.");
        _character.Notices.Add(Loc.T("Lời khiêu chiến"), body, NoticeBoard.Action.DuelInvite, from, DuelRules.InviteSeconds);
        ShowNotice(from + Loc.T(" khiêu chiến bạn — mở hộp thư để trả lời."));
    }

    void ApplyDuelStarted(DuelStartedPacket duel)
    {
        _connection.AutoFight.Stop();
        // A new object also clears AutoAttackTarget from before.
        _connection.Duel = new Duel
        {
            OpponentId = duel.OpponentEntityId,
            OpponentName = duel.OpponentName,
            EndsAt = Clock.Now + duel.Seconds,
        };
        (_connection.Target.EntityId, _connection.Target.Pinned) = (duel.OpponentEntityId, true);
        ShowNotice(Loc.T("Bắt đầu khiêu chiến với ") + duel.OpponentName + Loc.T("!"));
    }

    void ApplyDuelEnded(DuelEndedPacket duel)
    {
        // Compared before the state is replaced, since OpponentId is 0 afterwards. The target
        // stays chosen, but the character stops chasing it.
        if (TargetId == _connection.Duel.OpponentId) _connection.Target.Chased = false;
        _connection.Duel = new Duel();
        if (duel.Refilled) _character.Skills.Bar.ResetCooldowns();
        ShowNotice(DuelText.Ended(duel.Result, duel.Reason, duel.OpponentName));
    }

    void ApplyDuelRejected(DuelRejectedPacket rejected) => ShowNotice(DuelText.Rejected(rejected.Reason, rejected.Subject));

    void TickDuelFocus()
    {
        var duel = _connection.Duel;
        // An open player menu holds this back, so the player can deal with somebody else during
        // the duel.
        if (!duel.Running || TargetId == duel.OpponentId || _connection.PlayerMenu.Visible) return;
        // An opponent who is dead or not in the world isn't targeted again.
        if (_world?.Get(duel.OpponentId) is { IsAlive: true }) (_connection.Target.EntityId, _connection.Target.Pinned) = (duel.OpponentId, true);
    }

    void SendDuelIntent(DuelAction action, string? target = "") => Send(new DuelIntentPacket { Action = action, TargetName = target ?? "" });
}
