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
}
