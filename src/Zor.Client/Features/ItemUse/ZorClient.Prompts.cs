namespace Zor.Client;

/// <summary>The small questions around the bag. They lie above all panels, and Enter answers them.</summary>
public sealed partial class ZorClient
{
    const float PromptHeader = 39, PromptPad = 12, PromptRow = 34, PromptGap = 6, PromptHint = 22;

    static GuiStyle? _promptHint;

    void DrawPrompts()
    {
        DrawUseCountPrompt();
        DrawSpeakerPrompt();
        DrawRenamePrompt();
        DrawBagLockPrompt();
    }

    /// <summary>For Escape: gives up the open question, if there is one.</summary>
    bool ClosePrompt()
    {
        if (_character.UseCount.Slot >= 0) CloseUseCount();
        else if (_character.Speaker.Open) CloseSpeakerPrompt();
        else if (_connection.Rename.Open) CloseRenamePrompt();
        else if (_connection.BagLock.Open) CloseBagLockPrompt();
        else return false;
        return true;
    }

    /// <param name="top">Part of the screen's height above it.</param>
    static Rect PromptRect(float width, float height, float top)
    {
        var safe = UiScale.SafeArea;
        width = Math.Min(width, safe.Width - 32);
        return new Rect(safe.Center.X - width / 2, safe.Y + top * safe.Height, width, height);
    }

    /// <summary>Paints the frame and gives the room for its rows.</summary>
    static Rect DrawPromptFrame(Rect box, string title)
    {
        Gui.Claim(box);
        UiFrame.PaintDark(box, title);
        return new Rect(box.X + PromptPad, box.Y + PromptHeader + PromptGap, box.Width - 2 * PromptPad, PromptRow);
    }

    /// <summary>A line above the field; returns the field's row.</summary>
    static Rect DrawPromptHint(Rect row, string text)
    {
        _promptHint ??= UiButton.PlainLabel(12, color: UiSkin.Cream);
        if (Gui.Painting) UiButton.FitText(_promptHint, text, 12, 10, row.Width);
        Gui.Label(row with { Height = PromptHint }, text, _promptHint);
        return row with { Y = row.Y + PromptHint };
    }

    static string DrawPromptField(Rect row, FieldFocus focus, string name, string text, int maxLength)
    {
        focus.Begin();
        Gui.SetNextName(name);
        text = UiInput.Text(row, text, maxLength);
        focus.End();
        return text;
    }

    /// <summary>One of several equal buttons in a row.</summary>
    static bool PromptButton(Rect row, int index, int count, string label)
    {
        var width = (row.Width - (count - 1) * PromptGap) / count;
        return UiButton.Exact(new Rect(row.X + index * (width + PromptGap), row.Y, width, row.Height), label);
    }
}
