/*
 * Turns the "pet" object of a goods entry into one GoodsPetUse whose Kind tells which of its other
 * properties mean something. Read looks for each kind in turn, leaves eggs and equipment to
 * ReadEgg and ReadEquip, and throws unless exactly one kind was found. OfExp is the other way in
 * and needs no JSON. The setters are private, so a use does not change once it is built, and
 * PetLogic and PetGoodsLook read it from the goods later.
 */
namespace Zor.Shared;

/// <summary>
/// The values start at 1, so a Kind that was left unset matches none of them. Read does not yield
/// Exp; that kind comes from OfExp alone.
/// </summary>
public enum PetGoodsKind : byte
{
    Egg = 1,
    Food = 2,
    Revive = 3,
    Book = 4,
    Reset = 5,
    Equip = 6,
    Fragment = 7,
    Exp = 8,
}

public enum PetFood : byte
{
    Normal = 1,
    Growth = 2,
    Essence = 3,
}

public enum PetEquipSlot : byte
{
    Head = 0,
    Body = 1,
    Claw = 2,
    Tail = 3,
}

/// <summary>What a goods does to a pet.</summary>
public sealed class GoodsPetUse
{
    /// <summary>The pet quality that shows in gold; goods themselves have no such quality.</summary>
    public const string GoldLook = "HoangKim";

    public PetGoodsKind Kind { get; private init; }

    /// <summary>An egg's pet quality key.</summary>
    public string EggQuality { get; private init; } = "";

    /// <summary>0 for an egg that hatches any species.</summary>
    public byte EggSpecies { get; private init; }

    public PetFood Food { get; private init; }
    /// <summary>
    /// Head is 0, the same as an unset slot, so this means something only when Kind is Equip.
    /// </summary>
    public PetEquipSlot Slot { get; private init; }
    /// <summary>
    /// From 1 to 255 for a fragment, and 0 for the other kinds.
    /// </summary>
    public byte FragmentSpecies { get; private init; }

    /// <summary>The pet level that a piece of equipment needs.</summary>
    public int Level { get; private init; }

    /// <summary>
    /// PetLogic sums this over the worn pieces and multiplies the pet's attack by 1 + sum / 100, so
    /// pieces of 20 and 30 give 1.5 times.
    /// </summary>
    public double ClawPercent { get; private init; }
    /// <summary>
    /// Goes to the pet's owner through PetLogic.OwnerBonus, not to the pet itself.
    /// </summary>
    public Attributes Attributes { get; private init; }

    /// <summary><see cref="GoldLook"/> or empty.</summary>
    public string Look { get; private init; } = "";

    public int ExpMinutes { get; private init; }

    public static GoodsPetUse OfExp(int minutes) => new() { Kind = PetGoodsKind.Exp, ExpMinutes = minutes };

    /// <summary>Reads the "pet" object of the goods with this key: exactly one of the seven things it can be.</summary>
    public static GoodsPetUse Read(string fileName, JsonValue pet, string key)
    {
        if (pet.Kind != JsonKind.Object)
            throw new ConfigException(fileName, $"\"pet\" của \"{key}\" phải là một object", pet.Line);
        var row = new Row(fileName, pet, "goods", key);
        GoodsPetUse? use = null;
        // Counted apart from use, which keeps only the last kind found: without the count, an
        // object with both "egg" and "food" would pass as food.
        var kinds = 0;
        if (row.Has("egg")) Take(ReadEgg(row));
        if (row.Has("food")) Take(new() { Kind = PetGoodsKind.Food, Food = ReadName<PetFood>(row, "food", "thức ăn") });
        if (row.Has("fragment"))
            Take(new() { Kind = PetGoodsKind.Fragment, FragmentSpecies = (byte)row.Int("fragment", 1, byte.MaxValue) });
        // The three flags count only when they are true, while the other kinds count as soon as
        // their member is present.
        if (row.OptionalFlag("revive")) Take(new() { Kind = PetGoodsKind.Revive });
        if (row.OptionalFlag("book")) Take(new() { Kind = PetGoodsKind.Book });
        if (row.OptionalFlag("reset")) Take(new() { Kind = PetGoodsKind.Reset });
        if (row.Has("equip")) Take(ReadEquip(row));
        // An empty object leaves use null and two kinds make the count 2; both end in the same
        // fault.
        return use is not null && kinds == 1
            ? use
            : throw row.Fault(
                $"\"pet\" của \"{key}\" phải có đúng một trong egg / fragment / food / revive / book / reset / equip");

        void Take(GoodsPetUse found)
        {
            use = found;
            kinds++;
        }
    }

    static GoodsPetUse ReadEgg(Row row)
    {
        var quality = row.Required("egg").AsString;
        // Only an empty key is refused here; whether such a quality exists is not looked up.
        if (quality.Length == 0) throw row.Fault($"trứng \"{row.Owner}\" thiếu phẩm", "egg");
        return new()
        {
            Kind = PetGoodsKind.Egg,
            EggQuality = quality,
            EggSpecies = (byte)row.OptionalInt("species", 1, byte.MaxValue),
        };
    }

    static GoodsPetUse ReadEquip(Row row)
    {
        var slot = ReadName<PetEquipSlot>(row, "equip", "đồ pet");
        var level = row.Int("level", 1, 200);
        var claw = row.OptionalNumber("clawPercent", 0, 1000);
        var attributes = row.Element.Member("attributes") is { } table ? ReadAttributes(row, table) : Attributes.Zero;
        // A piece has to add something: "Strength": 0 without a claw bonus is refused, while a
        // claw bonus of 5 with no attributes passes.
        if (claw == 0 && attributes == Attributes.Zero) throw row.Fault($"đồ pet \"{row.Owner}\" không cộng gì");
        var look = row.Element.Member("look")?.AsString ?? "";
        // A missing look has become an empty string and is fine, but one written out as empty is
        // refused, since it is not GoldLook.
        if (row.Has("look") && look != GoldLook)
            throw row.Fault($"\"look\" của đồ pet \"{row.Owner}\" chỉ nhận {GoldLook}", "look");
        return new()
        {
            Kind = PetGoodsKind.Equip,
            Slot = slot,
            Level = level,
            ClawPercent = claw,
            Attributes = attributes,
            Look = look,
        };
    }

    /// <summary>
    /// Adds up one single-attribute value per member, so Strength 5 and Luck 2 give (5, 0, 0, 0, 0,
    /// 2). Names must match in case too, and an unknown one throws.
    /// </summary>
    static Attributes ReadAttributes(Row row, JsonValue table)
    {
        var sum = Attributes.Zero;
        foreach (var (name, value) in table.Members)
        {
            var points = Num.Saturate(value.AsInteger);
            sum += name switch
            {
                "Strength" => new(points, 0, 0, 0, 0, 0),
                "Agility" => new(0, points, 0, 0, 0, 0),
                "Stamina" => new(0, 0, points, 0, 0, 0),
                "Intelligence" => new(0, 0, 0, points, 0, 0),
                "Spirit" => new(0, 0, 0, 0, points, 0),
                "Luck" => new(0, 0, 0, 0, 0, points),
                _ => throw row.Fault($"đồ pet \"{row.Owner}\" có thuộc tính lạ \"{name}\"", value),
            };
        }

        return sum;
    }

    /// <summary>A member that holds the exact name of an enumeration's value.</summary>
    static T ReadName<T>(Row row, string field, string what) where T : struct, Enum
    {
        return EnumNames.TryParse(row.Required(field).AsString, out T value)
            ? value
            : throw row.Fault($"{what} \"{row.Owner}\" phải là {EnumNames.Join<T>()}", field);
    }
}
