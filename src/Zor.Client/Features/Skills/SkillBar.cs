using System.Globalization;

namespace Zor.Client;

/// <summary>
/// The ten slots through which skills are cast, shown page by page. Until the player arranges them they fill themselves with
/// what the character has learned.
/// </summary>
public sealed class SkillBar
{
    /// <summary>A slot as it is shown now.</summary>
    public record struct Slot
    {
        public int SkillId;
        public string? Name;
        public int IconId;
        public int Level;

        /// <summary>There is nothing to cast.</summary>
        public bool Empty;

        /// <summary>The share of the cool-down that is left, and its seconds.</summary>
        public float CooldownFraction, CooldownSeconds;
        public double ManaCost;
        public bool Ready;

        /// <summary>Why it can't be cast now; empty when it can.</summary>
        public string? Blocked;
    }

    readonly record struct Cooldown(double ReadyAt, float Length);

    public const int Slots = 10, DesktopPageSize = 5, TouchPageSize = 5;

    static readonly Slot Nothing = new() { Empty = true, Blocked = "" };
    static readonly string[] Numbers = [.. Enumerable.Range(1, Slots).Select(number => number.ToString(CultureInfo.InvariantCulture))];

    readonly Slot[] _slots = Enumerable.Repeat(Nothing, Slots).ToArray();

    /// <summary>The skill of each slot; 0 for none. A skill that was forgotten keeps its place.</summary>
    readonly int[] _assigned = new int[Slots];
    readonly Dictionary<int, Cooldown> _cooldowns = [];

    /// <summary>The learned skills that had their chance of a place already.</summary>
    readonly HashSet<int> _known = [];

    /// <summary>The slots were just restored: what is learned by now is left where the player put it.</summary>
    bool _baselinePending;

    public IReadOnlyList<Slot> All => _slots;

    /// <summary>Empty for a slot that doesn't exist.</summary>
    public Slot this[int slot] => slot is >= 0 and < Slots ? _slots[slot] : Nothing;

    /// <summary>The slots are the player's own arrangement and no longer filled anew.</summary>
    public bool PlayerHasAssigned { get; private set; }

    public int PageSize { get; private set; } = DesktopPageSize;
    public int Page { get; private set; }
    public int Pages => (Slots + PageSize - 1) / PageSize;

    public void SetPageSize(int size)
    {
        if (size <= 0) return;
        PageSize = size;
        Page = Math.Min(Page, Pages - 1);
    }

    public void NextPage() => Page = (Page + 1) % Pages;

    public void PreviousPage() => Page = (Page + Pages - 1) % Pages;

    /// <summary>The slot shown at a place of the current page; -1 for none.</summary>
    public int VisibleSlot(int position)
    {
        var slot = position + PageSize * Page;
        return position >= 0 && position < PageSize && slot < Slots ? slot : -1;
    }

    /// <summary>The key that casts what is shown at this place.</summary>
    public static string HotkeyLabel(int position) => position is >= 0 and < DesktopPageSize ? Numbers[position] : "";

    public static string SlotLabel(int slot) => slot is >= 0 and < Slots ? Numbers[slot] : "";

    /// <summary>0 for none.</summary>
    public int SkillAt(int slot) => slot is >= 0 and < Slots ? _assigned[slot] : 0;

    /// <summary>-1 when the skill has no slot.</summary>
    public int IndexOf(int skillId) => skillId == 0 ? -1 : Array.IndexOf(_assigned, skillId);

    /// <summary>Puts a skill into a slot; the one that was there takes its old place. 0 empties the slot.</summary>
    public void Assign(int slot, int skillId)
    {
        if (slot is < 0 or >= Slots) return;
        PlayerHasAssigned = true;
        if (IndexOf(skillId) is >= 0 and var old) _assigned[old] = _assigned[slot];
        _assigned[slot] = skillId;
    }

    /// <summary>
    /// Fills the bar from the learned skills. The player's own arrangement only loses what can't be used any more and gains, in
    /// its free slots, what is newly learned.
    /// </summary>
    public void AutoAssign(SkillCatalog? catalog, IReadOnlyDictionary<int, int>? learned, Func<SkillDefinition, bool>? usable)
    {
        if (!PlayerHasAssigned) Array.Clear(_assigned);
        if (catalog == null || learned == null) return;
        var baseline = _baselinePending;
        _baselinePending = false;
        if (usable != null && DropUnusable(catalog, usable)) baseline = false;
        foreach (var (id, level) in learned)
        {
            if (level < 1) continue;
            var isNew = _known.Add(id);
            if (baseline || (PlayerHasAssigned && !isNew) || IndexOf(id) >= 0) continue;
            if (!catalog.TryGet(id, out var skill) || !skill.Active || usable?.Invoke(skill) == false) continue;
            var free = Array.IndexOf(_assigned, 0);
            if (free >= 0) _assigned[free] = id;
        }
    }

    /// <summary>True when that left nothing of the player's arrangement, so that the bar fills itself again; one that the player has emptied stays so.</summary>
    bool DropUnusable(SkillCatalog catalog, Func<SkillDefinition, bool> usable)
    {
        var dropped = false;
        for (var i = 0; i < Slots; i++)
        {
            if (_assigned[i] == 0 || !catalog.TryGet(_assigned[i], out var skill) || usable(skill)) continue;
            (_assigned[i], dropped) = (0, true);
        }

        if (!dropped || !PlayerHasAssigned || _assigned.AsSpan().ContainsAnyExcept(0)) return false;
        PlayerHasAssigned = false;
        _known.Clear();
        return true;
    }

    /// <summary>The skills of the slots, as the server keeps them.</summary>
    public int[] Export() => [.. _assigned];

    /// <summary>Loads saved slots; false when they can't be any.</summary>
    public bool Restore(IReadOnlyList<int>? saved)
    {
        if (saved is not { Count: Slots } || saved.Any(id => id < 0)) return false;
        for (var i = 0; i < Slots; i++) _assigned[i] = Array.IndexOf(_assigned, saved[i], 0, i) >= 0 ? 0 : saved[i];
        PlayerHasAssigned = _baselinePending = true;
        return true;
    }

    /// <summary>Each class has a bar of its own; null when it was never saved.</summary>
    public void SwitchClass(IReadOnlyList<int>? saved)
    {
        Array.Clear(_assigned);
        _known.Clear();
        (PlayerHasAssigned, _baselinePending, Page) = (false, false, 0);
        if (saved != null) Restore(saved);
    }

    public void StartCooldown(SkillCatalog? catalog, int skillId, double now, float seconds) =>
        _cooldowns[GroupOf(catalog, skillId)] = new Cooldown(now + seconds, seconds);

    public void ResetCooldowns() => _cooldowns.Clear();

    /// <summary>Takes up a cool-down that began before this bar was there; one that it has seen begin goes on.</summary>
    public void ResumeCooldown(int key, double now, float seconds)
    {
        if (_cooldowns.GetValueOrDefault(key).ReadyAt <= now) _cooldowns[key] = new Cooldown(now + seconds, seconds);
    }

    public static int GroupOf(SkillCatalog? catalog, int skillId) =>
        catalog != null && catalog.TryGet(skillId, out var skill) ? skill.CooldownKey : -skillId;

    /// <summary>Called every frame.</summary>
    public void Refresh(SkillCatalog? catalog, IReadOnlyDictionary<int, int>? learned, int life, int mana, double now)
    {
        for (var i = 0; i < Slots; i++) _slots[i] = Show(catalog, learned, _assigned[i], life, mana, now);
    }

    Slot Show(SkillCatalog? catalog, IReadOnlyDictionary<int, int>? learned, int id, int life, int mana, double now)
    {
        if (id == 0 || catalog == null || !catalog.TryGet(id, out var skill)) return Nothing;
        if (learned == null || !learned.TryGetValue(id, out var level) || level < 1) return Nothing;
        var costs = skill.At(level);
        var slot = new Slot
        {
            SkillId = id,
            Name = skill.DisplayName,
            IconId = skill.IconId,
            Level = level,
            ManaCost = costs?.ManaCost ?? 0,
            Blocked = "",
        };
        if (_cooldowns.TryGetValue(GroupOf(catalog, id), out var cooldown) && cooldown.ReadyAt > now)
        {
            slot.CooldownSeconds = (float)(cooldown.ReadyAt - now);
            slot.CooldownFraction = cooldown.Length > 0 ? slot.CooldownSeconds / cooldown.Length : 1;
            slot.Blocked = Loc.T("hồi chiêu");
        }
        else if (slot.ManaCost > mana) slot.Blocked = Loc.T("thiếu MP");
        else if (costs is { HpCost: > 0 } && costs.HpCost >= life) slot.Blocked = Loc.T("thiếu HP");

        slot.Ready = slot.Blocked.Length == 0;
        return slot;
    }
}
