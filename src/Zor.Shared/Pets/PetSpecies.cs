/*
 * Describes a pet species as the config gives it: its name, sprites, portrait and what its pets
 * start from. Read builds the whole object in one go and needs PetRules that have already been
 * read, because ReadQuality looks the species' quality up among them. Nothing can be changed
 * afterwards.
 */
namespace Zor.Shared;

public sealed class PetSpecies
{
    /// <summary>
    /// From 1 to 255; Read refuses 0.
    /// </summary>
    public byte Id { get; private init; }
    public string Name { get; private init; } = "";
    public ushort ChildSprite { get; private init; }
    public ushort AdultSprite { get; private init; }
    public int Portrait { get; private init; }

    /// <summary>Whether it can come out of an egg of no fixed species.</summary>
    public bool RandomEgg { get; private init; }

    /// <summary>How large its sprites are shown.</summary>
    public double Scale { get; private init; }

    /// <summary>A pet quality key, or empty.</summary>
    public string Quality { get; private init; } = "";

    /// <summary>The species whose skills it learns, as a rule itself.</summary>
    public byte SkillsFrom { get; private init; }

    internal static PetSpecies Read(string file, JsonValue element, PetRules rules)
    {
        ConfigReader.RequireObjectElement(file, element, "species");
        var row = new Row(file, element, "species", "");
        // Read ahead of the rest because the quality fault quotes it and SkillsFrom falls back on
        // it. A species 7 without "skillsFrom" learns the skills of species 7. The range makes the
        // cast to byte lossless.
        var id = (byte)row.Int("id", 1, byte.MaxValue);
        return new()
        {
            Id = id,
            Name = row.Text("name"),
            ChildSprite = (ushort)row.Int("childSprite", 1, ushort.MaxValue),
            AdultSprite = (ushort)row.Int("adultSprite", 1, ushort.MaxValue),
            Portrait = row.Int("portrait", 0, 100000),
            RandomEgg = element.Member("randomEgg")?.AsBool ?? true,
            Scale = row.OptionalNumber("scale", 0.1, 5, absent: 1),
            Quality = ReadQuality(row, id, rules),
            SkillsFrom = (byte)row.OptionalInt("skillsFrom", 1, byte.MaxValue, absent: id),
        };
    }

    /// <summary>
    /// Returns the key unchanged if it is empty or matches a quality in the rules exactly, and
    /// throws otherwise, so a quality that is set can be looked up later.
    /// </summary>
    static string ReadQuality(Row row, byte id, PetRules rules)
    {
        // A species without the key gets the empty string, which passes without a lookup.
        var quality = row.Element.Member("quality")?.AsString ?? "";
        return quality.Length == 0 || rules.Qualities.Any(rule => rule.Quality == quality)
            ? quality
            : throw row.Fault($"loài {id} có phẩm lạ \"{quality}\"");
    }
}
