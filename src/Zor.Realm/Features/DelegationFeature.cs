using Zor.Shared;

namespace Zor.Realm;

/// <summary>
/// From one VIP level on, hired hands hunt for a player who is away or busy: an hour's hunt brings what one pack leader
/// drops, and a day without a dungeon's hard mode what its bosses drop. All of it comes by mail.
/// </summary>
sealed class DelegationFeature(GameWorld world) : Feature(world)
{
    const int MostHours = 24;
    const double LookSeconds = 60;

    double _lookAt;

    public override void Register(Handlers on)
    {
    }

    public override void Enter(Player player) => Settle(player);

    public override void Tick(double now)
    {
        if (now < _lookAt) return;
        _lookAt = now + LookSeconds;
        foreach (var player in World.Players) Settle(player);
    }

    /// <summary>Sends what has been hunted since the last time. The count begins when the VIP level is reached.</summary>
    void Settle(Player player)
    {
        var (data, today) = (player.Data, DailyCounts.DayNumber);
        if (player.IsHelper || player.VipLevel < VipPerks.DelegationLevel)
        {
            (data.HuntedUntil, data.RaidedOn) = (default, 0);
            return;
        }

        if (data.HuntedUntil == default) (data.HuntedUntil, data.RaidedOn) = (DateTime.UtcNow, today);
        // The clock may have run far ahead once; days of hard runs from then are passed over below.
        if (data.HuntedUntil > DateTime.UtcNow.AddHours(MostHours)) data.HuntedUntil = DateTime.UtcNow;
        var hours = (int)(DateTime.UtcNow - data.HuntedUntil).TotalHours;
        if (hours > 0)
        {
            data.HuntedUntil = hours > MostHours ? DateTime.UtcNow : data.HuntedUntil.AddHours(hours);
            var leaders = World.Content.Spawns.Where(point => !point.Map.Instanced).Select(point => point.Monster)
                .Where(kind => kind.IsLeader && kind.Level <= player.Level).ToList();
            if (leaders.Count > 0)
                Send(player, "Uỷ thác boss thế giới", Enumerable.Range(0, Math.Min(hours, MostHours)).Select(_ => leaders[World.Random.Next(leaders.Count)]));
        }

        if (data.RaidedOn == today) return;
        data.RaidedOn = today;
        var yesterday = DailyCounts.NumberOf(DateTime.Now.AddDays(-1));
        foreach (var dungeon in World.Content.Dungeons.All)
            if (dungeon.HasHard && player.Level >= dungeon.NeedLevel
                && data.HardRuns.GetValueOrDefault(dungeon.Key) is var played && (played < yesterday || played > today))
                Send(player, "Uỷ thác phó bản", World.Content.Spawns
                    .Where(point => World.Content.Dungeons.TryGetByMap(point.Map.Key, out var place) && place == dungeon)
                    .Select(point => World.Monsters.KindAt(point, dungeon)).Where(kind => kind.IsBoss));
    }

    void Send(Player player, string title, IEnumerable<MonsterDefinition> prey)
    {
        var found = prey.SelectMany(World.Loot.Roll).ToLookup(item => item.Kind == ItemKind.Goods);
        var goods = found[true].GroupBy(item => item.Id, item => item.Quantity).Select(same => World.Content.Make(ItemKind.Goods, same.Key, same.Sum()));
        foreach (var part in found[false].Concat(goods).Chunk(MailRules.MaxAttachmentItems))
            World.Mail.Deliver(player.Data, MailKind.Reward, title, "Phần đồ rơi của thiếu hiệp ở trong thư này.", 0, 0, part);
    }
}
