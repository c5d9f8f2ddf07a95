using System.Text.Json.Serialization;
using Zor.Shared;

namespace Zor.Realm;

/// <summary>Everything that is kept of a character.</summary>
sealed class CharacterData : IRecord
{
    const int DaysKept = 7;

    public long Id { get; set; }
    public long AccountId { get; init; }
    public string ServerId { get; init; } = "";
    public string Name { get; set; } = "";

    /// <summary>The names given up, and when.</summary>
    public Dictionary<string, DateTime> OldNames { get; set; } = [];
    public string Faction { get; init; } = "";
    public string BaseClass { get; set; } = "";

    /// <summary>Empty until the character has chosen one.</summary>
    public string Role { get; set; } = "";
    public Sex Sex { get; init; }
    public int Level { get; set; } = 1;
    public long Experience { get; set; }
    public long Gold { get; set; }
    public long Gems { get; set; }

    public string Map { get; set; } = "";
    public float X { get; set; }
    public float Y { get; set; }
    public int Hp { get; set; }
    public int Mp { get; set; }

    /// <summary>Slot by slot, with null for an empty one.</summary>
    public ItemStack?[] Bag { get; set; } = new ItemStack?[BagRules.DefaultSlots];
    public ItemStack?[] Worn { get; set; } = [];
    public ItemStack?[] Storage { get; set; } = new ItemStack?[StorageRules.DefaultSlots];

    public Dictionary<int, int> Skills { get; set; } = [];

    /// <summary>How long each skill that has just been used still rests, as of <see cref="SeenAt"/>, by its cooldown key.</summary>
    public Dictionary<int, double> SkillSeconds { get; set; } = [];

    /// <summary>How the skills are arranged, for each role that the character has had.</summary>
    public Dictionary<string, int[]> SkillBars { get; set; } = [];

    /// <summary>The goods id of the book in each slot, 0 for none.</summary>
    public ushort[] Books { get; set; } = new ushort[SkillBookRules.SlotCount];

    /// <summary>How far each running quest is.</summary>
    public Dictionary<ushort, ushort> Quests { get; set; } = [];
    public HashSet<ushort> QuestsDone { get; set; } = [];

    public int[]? LootFilter { get; set; }
    public BagLock? BagLock { get; set; }

    /// <summary>Wrong codes since the last right one, and until when no more may be tried.</summary>
    public int WrongBagCodes { get; set; }
    public DateTime BagCodesFrom { get; set; }

    /// <summary>What a shop gives back for a while, oldest first.</summary>
    public List<SoldItem> Sold { get; set; } = [];

    public List<string> Friends { get; set; } = [];

    /// <summary>Whom the character has asked to be friends, and when.</summary>
    public Dictionary<string, DateTime> FriendsAsked { get; set; } = [];
    public List<string> Blocked { get; set; } = [];
    public List<EnemyRecord> Enemies { get; set; } = [];
    public List<MailRecord> Mails { get; set; } = [];
    public HashSet<string> GiftcodesUsed { get; set; } = [];

    /// <summary>Mounts, titles and pets as their books write themselves.</summary>
    public string Mounts { get; set; } = "";
    public string MountTraits { get; set; } = "";
    public string Titles { get; set; } = "";
    public string Pets { get; set; } = "";

    /// <summary>When each booster ends; its time runs also while the character is away.</summary>
    public DateTime ExpBoostUntil { get; set; }
    public DateTime DamageBoostUntil { get; set; }

    /// <summary>Open nodes of each meridian.</summary>
    public int[] Meridians { get; set; } = new int[ScriptureRules.MeridianSlots];

    /// <summary>The role that the character was before it took up another class by scripture; empty otherwise.</summary>
    public string HomeRole { get; set; } = "";

    /// <summary>When another class may be taken up by scripture.</summary>
    public DateTime NextSwitchAt { get; set; }

    /// <summary>When the character last left a guild, if ever.</summary>
    public DateTime? LeftGuildAt { get; set; }

    public int BossesKilled { get; set; }

    /// <summary>Leaders of packs in the open world.</summary>
    public int LeadersKilled { get; set; }
    public int DuelsWon { get; set; }

    /// <summary>Gift boxes made in the running event.</summary>
    public int EventBoxes { get; set; }
    public DateTime EventBoxesAt { get; set; }

    /// <summary>The beginning of each weekly event that still has to reward the character, by its id.</summary>
    public Dictionary<long, DateTime> TakesPart { get; set; } = [];

    /// <summary>The same for the last event of each kind that has done so.</summary>
    public Dictionary<long, DateTime> TookPart { get; set; } = [];

    /// <summary>Up to when hired hands have been paid out, and the day; unset without them.</summary>
    public DateTime HuntedUntil { get; set; }
    public int RaidedOn { get; set; }

    /// <summary>The day on which each dungeon's hard mode was last won.</summary>
    public Dictionary<string, int> HardRuns { get; set; } = [];
    public DateTime SeenAt { get; set; }
    public int AttendanceDays { get; set; }

    /// <summary>As it was last worked out, for the leaderboard.</summary>
    public int CombatPower { get; set; }

    /// <summary>What the last search of the chaos void has found, and whether friends have had their share.</summary>
    public ItemStack? ChaosFind { get; set; }
    public bool ChaosShared { get; set; }

    /// <summary>What may be done only so often a day.</summary>
    public DailyCounts Today { get; set; } = new();

    /// <summary>The round that the character is in.</summary>
    public Quiz? Quiz { get; set; }

    /// <summary>Those that the character had until lately.</summary>
    [JsonIgnore]
    public IEnumerable<string> NamesKept => OldNames.Where(static old => DateTime.UtcNow - old.Value < TimeSpan.FromDays(DaysKept)).Select(static old => old.Key);

    public bool Keeps(string name) => NamesKept.Any(old => CharacterNameRules.Same(old, name));
}

sealed record EnemyRecord(string Name, int Level, int Kills, long LastKilledUnix);

sealed record SoldItem(ushort Id, ItemStack Item, long Price, DateTime GoneAt)
{
    [JsonIgnore]
    public bool IsGone => GoneAt <= DateTime.UtcNow;
}

/// <summary>The code that guards the bag, as a salted hash.</summary>
sealed record BagLock(byte[] Salt, byte[] Hash);

sealed class MailRecord
{
    public long Id { get; init; }
    public MailKind Kind { get; init; }
    public string Title { get; init; } = "";
    public string Body { get; init; } = "";
    public string Sender { get; init; } = "";
    public long SentAtUnix { get; init; }
    public long ExpiresAtUnix { get; init; }
    public long Gold { get; init; }
    public long Gems { get; init; }
    public List<ItemStack> Items { get; init; } = [];
    public bool Read { get; set; }
    public bool Claimed { get; set; }

    /// <summary>When the mail was first found to have run out, or 0. Clocks go wrong, so it is only deleted some days later.</summary>
    public long GoneSinceUnix { get; set; }

    [JsonIgnore]
    public bool IsGone => ExpiresAtUnix < GameTicket.UtcNow;

    public bool HasAttachment => Gold > 0 || Gems > 0 || Items.Count > 0;
}

/// <summary>Counts that start again at midnight.</summary>
sealed class DailyCounts
{
    public int Day { get; set; }
    public Dictionary<string, int> Counts { get; set; } = [];

    public static int DayNumber => NumberOf(DateTime.Now);

    /// <summary>The date as year × 10000 + month × 100 + day.</summary>
    public static int NumberOf(DateTime date) => date.Year * 10000 + date.Month * 100 + date.Day;

    public int Of(string what) => Day == DayNumber ? Counts.GetValueOrDefault(what) : 0;

    public void Add(string what, int count = 1)
    {
        if (Day != DayNumber)
        {
            Day = DayNumber;
            Counts.Clear();
        }

        Counts[what] = Counts.GetValueOrDefault(what) + count;
    }
}
