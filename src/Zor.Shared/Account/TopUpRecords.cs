namespace Zor.Shared;

// The replies of the payment, first top-up and VIP calls. Amounts are in Vietnamese dong.

public sealed record TopUpPackListDto
{
    public bool Enabled { get; init; }
    public TopUpPackDto[] Items { get; init => field = AccountJson.Solid(value); } = [];
}

public sealed record TopUpPackDto(string Key = "", long AmountVnd = 0, long Gems = 0);

/// <summary>SecondsLeft counts from the moment of the reply; QrUrl is the address of the payment picture.</summary>
public sealed record TopUpOrderDto(
    string PayCode = "",
    string PackKey = "",
    long AmountVnd = 0,
    long Gems = 0,
    string Status = "",
    int SecondsLeft = 0,
    string BankName = "",
    string BankCode = "",
    string AccountNumber = "",
    string AccountHolder = "",
    string QrUrl = "");

public sealed record TopUpOrderListDto
{
    public TopUpOrderDto[] Items { get; init => field = AccountJson.Solid(value); } = [];
}

public sealed record FirstTopUpDto
{
    public bool Enabled { get; init; }
    public bool Granted { get; init; }
    public long MinVnd { get; init; }
    public long Gold { get; init; }
    public long Gems { get; init; }
    public FirstTopUpItemDto[] Items { get; init => field = AccountJson.Solid(value); } = [];
}

public sealed record FirstTopUpItemDto(string Key = "", int Count = 0);

/// <summary>NextPoints is the total that the next level needs, 0 or less at the top.</summary>
public sealed record VipDto
{
    public int Level { get; init; }
    public long Points { get; init; }
    public long NextPoints { get; init; }
    public int MaxLevel { get; init; }
    public VipLevelDto[] Levels { get; init => field = AccountJson.Solid(value); } = [];
}

public sealed record VipLevelDto
{
    public int Level { get; init; }
    public long Points { get; init; }
    public long Gold { get; init; }
    public long Gems { get; init; }
    public VipItemDto[] Items { get; init => field = AccountJson.Solid(value); } = [];
    public bool Granted { get; init; }
}

public sealed record VipItemDto(string Key = "", int Count = 0);
