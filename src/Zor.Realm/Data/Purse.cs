namespace Zor.Realm;

/// <summary>
/// What an account has paid for and got for it. It belongs to the world and not to the account service, so that an order is
/// paid out in the same moment in which its gems arrive.
/// </summary>
sealed class Purse : IRecord
{
    /// <summary>That of the account.</summary>
    public long Id { get; init; }

    /// <summary>Gems bought so far, which decide the VIP level.</summary>
    public long VipPoints { get; set; }

    public bool FirstTopUpGranted { get; set; }

    public WeeklyPayments PaidThisWeek { get; set; } = new();

    /// <summary>VIP levels whose reward has been sent.</summary>
    public int VipRewardsSent { get; set; }

    /// <summary>The last ones, newest last.</summary>
    public List<TopUpOrder> Orders { get; set; } = [];
}

sealed class TopUpOrder
{
    public string PayCode { get; init; } = "";
    public long CharacterId { get; init; }
    public string PackKey { get; init; } = "";
    public long AmountVnd { get; init; }
    public long Gems { get; init; }
    public DateTime At { get; init; }
    public bool Delivered { get; set; }
}

sealed class PurseStore(RealmDatabase database) : RecordTable<Purse>(database, "purses")
{
    public Purse Of(long accountId)
    {
        if (ById(accountId) is { } purse) return purse;
        purse = new Purse { Id = accountId };
        Add(purse);
        return purse;
    }
}
