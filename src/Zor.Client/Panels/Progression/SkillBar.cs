namespace Zor.Client;

/// <summary>A slot of the skill bar as it is shown.</summary>
public record struct SkillSlot
{
    public int SkillId;
    public string? Name;
    public int IconId;
    public int Level;
    public bool Empty;

    /// <summary>The share of the cool-down that is left, and its seconds.</summary>
    public float CooldownFraction, CooldownSeconds;
    public int ManaCost;
    public bool Ready;

    /// <summary>Why it can't be used now.</summary>
    public string? Blocked;
}

/// <summary>The ten slots through which skills are cast.</summary>
public sealed class SkillBar
{
    public const int Slots = 10;

    static readonly SkillSlot Nothing = new() { Empty = true };

    readonly int[] _ids = new int[Slots];
    readonly SkillSlot[] _items = Enumerable.Repeat(Nothing, Slots).ToArray();

    /// <summary>When each cool-down group is ready again, and how long it rests.</summary>
    readonly Dictionary<int, (double ReadyAt, float Seconds)> _cooldowns = [];
    readonly HashSet<int> _known = [];
    int _page;

    public bool PlayerHasAssigned { get; private set; }
    public int PageSize { get; private set; } = Slots;

    public SkillSlot Item(int slot) => slot is >= 0 and < Slots ? _items[slot] : Nothing;

    public int[] Export() => [.. _ids];

    /// <summary>Puts a skill into a slot; it leaves its old one, whose place the replaced skill takes.</summary>
    public void Assign(int slot, int skillId)
    {
        if (slot is < 0 or >= Slots) return;
        var old = skillId == 0 ? -1 : Array.IndexOf(_ids, skillId);
        if (old >= 0) _ids[old] = _ids[slot];
        _ids[slot] = skillId;
        PlayerHasAssigned = true;
    }

    /// <summary>Drops what can't be used any more and gives newly learned skills a free slot.</summary>
    public void AutoAssign(SkillCatalog? catalog, IReadOnlyDictionary<int, int> learned, Func<SkillDefinition, bool> usable)
    {
        if (catalog == null) return;
        for (var i = 0; i < Slots; i++)
            if (_ids[i] != 0 && !(learned.ContainsKey(_ids[i]) && catalog.TryGet(_ids[i], out var kept) && usable(kept))) _ids[i] = 0;
        foreach (var (id, _) in learned)
        {
            if (!_known.Add(id) || PlayerHasAssigned || Array.IndexOf(_ids, id) >= 0) continue;
            var free = Array.IndexOf(_ids, 0);
            if (free >= 0 && catalog.TryGet(id, out var skill) && skill.Active && usable(skill)) _ids[free] = id;
        }
    }

    public void Refresh(SkillCatalog? catalog, IReadOnlyDictionary<int, int> learned, int mana, double now)
    {
        for (var i = 0; i < Slots; i++) _items[i] = Describe(catalog, learned, _ids[i], mana, now);
    }

    public void StartCooldown(SkillCatalog catalog, int skillId, double now, float seconds)
    {
        if (seconds > 0 && catalog.TryGet(skillId, out var skill)) _cooldowns[Group(skill)] = (now + seconds, seconds);
    }

    public void ResetCooldowns() => _cooldowns.Clear();

    /// <summary>Loads a saved bar; false when it can't be one.</summary>
    public bool Restore(IReadOnlyList<int>? ids)
    {
        if (ids is not { Count: Slots } || ids.Any(id => id < 0)) return false;
        for (var i = 0; i < Slots; i++) _ids[i] = Array.IndexOf(_ids, ids[i], 0, i) >= 0 ? 0 : ids[i];
        PlayerHasAssigned = true;
        return true;
    }

    /// <summary>Another class has another bar; none when it was never saved.</summary>
    public void SwitchClass(IReadOnlyList<int>? ids)
    {
        Array.Clear(_ids);
        _known.Clear();
        (_page, PlayerHasAssigned) = (0, false);
        Restore(ids);
    }

    public void Forget()
    {
        SwitchClass(null);
        _cooldowns.Clear();
        Array.Fill(_items, Nothing);
    }

    public void SetPageSize(int size) => PageSize = Math.Clamp(size, 1, Slots);

    public void NextPage() => _page = (_page + 1) % Pages;

    public void PreviousPage() => _page = (_page + Pages - 1) % Pages;

    /// <summary>The slot shown at a place of the current page; -1 for none.</summary>
    public int VisibleSlot(int position)
    {
        var slot = _page * PageSize + position;
        return position >= 0 && position < PageSize && slot < Slots ? slot : -1;
    }

    int Pages => (Slots + PageSize - 1) / PageSize;

    static int Group(SkillDefinition skill) => skill.CooldownGroup != 0 ? skill.CooldownGroup : -skill.Id;

    SkillSlot Describe(SkillCatalog? catalog, IReadOnlyDictionary<int, int> learned, int id, int mana, double now)
    {
        if (id == 0 || catalog == null || !catalog.TryGet(id, out var skill)) return Nothing;
        var level = learned.GetValueOrDefault(id);
        var cost = (int)(skill.At(level)?.ManaCost ?? 0);
        var (readyAt, seconds) = _cooldowns.GetValueOrDefault(Group(skill));
        var left = (float)Math.Max(0, readyAt - now);
        var blocked = level == 0 ? Loc.T("chưa học") : left > 0 ? Loc.T("đang hồi") : mana < cost ? Loc.T("thiếu MP") : "";
        return new SkillSlot
        {
            SkillId = id,
            Name = skill.DisplayName,
            IconId = skill.IconId,
            Level = level,
            CooldownSeconds = left,
            CooldownFraction = left > 0 ? left / seconds : 0,
            ManaCost = cost,
            Ready = blocked.Length == 0,
            Blocked = blocked,
        };
    }
}
