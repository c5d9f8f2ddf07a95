namespace Zor.Realm;

sealed class Account
{
    public long Id { get; init; }
    public string Username { get; init; } = "";
    public byte[] Salt { get; init; } = [];
    public byte[] PasswordHash { get; init; } = [];
    public bool Banned { get; set; }

    /// <summary>Gems bought so far, which decide the VIP level.</summary>
    public long VipPoints { get; set; }

    public bool FirstTopUpGranted { get; set; }

    public WeeklyPayments PaidThisWeek { get; set; } = new();

    /// <summary>VIP levels whose reward has been sent.</summary>
    public int VipRewardsSent { get; set; }
}
