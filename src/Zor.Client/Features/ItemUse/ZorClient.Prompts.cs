namespace Zor.Client;

/// <summary>The small questions around the bag. They lie above all panels, and Enter answers them.</summary>
public sealed partial class ZorClient
{
    partial class CharacterScope
    {
        public readonly UseCountPrompt UseCount = new();
    }

    /// <summary>How many of the goods asked about there are to use; 0 when their slot holds something else by now.</summary>
    int UseCountMax => _character.Bag.GoodsAt(_character.UseCount.Slot) is { } item && item.Id == _character.UseCount.Goods
        ? Math.Min(item.Quantity, ItemUseRules.MaxUsesPerIntent)
        : 0;

    bool PromptOpen => _character.UseCount.Visible || _character.Speaker.Visible || _connection.Rename.Visible || _connection.BagLock.Visible;

    void DrawPrompts()
    {
        var matrix = Gui.Matrix;
        Gui.Matrix = Matrix3x2.CreateScale(Prompt.Scale) * matrix;
        _character.UseCount.Draw(UseCountMax);
        _character.Speaker.Draw();
        _connection.Rename.Draw();
        _connection.BagLock.Draw();
        Gui.Matrix = matrix;
    }

    /// <summary>For Escape: gives up the open question, if there is one.</summary>
    bool ClosePrompt()
    {
        if (_character.Notices.Open) _character.Notices.Open = false; // It lies over all else, and its invitation goes on waiting.
        else if (_character.UseCount.Visible) _character.UseCount.Close();
        else if (_character.Speaker.Visible) _character.Speaker.Close();
        else if (_connection.Rename.Visible) _connection.Rename.Close();
        else if (_connection.BagLock.Visible) _connection.BagLock.Close();
        else return false;
        _releaseKeyboardFocus = true;
        return true;
    }

    void TickPrompts()
    {
        if (_character.UseCount.TakeCount(out var slot, out var goods, out var count)) UseSeveral(slot, goods, count);
        if (_character.Speaker.TakeLine(out var line)) Say(new ChatMessagePacket { Channel = ChatChannel.Speaker, Text = line });
        if (_connection.Rename.TakeName(out var name)) SendConnected(new RenameIntentPacket { Name = name });
        if (_connection.BagLock.TakeRequest(out var intent)) Send(intent);
    }
}
