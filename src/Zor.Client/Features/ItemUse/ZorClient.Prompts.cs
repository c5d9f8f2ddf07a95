namespace Zor.Client;

/// <summary>The small questions around the bag. They lie above all panels, and Enter answers them.</summary>
public sealed partial class ZorClient
{
    void DrawPrompts()
    {
        DrawUseCountPrompt();
        DrawSpeakerPrompt();
        DrawRenamePrompt();
        _connection.BagLock.Draw();
    }

    /// <summary>For Escape: gives up the open question, if there is one.</summary>
    bool ClosePrompt()
    {
        if (_character.UseCount.Slot >= 0) CloseUseCount();
        else if (_character.Speaker.Open) CloseSpeakerPrompt();
        else if (_connection.Rename.Open) CloseRenamePrompt();
        else if (_connection.BagLock.Visible) _connection.BagLock.Close();
        else return false;
        return true;
    }
}
