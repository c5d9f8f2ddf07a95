using Zor.Shared;

namespace Zor.Realm;

sealed class GuildMember
{
    public string Name { get; set; } = "";
    public GuildRank Rank { get; set; }
    public long Contribution { get; set; }
    public long ContributedTotal { get; set; }
    public DateTime JoinedAt { get; init; }
}

sealed record GuildWarRecord(string Opponent, GuildWarResult Result, DateTime At);

sealed record GuildLogRecord(GuildLogKind Kind, string Actor, long Amount, string Detail, DateTime At);

sealed class Guild
{
    public long Id { get; init; }
    public string Name { get; init; } = "";
    public string Faction { get; init; } = "";
    public int Level { get; set; } = 1;
    public string Motto { get; set; } = "";
    public long Fund { get; set; }
    public int Icon { get; set; }
    public List<GuildMember> Members { get; set; } = [];

    /// <summary>Names with the time of asking, the first one first.</summary>
    public OrderedDictionary<string, DateTime> Applicants { get; set; } = [];
    public List<GuildLogRecord> Log { get; set; } = [];

    /// <summary>For the next guild war; until its result is known, so that a realm which ends before that costs nobody the fee.</summary>
    public bool WarRegistered { get; set; }

    /// <summary>Reward boxes that the president has not handed out yet.</summary>
    public int WarBoxes { get; set; }

    /// <summary>The last matches, newest first.</summary>
    public List<GuildWarRecord> Wars { get; set; } = [];

    public GuildMember? Member(string name) => Members.Find(member => member.Name == name);

    public GuildMember President => Members.Find(member => member.Rank == GuildRank.President) ?? Members[0];

    public void Note(GuildLogKind kind, string actor, long amount, string detail = "")
    {
        Log.Insert(0, new GuildLogRecord(kind, actor, amount, detail, DateTime.UtcNow));
        if (Log.Count > GuildRules.LogRows) Log.RemoveAt(Log.Count - 1);
    }
}

sealed class GuildStore
{
    const string Table = "guilds";

    /// <summary>Every guild that the file may hold.</summary>
    readonly HashSet<long> _written;

    public GuildStore(RealmDatabase database)
    {
        All = database.Load<Guild>(Table);
        _written = Ids();
    }

    public List<Guild> All { get; }

    public Guild? Of(string member) => All.Find(guild => guild.Member(member) != null);

    /// <summary>Expects a tidy name; those of old guilds may not be.</summary>
    public Guild? Named(string name) => All.Find(guild => CharacterNameRules.Same(TypedText.Tidy(guild.Name), name));

    public bool IsTaken(string name) => All.Exists(guild => CharacterNameRules.LookAlike(TypedText.Tidy(guild.Name), name));

    public void Rename(string member, string name)
    {
        if (Of(member)?.Member(member) is { } self) self.Name = name;
        foreach (var guild in All)
            if (guild.Applicants.Remove(member, out var since)) guild.Applicants.Add(name, since);
    }

    /// <summary>All of them: they are few, and each has its say in many things.</summary>
    public void Save(SaveBatch batch)
    {
        foreach (var guild in All) batch.Put(Table, guild.Id, guild);
        var ids = Ids();
        foreach (var gone in _written.Except(ids)) batch.Remove(Table, gone);
        _written.UnionWith(ids);
    }

    HashSet<long> Ids() => [.. All.Select(guild => guild.Id)];
}
