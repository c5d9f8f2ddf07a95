/*
 * Holds a player's pets in a list and their fragments as counts by species, and turns both into
 * one line of text and back. Format writes parts split by semicolons: the version, the next id,
 * one part for each pet, and last the fragments if there are any. Parse takes the same parts back
 * and skips what it cannot read instead of throwing, so one bad pet does not cost the others. Ids
 * are handed out by Add, and MoveNextId keeps NextId on an id that no pet in the list has.
 */
using System.Globalization;
using System.Text;
using static System.FormattableString;

namespace Zor.Shared;

/// <summary>One player's pets and pet fragments, with the text form in which they are saved.</summary>
public sealed class PetBook
{
    /// <summary>
    /// Parse returns an empty book for text that starts with anything else, so a new value here
    /// makes books saved under the old one read as empty.
    /// </summary>
    public const string Version = "p1";

    /// <summary>
    /// The fewest fields a saved pet may have, at indexes 0 to 17; ReadPet ignores further ones.
    /// </summary>
    const int Fields = 18;

    readonly List<PetRecord> _pets = [];
    /// <summary>
    /// Holds only counts above 0, which is why HasFragments need only look at the number of
    /// entries. Sorting makes Format write the species in ascending order.
    /// </summary>
    readonly SortedDictionary<byte, int> _fragments = [];

    /// <summary>The id of the next pet; never 0.</summary>
    public uint NextId { get; private set; } = 1;

    public int Count => _pets.Count;
    public IReadOnlyList<PetRecord> All => _pets;
    public IReadOnlyDictionary<byte, int> Fragments => _fragments;
    public bool HasFragments => _fragments.Count > 0;
    /// <summary>
    /// Carried eggs count here, though Follower passes them over.
    /// </summary>
    public int CarriedCount => _pets.Count(pet => pet.Carried);

    /// <summary>The pet that walks behind its owner.</summary>
    public PetRecord? Follower => _pets.Find(pet => pet.Carried && !pet.IsEgg);

    /// <summary>The follower, when it is fit to fight.</summary>
    public PetRecord? Fighter => Follower is { Stage: PetStage.Adult, Feeding: > 0 } pet ? pet : null;

    public PetRecord? Get(uint id) => _pets.Find(pet => pet.Id == id);

    /// <summary>
    /// Overwrites whatever id the pet came with.
    /// </summary>
    public uint Add(PetRecord pet)
    {
        pet.Id = NextId;
        _pets.Add(pet);
        // Runs after the pet is in the list, so that the search for a free id sees it.
        MoveNextId(pet.Id);
        return pet.Id;
    }

    public bool Remove(uint id) => Get(id) is { } pet && _pets.Remove(pet);

    public int FragmentsOf(byte species) => _fragments.GetValueOrDefault(species);

    public void AddFragments(byte species, int count)
    {
        // The sum is made as a long and capped: 2,000,000,000 held plus 1,000,000,000 gives
        // 2,147,483,647 instead of wrapping to a negative count.
        if (count > 0) _fragments[species] = Num.Saturate((long)FragmentsOf(species) + count);
    }

    /// <summary>
    /// Takes all or nothing: with 5 held, asking for 6 returns false and leaves the 5. An entry
    /// that would reach 0 is removed.
    /// </summary>
    public bool TakeFragments(byte species, int count)
    {
        var held = FragmentsOf(species);
        if (count <= 0 || count > held) return false;
        if (count == held) _fragments.Remove(species);
        else _fragments[species] = held - count;
        return true;
    }

    /// <summary>Past the last id the count starts over at the first one that is free.</summary>
    void MoveNextId(uint last)
    {
        // Skips 0, which ReadPet refuses as an id. After 7, with 8 and 9 in use, the next id is
        // 10.
        NextId = last == uint.MaxValue ? 1 : last + 1;
        while (Get(NextId) is not null) NextId = NextId == uint.MaxValue ? 1 : NextId + 1;
    }

    public string Format()
    {
        var text = new StringBuilder().Append(Version).Append(';').Append(Invariant($"{NextId}"));
        // The order of the fields must match the indexes in ReadPet. The name is escaped, so a
        // comma or semicolon in it cannot split the record.
        foreach (var pet in _pets)
            text.Append(Invariant($";{pet.Id},{pet.Species},{pet.Quality},{(int)pet.Stage},{(pet.Carried ? 1 : 0)}"))
                .Append(Invariant($",{pet.Level},{pet.LevelMinutes},{pet.Feeding},{pet.HatchMinutes}"))
                .Append(Invariant($",{pet.GrowthPoints},{pet.FightPoints},{pet.HealthyMinutes}"))
                .Append(Invariant($",{pet.Rage},{pet.Wit},{pet.Agile},"))
                .AppendJoin('.', pet.Skills).Append(',').AppendJoin('.', pet.Equip).Append(',')
                .Append(Uri.EscapeDataString(pet.Name));
        if (HasFragments)
            text.Append(";m").AppendJoin('.', _fragments.Select(pair => Invariant($"{pair.Key}.{pair.Value}")));
        return text.ToString();
    }

    /// <summary>Reads a saved book; whatever cannot be read is left out.</summary>
    public static PetBook Parse(string? text)
    {
        var book = new PetBook();
        var parts = (text ?? "").Split(';');
        if (parts.Length < 2 || parts[0] != Version) return book;
        if (SavedText.TryParse(parts[1], out uint next) && next != 0) book.NextId = next;
        foreach (var part in parts.AsSpan(2))
        {
            if (part.StartsWith('m')) book.ReadFragments(part[1..].Split('.'));
            else if (ReadPet(part.Split(',')) is { } pet && book.Get(pet.Id) is null)
            {
                // Goes past Add, which would give the pet a new id. Of two pets with the same id
                // the first one stays.
                book._pets.Add(pet);
                // Mends a saved next id that lags behind: a next id of 3 and a pet 7 lead to 8.
                if (pet.Id >= book.NextId) book.MoveNextId(pet.Id);
            }
        }

        return book;
    }

    void ReadFragments(string[] numbers)
    {
        // Reads pairs of species and count; a last number without a partner is dropped, and an
        // unreadable pair is skipped alone.
        for (var i = 0; i + 1 < numbers.Length; i += 2)
            if (SavedText.TryParse(numbers[i], out byte species)
                && SavedText.TryParse(numbers[i + 1], out int count))
                AddFragments(species, count);
    }

    static PetRecord? ReadPet(string[] fields)
    {
        if (fields.Length < Fields) return null;
        try
        {
            int Number(int field) => int.Parse(fields[field], CultureInfo.InvariantCulture);
            var pet = new PetRecord
            {
                Id = uint.Parse(fields[0], CultureInfo.InvariantCulture),
                Species = byte.Parse(fields[1], CultureInfo.InvariantCulture),
                Quality = byte.Parse(fields[2], CultureInfo.InvariantCulture),
                Stage = (PetStage)byte.Parse(fields[3], CultureInfo.InvariantCulture),
                Carried = fields[4] == "1",
                Level = Number(5),
                LevelMinutes = Number(6),
                Feeding = Number(7),
                HatchMinutes = Number(8),
                GrowthPoints = Number(9),
                FightPoints = Number(10),
                HealthyMinutes = Number(11),
                Rage = Number(12),
                Wit = Number(13),
                Agile = Number(14),
                Name = Uri.UnescapeDataString(fields[17]),
            };
            // Splitting an empty string still gives one empty piece, which would fail to parse and
            // lose a pet that has no skills.
            if (fields[15].Length > 0) pet.Skills.AddRange(Ids(fields[15]));
            foreach (var (slot, goods) in Ids(fields[16]).Take(PetRecord.EquipSlots).Index()) pet.Equip[slot] = goods;
            // The cast to PetStage accepts any byte, so stages past Adult are turned away here.
            return pet.Id != 0 && pet.Stage <= PetStage.Adult ? pet : null;
        }
        catch (Exception fault) when (fault is FormatException or OverflowException)
        {
            return null;
        }
    }

    /// <summary>
    /// Parses only as the result is walked, so a bad number throws inside the try of ReadPet, and
    /// equipment ids beyond the last slot are not parsed at all.
    /// </summary>
    static IEnumerable<ushort> Ids(string list) =>
        list.Split('.').Select(id => ushort.Parse(id, CultureInfo.InvariantCulture));
}
