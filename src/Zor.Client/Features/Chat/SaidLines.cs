namespace Zor.Client;

/// <summary>
/// What the player said in the last minute. No answer tells which line it means: one that was accepted comes back to him as to
/// all others, at once, later or never, and a refusal names only the channel.
/// </summary>
sealed class SaidLines
{
    const double SecondsKept = 60, SecondsForRefusal = 5;

    sealed record Said(ChatMessagePacket Line, double At)
    {
        public bool CameBack { get; set; }
    }

    readonly List<Said> _lines = [];

    public void Add(ChatMessagePacket line)
    {
        _lines.RemoveAll(said => Clock.Now - said.At > SecondsKept);
        _lines.Add(new Said(line, Clock.Now));
    }

    /// <summary>Which of them is heard now; the server may have changed words in it.</summary>
    public ChatMessagePacket? Hear(ChatBroadcastPacket own)
    {
        var heard = _lines.Where(said => !said.CameBack && said.Line.Channel == own.Channel)
            .MaxBy(said => (said.Line.Text == own.Text, CharacterNameRules.Same(said.Line.Target, own.Target)));
        if (heard != null) heard.CameBack = true;
        return heard?.Line;
    }

    /// <summary>Which of them was refused: the next after those that came back. Where none does, all but the last were accepted in silence.</summary>
    public ChatMessagePacket? TakeRefused(ChatChannel channel)
    {
        var latest = _lines.FindAll(said => said.Line.Channel == channel && Clock.Now - said.At <= SecondsForRefusal);
        var waiting = latest.FindAll(said => !said.CameBack);
        var refused = waiting.Count < latest.Count ? waiting.FirstOrDefault() : waiting.LastOrDefault();
        if (refused != null) _lines.Remove(refused);
        return refused?.Line;
    }
}
