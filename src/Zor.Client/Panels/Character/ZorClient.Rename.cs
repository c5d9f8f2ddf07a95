namespace Zor.Client;

public sealed partial class ZorClient
{
    const float RenamePromptWidth = 420, RenamePromptHeight = 140;

    bool _renameOpen, _renameWaiting;
    string _renameDraft = "";

    static Rect RenamePromptRect
    {
        get
        {
            var safe = UiScale.SafeArea;
            var width = Math.Min(RenamePromptWidth, safe.Width);
            return new Rect(safe.Center.X - width / 2, safe.Y + 0.3f * safe.Height, width, RenamePromptHeight);
        }
    }

    void CloseRenamePrompt() => (_renameOpen, _renameDraft, _releaseKeyboardFocus) = (false, "", true);

    static string RenameResultText(RenameResult result) => result.ToString();

    void TickClassChange()
    {
    }

    void ApplyClassChangeResult(ClassChangeResult result, RoleId role, string itemName)
    {
        _classChange.Waiting = false;
        if (result == ClassChangeResult.Ok) _classChange.Close();
        else _classChange.Message = result.ToString();
    }
}
