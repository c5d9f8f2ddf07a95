/*
 * Answers a request for a leaderboard by ranking the guilds or characters on the spot, finding the
 * asker's own row in the full list and cutting out one page. No ranking is kept between requests.
 * Killed adds to the boss counters that two of the boards rank by.
 */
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
        // Searched before the page is cut, so a player sees his rank even if it lies on no page.
        // Not found is -1, which makes rank 0 and value 0.
        var mine = ranks.FindIndex(row => row.Name == (board == LeaderboardBoard.Guild ? player.Guild?.Name : player.Name));
        // Rounded up, and at least 1 so that an empty board still has page 0. With 20 rows a page,
        // 41 rows would need 3.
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

    /// <summary>
    /// Characters below the minimum level get the value 0 and drop out with those who have nothing
    /// to show.
    /// </summary>
    List<LeaderboardRow> Characters(LeaderboardBoard board) =>
    [
        .. World.Characters.Read(character => new LeaderboardRow
        {
            Name = character.Name,
            Extra = World.Content.Roles.Roles.TryByKey(character.Role, out var role) ? role.Id.Value : (ushort)0,
            Value = character.Level >= LeaderboardRules.MinLevel ? ValueOf(character, board) : 0,
        }).Where(row => row.Value > 0).OrderByDescending(row => row.Value),
    ];

    public long ValueOf(CharacterData character, LeaderboardBoard board) => board switch
    {
        LeaderboardBoard.Level => character.Level * LeaderboardPacket.LevelScale + character.Experience,
        LeaderboardBoard.CombatPower => character.CombatPower,
        LeaderboardBoard.Enhance => Worn(character).Sum(EnhancementOf),
        LeaderboardBoard.BossKills => character.BossesKilled,
        LeaderboardBoard.WorldBossKills => character.LeadersKilled,
        LeaderboardBoard.PvpWins => character.DuelsWon,
        _ => 0,
    };

    /// <summary>
    /// Who is in the world is judged by what he wears now, others by their stored data.
    /// </summary>
    ItemStack?[] Worn(CharacterData character) => World.PlayerOf(character.Id)?.Worn ?? character.Worn;

    /// <summary>As the item's own window tells it, in thousandths.</summary>
    long EnhancementOf(ItemStack? item)
    {
        EnhanceMath.Summarize(item?.Holes, 0, 0, World.Content.Enhance, out var permille, out _, out _, out _);
        return permille;
    }

    public override void Killed(Entity victim, Entity? killer)
    {
        // The kill counts for the monster's hunter, whoever struck last. A boss that is also a
        // leader counts as a boss alone.
        if (victim is not Monster { Hunter: { } player } monster) return;
        if (monster.Kind.IsBoss) player.Data.BossesKilled++;
        else if (monster.Kind.IsLeader) player.Data.LeadersKilled++;
    }
}
