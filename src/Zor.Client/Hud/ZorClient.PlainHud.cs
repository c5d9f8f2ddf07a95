namespace Zor.Client;

public sealed partial class ZorClient
{
    const int ShownChatLines = 6;
    const float LineHeight = 22;

    static GuiStyle? _noticeStyle;

    /// <summary>What the player must know to play, as plain lines.</summary>
    void DrawPlainHud(Rect safe)
    {
        if (Me is { } me)
        {
            Gui.Label(new Rect(safe.X + 8, safe.Y + 4, 620, LineHeight), $"{me.Name}  ·  {Loc.T("cấp ")}{me.Level}");
            Gui.Label(new Rect(safe.X + 8, safe.Y + 4 + LineHeight, 620, LineHeight), $"HP {me.Hp}/{me.MaxHp}   MP {_myMp}/{_myMaxMp}");
        }

        if (Clock.Now < _combatLineUntil && _lastCombatLine.Length > 0)
            Gui.Label(new Rect(safe.X + 8, safe.Y + 4 + 2 * LineHeight, 620, LineHeight), _lastCombatLine);
        var first = Math.Max(0, _chatLog.Lines.Count - ShownChatLines);
        for (var i = first; i < _chatLog.Lines.Count; i++)
        {
            var line = _chatLog.Lines[i];
            var text = line.Sender.Length > 0 ? line.Sender + ": " + line.Text : line.Text;
            Gui.Label(new Rect(ChatArea.X + 8, ChatArea.Y + (i - first) * LineHeight, 600, LineHeight), text);
        }
    }

    /// <summary>The notice in the middle, fading at its end.</summary>
    void DrawNoticeLayer()
    {
        if (Clock.Now >= _noticeUntil || _noticeMessage.Length == 0) return;
        _noticeStyle ??= new GuiStyle(Gui.Skin.Label)
        {
            Alignment = TextAnchor.MiddleCenter, FontSize = 15, FontStyle = FontStyle.Bold, WordWrap = true,
        };
        var alpha = (float)Math.Clamp((_noticeUntil - Clock.Now) * 2, 0, 1);
        var width = Math.Min(UiScale.Width - 16, 760);
        var height = _noticeStyle.Height(_noticeMessage, width) + 14;
        var plate = new Rect((UiScale.Width - width) / 2, HudLayout.Safe.Y + 110, width, height);
        Gui.Fill(plate, HudPlateColor.WithAlpha(0.9f * alpha));
        var color = Gui.Color;
        Gui.Color = color.WithAlpha(alpha);
        Gui.Label(plate, _noticeMessage, _noticeStyle);
        Gui.Color = color;
    }

    void DrawReviveDialog()
    {
        if (!_reviveOpen) return;
        var box = ReviveDialogRect;
        Gui.Claim(box);
        Gui.Box(box, Loc.T("Bạn đã gục"));
        var free = _vipRevives > 0;
        var text = free
            ? Loc.T("Hồi sinh tại chỗ miễn phí (VIP — hôm nay còn ") + _vipRevives + Loc.T(" lượt), hoặc về thành gần nhất.")
            : Loc.T("Hồi sinh tại chỗ tốn ") + _reviveGemCost + Loc.T(" ngọc (đang có ") + _myGems + Loc.T("), hoặc về thành gần nhất miễn phí.");
        Gui.Label(new Rect(box.X + 12, box.Y + 40, box.Width - 24, 60), text, _noticeStyle);
        var enabled = Gui.Enabled;
        Gui.Enabled = enabled && Clock.Now >= _reviveBusyUntil;
        var here = free ? Loc.T("Hồi sinh tại chỗ (miễn phí)") : Loc.T("Hồi sinh tại chỗ (") + _reviveGemCost + Loc.T(" ngọc)");
        if (Gui.Button(new Rect(box.Center.X - 188, box.Bottom - 45, 180, 34), here)) ReviveInPlace(free);
        if (Gui.Button(new Rect(box.Center.X + 8, box.Bottom - 45, 180, 34), Loc.T("Về thành"))) Revive(ReviveChoice.Town);
        Gui.Enabled = enabled;
    }

    void ReviveInPlace(bool free)
    {
        if (free || _myGems >= _reviveGemCost) Revive(ReviveChoice.InPlace);
        else ShowNotice(Loc.T("Không đủ ngọc để hồi sinh tại chỗ (cần ") + _reviveGemCost + Loc.T(" ngọc)."));
    }

    void Revive(ReviveChoice choice)
    {
        _reviveBusyUntil = Clock.Now + 4;
        Send(new ReviveIntentPacket { Choice = choice });
    }
}
