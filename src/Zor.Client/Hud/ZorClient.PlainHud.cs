/*
 * Draws the own character's lines, the joystick, the pickup button, the combat line and the newest
 * chat lines from the current state. DrawPlainHud goes through them in turn and has TellOfMe
 * refresh the cached name and life lines before it shows them. DrawNoticeLayer is a layer of its
 * own that lasts until _noticeUntil. Both it and DrawJoystick tint the shared Gui.Color and must
 * put it back, or whatever is drawn next would be tinted too.
 */
namespace Zor.Client;

public sealed partial class ZorClient
{
    const int ShownChatLines = 6;
    const float LineHeight = 22;

    static GuiStyle? _noticeStyle;

    /// <summary>The lines about the own character, and the values that they tell of.</summary>
    (string Name, int Level, int Hp, int MaxHp, int Mp, int MaxMp) _toldOfMe;
    string _nameLine = "", _lifeLine = "";

    /// <summary>What the player must know to play, as plain lines.</summary>
    void DrawPlainHud(Rect safe)
    {
        if (Me is { } me)
        {
            TellOfMe(me);
            Gui.Label(new Rect(safe.X + 8, safe.Y + 4, 620, LineHeight), _nameLine);
            Gui.Label(new Rect(safe.X + 8, safe.Y + 4 + LineHeight, 620, LineHeight), _lifeLine);
        }

        if (TouchMenu.Wanted) DrawJoystick(HudLayout.JoystickRing(safe));
        // UpdatePickupButton runs on every draw, even without a character; the button is drawn
        // only when it returns true.
        if (UpdatePickupButton(Me) && UiButton.Draw(PickupButtonRect(safe), Loc.T("Nhặt"))) PressPickup();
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

    void TellOfMe(EntityView me)
    {
        var now = (me.Name, me.Level, me.Hp, me.MaxHp, _myMp, _myMaxMp);
        // The strings are built again only when one of these six values has changed, not on every
        // draw.
        if (now == _toldOfMe) return;
        _toldOfMe = now;
        _nameLine = $"{me.Name}  ·  {Loc.T("cấp ")}{me.Level}";
        _lifeLine = $"HP {me.Hp}/{me.MaxHp}   MP {_myMp}/{_myMaxMp}";
    }

    void DrawJoystick(Rect ring)
    {
        var color = Gui.Color;
        Gui.Color = color.WithAlpha(_joystick.Active ? 1 : 0.55f);
        Gui.DrawSprite(ring, ArtLibrary.Bundled("Ui/Common", "joystick_base"));
        var knob = ring.Grown(-ring.Width / 4);
        if (_joystick.Active) knob = knob.Moved(_joystick.OffsetX, _joystick.OffsetY);
        Gui.DrawSprite(knob, ArtLibrary.Bundled("Ui/Common", "joystick_knob"));
        Gui.Color = color;
    }

    /// <summary>The notice in the middle, fading at its end.</summary>
    void DrawNoticeLayer()
    {
        if (Clock.Now >= _noticeUntil || _noticeMessage.Length == 0) return;
        _noticeStyle ??= new GuiStyle(Gui.Skin.Label)
        {
            Alignment = TextAnchor.MiddleCenter, FontSize = 15, FontStyle = FontStyle.Bold, WordWrap = true,
        };
        // Full strength until 0.5 is left on the clock, then a straight fade: 0.25 left gives 0.5.
        var alpha = (float)Math.Clamp((_noticeUntil - Clock.Now) * 2, 0, 1);
        var width = Math.Min(UiScale.Width - 16, 760);
        // The text wraps, so its height can be measured only once the width is fixed.
        var height = _noticeStyle.Height(_noticeMessage, width) + 14;
        var plate = new Rect((UiScale.Width - width) / 2, HudLayout.Safe.Y + 110, width, height);
        Gui.Fill(plate, HudPlateColor.WithAlpha(0.9f * alpha));
        var color = Gui.Color;
        Gui.Color = color.WithAlpha(alpha);
        Gui.Label(plate, _noticeMessage, _noticeStyle);
        Gui.Color = color;
    }
}
