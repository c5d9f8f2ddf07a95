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

    public override void Enter(Player player) => Refresh(player);

    /// <summary>Counts the level anew.</summary>
    public void Refresh(Player player)
    {
        player.VipLevel = LevelOf(World.Purses.Of(player.Data.AccountId).VipPoints);
        SendState(player);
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
