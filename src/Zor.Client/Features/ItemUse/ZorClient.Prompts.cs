namespace Zor.Client;

/// <summary>The small questions around the bag. They lie above all panels; Enter answers them, and Escape puts them away.</summary>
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

    partial class ConnectionScope
    {
        /// <summary>The question that was asked last.</summary>
        public IPrompt? Prompt;
    }

    bool PromptOpen => CurrentPrompt() is { Visible: true };

    /// <summary>A new question takes the place of the one before.</summary>
    IPrompt? CurrentPrompt()
    {
        foreach (var prompt in (ReadOnlySpan<IPrompt>)[_character.UseCount, _character.Speaker, _connection.Rename, _connection.BagLock])
        {
            if (!prompt.Visible || prompt == _connection.Prompt) continue;
            _connection.Prompt?.Close();
            _connection.Prompt = prompt;
        }

        return _connection.Prompt;
    }

    void DrawPrompts()
    {
        if (CurrentPrompt() is not { Visible: true } prompt) return;
        _character.UseCount.Most = UseCountMax;
        var matrix = Gui.Matrix;
        Gui.Matrix = Matrix3x2.CreateScale(Prompt.Scale) * matrix;
        Gui.Ask(prompt, static prompt =>
        {
            prompt.Draw();
            if (UiInput.TakeEscape()) prompt.Close();
        });
        Gui.Matrix = matrix;
    }

    void TickPrompts()
    {
        if (UseCountMax == 0) _character.UseCount.Close();
        if (_character.UseCount.TakeCount(out var slot, out var goods, out var count)) UseSeveral(slot, goods, count);
        if (_character.Speaker.TakeLine(out var line)) Say(new ChatMessagePacket { Channel = ChatChannel.Speaker, Text = line });
        if (_connection.Rename.TakeName(out var name)) SendConnected(new RenameIntentPacket { Name = name });
        if (_connection.BagLock.TakeRequest(out var intent)) Send(intent);
    }
}
