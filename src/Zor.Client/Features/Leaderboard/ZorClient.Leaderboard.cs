/*
 * Links the rankings window to the player and the server. The toggle refuses players below the
 * required level, and the tick hands the window the player's name and level, then sends the page
 * request it holds.
 */
namespace Zor.Client;

public sealed partial class ZorClient
{
    partial class ConnectionScope
    {
        public readonly LeaderboardPanel Leaderboard = new();
    }

    const int RankLevel = 15;

    void ToggleLeaderboard()
    {
        // Level 14 gets the notice and level 15 passes; without a player the pattern fails too, so
        // the window toggles.
        if (Me is { Level: < RankLevel }) ShowNotice(Loc.T("Cấp ") + RankLevel + Loc.T(" mới xem được Bảng xếp hạng."));
        else Turn(_connection.Leaderboard, _connection.Leaderboard.Toggle);
    }

    void TickLeaderboard()
    {
        var leaderboard = _connection.Leaderboard;
        // Bind runs before TakeRequest, so a page asked for again because of a new name or level
        // is sent in this same tick.
        if (Me is { } me) leaderboard.Bind(_character.Social, me.Name, me.Level);
        if (leaderboard.TakeRequest(out var board, out var page)) SendLeaderboardIntent(board, page);
        TakeNameChoice(leaderboard.Names, leaderboard);
    }

    void SendLeaderboardIntent(LeaderboardBoard board, byte page) => Send(new LeaderboardIntentPacket { Board = board, Page = page });
}
