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
        if (Me is { Level: < RankLevel }) ShowNotice(Loc.T("Cấp ") + RankLevel + Loc.T(" mới xem được Bảng xếp hạng."));
        else _connection.Leaderboard.Toggle();
    }

    void TickLeaderboard()
    {
        var leaderboard = _connection.Leaderboard;
        leaderboard.Bind(_connection.Social, MyCharacterName);
        if (leaderboard.TakeRequest(out var board, out var page)) SendLeaderboardIntent(board, page);
        if (leaderboard.TakeInspect(out var inspected)) InspectByName(inspected);
        if (leaderboard.TakeWhisper(out var whispered)) _character.Chat.Panel.BeginWhisper(_character.Chat.Log, whispered);
        if (leaderboard.TakeBefriend(out var friend)) Befriend(friend);
        if (leaderboard.TakeBlock(out var name, out var block)) SendFriendIntent(block ? FriendAction.Block : FriendAction.Unblock, name);
    }

    void SendLeaderboardIntent(LeaderboardBoard board, byte page) => Send(new LeaderboardIntentPacket { Board = board, Page = page });
}
