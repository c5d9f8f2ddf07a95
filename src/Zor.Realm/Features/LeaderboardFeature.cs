using Zor.Shared;

namespace Zor.Realm;

/// <summary>The leaderboards, worked out anew whenever somebody looks.</summary>
sealed class LeaderboardFeature(GameWorld world) : Feature(world)
{
    public override void Register(Handlers on) =>
        on.On<LeaderboardIntentPacket>((player, intent) => player.Send(Board(player, intent.Board, intent.Page)));

    LeaderboardPacket Board(Player player, LeaderboardBoard board, int page)
    {
        var ranks = board == LeaderboardBoard.Guild ? Guilds() : Characters(board);
        var mine = ranks.FindIndex(row => row.Name == (board == LeaderboardBoard.Guild ? player.Guild?.Name : player.Name));
        var pages = Math.Clamp((ranks.Count + LeaderboardRules.PageSize - 1) / LeaderboardRules.PageSize, 1, LeaderboardRules.MaxPages);
        page = Math.Min(page, pages - 1);
        return new LeaderboardPacket
        {
            Board = board,
            Page = (byte)page,
            PageCount = (byte)pages,
            MyRank = (ushort)(mine + 1),
            MyValue = mine >= 0 ? ranks[mine].Value : 0,
            Rows =
            [
                .. ranks.Select((row, rank) => row with { Rank = (ushort)(rank + 1) })
                    .Skip(page * LeaderboardRules.PageSize).Take(LeaderboardRules.PageSize),
            ],
        };
    }

    List<LeaderboardRow> Guilds() =>
    [
        .. World.Guilds.All.Select(guild => new LeaderboardRow
        {
            Name = guild.Name,
            Extra = (ushort)guild.Members.Count,
            Value = guild.Level * LeaderboardPacket.LevelScale + guild.Fund,
        }).OrderByDescending(row => row.Value),
    ];

    List<LeaderboardRow> Characters(LeaderboardBoard board) =>
    [
        .. World.Characters.Read(character => new LeaderboardRow
        {
            Name = character.Name,
            Extra = World.Content.Roles.Roles.TryByKey(character.Role, out var role) ? role.Id.Value : (ushort)0,
            Value = character.Level >= LeaderboardRules.MinLevel ? ValueOf(character, board) : 0,
        }).Where(row => row.Value > 0).OrderByDescending(row => row.Value),
    ];

    long ValueOf(CharacterData character, LeaderboardBoard board) => board switch
    {
        LeaderboardBoard.Level => character.Level * LeaderboardPacket.LevelScale + character.Experience,
        LeaderboardBoard.CombatPower => World.PlayerOf(character.Id)?.CombatPower ?? character.CombatPower,
        LeaderboardBoard.Enhance => character.Worn.Sum(item => item?.Holes.Sum(hole => Math.Max(0, (int)hole)) ?? 0),
        LeaderboardBoard.BossKills => character.BossesKilled,
        LeaderboardBoard.WorldBossKills => character.LeadersKilled,
        LeaderboardBoard.PvpWins => character.DuelsWon,
        _ => 0,
    };

    public override void Killed(Entity victim, Entity? killer)
    {
        if (victim is not Monster monster || killer is not Player player) return;
        if (monster.Kind.IsBoss) player.Data.BossesKilled++;
        else if (monster.Kind.Tier.HpFactor > 1) player.Data.LeadersKilled++;
    }
}
