using Zor.Shared;

namespace Zor.Realm;

/// <summary>VIP levels by the gems bought, with their rewards by mail.</summary>
sealed class VipFeature(GameWorld world) : Feature(world)
{
    public const string FreeTeleports = "teleport";

    /// <summary>The gems bought in all that each level needs, from level 1 on.</summary>
    public static readonly long[] Thresholds =
        [100, 500, 1_000, 2_000, 5_000, 10_000, 20_000, 40_000, 80_000, 150_000, 300_000, 600_000];

    public static int LevelOf(long points) => Thresholds.Count(needed => points >= needed);

    /// <summary>The item that comes with each level, from level 1 on.</summary>
    static readonly VipItemDto[] LevelItems =
    [
        new("RuongHanhTrang", 1), new("LoaNho", 10), new("DaDichChuyen", 20), new("RuongNgoc", 3), new("BinhKinhNghiemX2_2h", 3), new("TheBachMa", 1),
        new("RuongNgoc", 10), new("TrungSuThi", 1), new("TheHoTuyet", 1), new("RuongTruyenThuyet", 1), new("TheCanhPhuong", 1), new("TrungHoangKim", 1),
    ];

    public static readonly FirstTopUpDto FirstTopUp = new()
    {
        Enabled = true,
        MinVnd = 10_000,
        Gold = 20_000,
        Gems = 50,
        Items = [new("RuongTanThu", 1), new("RuongGiapTanThu", 1), new("TheBachMa7", 1)],
    };

    /// <summary>What comes by mail when a level is reached.</summary>
    public static VipLevelDto RewardOf(int level) => new()
    {
        Level = level,
        Points = Thresholds[level - 1],
        Gold = level * 5_000L,
        Gems = level * 20L,
        Items = [LevelItems[level - 1]],
    };

    public override void Register(Handlers on)
    {
    }

    public override void Enter(Player player)
    {
        player.VipLevel = LevelOf(World.Accounts.ById(player.Data.AccountId)?.VipPoints ?? 0);
        SendState(player);
    }

    /// <summary>Books gems that were paid for: the gems and what they bring come by mail.</summary>
    public void TopUp(CharacterData character, TopUpPackDto pack, bool first)
    {
        var gems = pack.Gems;
        World.Mail.Deliver(character, MailKind.Reward, "Nạp ngọc", "Cảm ơn thiếu hiệp! Ngọc đã nạp ở trong thư này.", 0, gems);
        if (first)
            World.Mail.Deliver(
                character, MailKind.Reward, "Quà nạp đầu", "Món quà cho lần nạp đầu tiên.", FirstTopUp.Gold, FirstTopUp.Gems,
                [.. FirstTopUp.Items.Select(item => World.Content.Make(item.Key, item.Count))]);
        if (World.Accounts.ById(character.AccountId) is not { } account) return;
        var extras = new List<(string Title, string Body, long Gold, int Gems)>();
        World.Accounts.Update(account, each => extras = TopUpEvents.Count(each, pack.AmountVnd, DateTime.Now));
        foreach (var (title, body, gold, bonus) in extras)
            World.Mail.Deliver(character, MailKind.Reward, title, body, gold, bonus);
        var level = LevelOf(account.VipPoints);
        for (var reached = account.VipRewardsSent + 1; reached <= level; reached++)
        {
            var reward = RewardOf(reached);
            World.Mail.Deliver(
                character, MailKind.Reward, $"Quà VIP {reached}", $"Chúc mừng đạt VIP {reached}!", reward.Gold, reward.Gems,
                [.. reward.Items.Select(item => World.Content.Make(item.Key, item.Count))]);
        }

        World.Accounts.Update(account, each => each.VipRewardsSent = Math.Max(each.VipRewardsSent, level));
        if (World.PlayerOf(character.Id) is { } player) Enter(player);
    }

    public static int TeleportsLeft(Player player) =>
        VipPerks.FreeTeleportsPerDay(player.VipLevel) is var perDay && perDay == VipPerks.Unlimited
            ? VipStatePacket.Unlimited
            : Math.Max(0, perDay - player.Data.Today.Of(FreeTeleports));

    public void SendState(Player player) => player.Send(new VipStatePacket
    {
        Level = (byte)player.VipLevel,
        FreeTeleportsLeft = (ushort)TeleportsLeft(player),
        RevivesLeft = (byte)ReviveFeature.FreeRevivesLeft(player),
    });
}

sealed partial class Player
{
    public int VipLevel { get; set; }
}
