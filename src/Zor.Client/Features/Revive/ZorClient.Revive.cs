namespace Zor.Client;

public sealed partial class ZorClient
{
    partial class ConnectionScope
    {
        public readonly Revival Revive = new();
    }

    /// <summary>The death of the own character, and the dialog that it is answered in.</summary>
    internal sealed class Revival
    {
        public bool WasAlive = true;

        /// <summary>The server was asked what it costs to go on.</summary>
        public bool Asked;
        public readonly ReviveDialog Dialog = new();
    }

    const double CombatLineSeconds = 2.5, DeathLineSeconds = 600;

    /// <summary>Notices the own character's death and its revival.</summary>
    void TrackOwnLife(bool alive)
    {
        if (alive == _connection.Revive.WasAlive) return;
        _connection.Revive.WasAlive = alive;
        if (alive)
        {
            ShowCombatLine(Loc.T("hồi sinh"), CombatLineSeconds);
            if (Me is { } me) SnapToServer(me.ServerPosition);
            return;
        }

        _connection.AutoFight.Stop();
        (_connection.Target.EntityId, _connection.Target.Chased, _connection.Walk.Goal) = (0, false, null);
        ShowCombatLine(Loc.T("bạn đã gục — chờ server cho hồi sinh"), DeathLineSeconds);
    }

    /// <summary>Asks the server once for each death what it costs to go on; its answer opens the dialog.</summary>
    void TickRevive(EntityView? me)
    {
        var revive = _connection.Revive;
        if (me is not { IsAlive: false })
        {
            revive.Asked = false;
            revive.Dialog.Close();
            return;
        }

        if (!revive.Asked) Send(new ReviveIntentPacket { Choice = ReviveChoice.Wait });
        revive.Asked = true;
        if (!revive.Dialog.TakeChoice(out var choice)) return;
        if (choice == ReviveChoice.InPlace && _character.Vip.Revives <= 0 && _character.Bag.Gems < revive.Dialog.GemCost)
        {
            TellGemsMissing();
            return;
        }

        revive.Dialog.Wait();
        Send(new ReviveIntentPacket { Choice = choice });
    }

    void ApplyReviveResult(ReviveResultPacket result)
    {
        _connection.Revive.Dialog.Apply(result);
        if (result.Outcome == ReviveOutcome.NotEnoughGems) TellGemsMissing();
        else if (result.Outcome == ReviveOutcome.Failed) ShowNotice(Loc.T("Chưa về thành được — thử lại."));
    }

    void TellGemsMissing() =>
        ShowNotice(Loc.T("Không đủ ngọc để hồi sinh tại chỗ (cần ") + _connection.Revive.Dialog.GemCost + Loc.T(" ngọc)."));
}
