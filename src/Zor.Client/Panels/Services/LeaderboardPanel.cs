/*
 * Keeps the ranking page on show and passes on the player's wishes: another page, or inspecting,
 * whispering to, befriending or blocking someone. The owner collects them with the Take methods
 * and delivers pages through Apply.
 */
namespace Zor.Client;

/// <summary>The window of the rankings.</summary>
public sealed class LeaderboardPanel : IFramedPanel
{
    Request<(LeaderboardBoard Board, byte Page)> _request;
    Request<string> _inspect, _whisper, _befriend;
    Request<(string Name, bool Block)> _block;

    public string Name => "leaderboard";
    public bool Visible { get; private set; }
    public Rect Bounds => default;
    public LeaderboardBoard Board { get; private set; }
    public LeaderboardPacket Page { get; private set; }

    public void Apply(LeaderboardPacket page)
    {
        // A page of another board is ignored, so a late answer cannot replace the one on show.
        if (page.Board == Board) Page = page;
    }

    public bool TakeRequest(out LeaderboardBoard board, out byte page)
    {
        var taken = _request.Take(out var asked);
        (board, page) = asked;
        // The request is taken before visibility is tested, so one left from a window now hidden
        // is not passed on.
        return taken && Visible;
    }

    public bool TakeInspect([NotNullWhen(true)] out string? name) => _inspect.Take(out name);
    public bool TakeWhisper([NotNullWhen(true)] out string? name) => _whisper.Take(out name);
    public bool TakeBefriend([NotNullWhen(true)] out string? name) => _befriend.Take(out name);

    public bool TakeBlock(out string name, out bool block)
    {
        var taken = _block.Take(out var asked);
        (name, block) = (asked.Name ?? "", asked.Block);
        return taken;
    }

    public void Toggle() => Visible = !Visible;
    public void Close() => Visible = false;
    public bool ContainsMouse(Vector2 mouse) => false;

    public void BringToFront()
    {
    }

    public void Draw()
    {
    }
}
