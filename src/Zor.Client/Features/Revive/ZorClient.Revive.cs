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
        public bool Asked;

        // The dialog of a fallen character.
        public bool Open;
        public double BusyUntil;
        public int GemCost = ReviveRules.InPlaceGemCost;
    }

    const float ReviveDialogWidth = 420, ReviveDialogHeight = 167, ReviveFooter = 56;

    /// <summary>The buttons wait so long for the server's answer.</summary>
    const double ReviveAnswerSeconds = 4;
    const double CombatLineSeconds = 2.5, DeathLineSeconds = 600;

    static GuiStyle? _reviveStyle;

    readonly Wording<(int Free, int Cost, long Gems)> _reviveText = new(told => told.Free > 0
        ? Loc.T("Hồi sinh tại chỗ miễn phí (VIP — hôm nay còn ") + told.Free + Loc.T(" lượt), hoặc về thành gần nhất.")
        : Loc.T("Hồi sinh tại chỗ tốn ") + told.Cost + Loc.T(" ngọc (đang có ") + told.Gems + Loc.T("), hoặc về thành gần nhất miễn phí."));
    readonly Wording<int> _reviveHereText = new(cost => Loc.T("Hồi sinh tại chỗ (") + cost + Loc.T(" ngọc)"));

    /// <summary>A fallen character may get up where it lies, for gems, or in the nearest town.</summary>
    void DrawReviveDialog()
    {
        var revive = _connection.Revive;
        if (!revive.Open) return;
        var (center, size) = (HudLayout.Safe.Center, new Vector2(ReviveDialogWidth, ReviveDialogHeight));
        var box = new Rect(center - size / 2, size);
        Gui.Claim(box);
        UiFrame.PaintDark(box, Loc.T("Bạn đã gục"), ReviveFooter);
        if (_reviveStyle == null)
        {
            _reviveStyle = new GuiStyle(Gui.Skin.Label) { WordWrap = true, Alignment = TextAnchor.MiddleCenter, FontSize = 15 };
            _reviveStyle.SetTextColor(UiSkin.Cream);
        }

        var isFree = _character.Vip.Revives > 0;
        Gui.Label(UiFrame.Body(box, ReviveFooter).Grown(-6), _reviveText.For((_character.Vip.Revives, revive.GemCost, _character.Bag.Gems)), _reviveStyle);

        var footer = UiFrame.Footer(box, ReviveFooter);
        var button = new Rect(footer.Center.X - 188, footer.Y + 11, 180, 34);
        var enabled = Gui.Enabled;
        Gui.Enabled = enabled && Clock.Now >= revive.BusyUntil;
        if (UiButton.Draw(button, isFree ? Loc.T("Hồi sinh tại chỗ (miễn phí)") : _reviveHereText.For(revive.GemCost))) ReviveInPlace(isFree);
        if (UiButton.Draw(button with { X = footer.Center.X + 8 }, Loc.T("Về thành"))) Revive(ReviveChoice.Town);
        Gui.Enabled = enabled;
    }

    void ReviveInPlace(bool isFree)
    {
        if (isFree || _character.Bag.Gems >= _connection.Revive.GemCost) Revive(ReviveChoice.InPlace);
        else ShowNotice(Loc.T("Không đủ ngọc để hồi sinh tại chỗ (cần ") + _connection.Revive.GemCost + Loc.T(" ngọc)."));
    }

    void Revive(ReviveChoice choice)
    {
        _connection.Revive.BusyUntil = Clock.Now + ReviveAnswerSeconds;
        Send(new ReviveIntentPacket { Choice = choice });
    }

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
        if (me is { IsAlive: false })
        {
            if (revive.Asked) return;
            revive.Asked = true;
            Send(new ReviveIntentPacket { Choice = ReviveChoice.Wait });
            return;
        }

        (revive.Asked, revive.Open, revive.BusyUntil) = (false, false, 0);
    }

    void ApplyReviveResult(ReviveResultPacket result)
    {
        var revive = _connection.Revive;
        if (result.InPlaceGemCost > 0) revive.GemCost = result.InPlaceGemCost;
        revive.BusyUntil = 0;
        revive.Open = result.Outcome is ReviveOutcome.Waiting or ReviveOutcome.NotEnoughGems or ReviveOutcome.Failed;
        if (result.Outcome == ReviveOutcome.NotEnoughGems)
            ShowNotice(Loc.T("Không đủ ngọc để hồi sinh tại chỗ (cần ") + revive.GemCost + Loc.T(" ngọc)."));
        else if (result.Outcome == ReviveOutcome.Failed) ShowNotice(Loc.T("Chưa về thành được — thử lại."));
    }
}
