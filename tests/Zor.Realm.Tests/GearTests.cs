/*
 * Compares three accounts of what gems do to an item: the tooltip's lines, the comparison with a
 * plain copy, and the numbers that Gained derives from wearing either. The realm's content and the
 * client's catalogs are loaded from the same sample files, so any difference comes from the
 * calculations. Only the sorted numbers are compared, not the names beside them.
 */
using Zor.Client;
using Zor.Content;
using Zor.Shared;

namespace Zor.Realm.Tests;

public class GearTests
{
    /// <summary>
    /// Every item of the sample world with gems drawn by lot: what its tooltip promises, what the comparison with a plain
    /// copy tells and what the character really gains are the same numbers.
    /// </summary>
    [Fact]
    public void GemsGiveExactlyWhatTheTooltipSays()
    {
        var folder = Directory.CreateTempSubdirectory("zor-gear").FullName;
        SampleConfig.WriteTo(Path.Combine(folder, "config"));
        var content = new RealmContent(new RealmOptions { ContentFolder = folder, DataFolder = folder });
        // The folder can go at once, because the content has been read when the constructor
        // returns.
        Directory.Delete(folder, recursive: true);
        ItemCatalog.Load(SampleConfig.Read("items.json"));
        WeaponCatalog.Load(SampleConfig.Read("weapons.json"), content.Roles);

        // A fixed seed draws the same gems in each run, so a failure can be repeated.
        var random = new Random(5);
        var items = content.Items.All.Select(item => (Kind: ItemKind.Armor, item.Id)).Concat(content.Weapons.All.Select(weapon => (Kind: ItemKind.Weapon, weapon.Id)));
        foreach (var (kind, id) in items)
            for (var i = 0; i < 40; i++)
            {
                // Next leaves out its upper bound, hence the + 1: with three holes, zero to three
                // gems are drawn, each of a kind from 0 to 3. Without gems all three lists must be
                // empty.
                var item = content.Make(kind, id, holes: [.. Enumerable.Range(0, random.Next(content.Enhance.Holes + 1)).Select(_ => (sbyte)random.Next(4))]);
                var detail = content.Describe(item, slot: 0, equipped: true, inspect: false);
                var gained = Gained(content, content.Make(kind, id), item);
                var what = $"{content.NameOf(kind, id)} with {string.Join(' ', item.Holes)}";

                var lines = new List<EnhanceText.Line>();
                EnhanceText.AppendLines(detail, lines, content.ArmorOf(item), content.WeaponOf(item));
                // A line such as "Name +12" splits into the name and 12. Two gems of the same kind
                // make two lines, which are added up because the character gains only one sum.
                var told = lines.Where(line => line.Gem > 0).Select(line => line.Text.Split(" +")).GroupBy(parts => parts[0], parts => int.Parse(parts[1]));
                Assert.True(gained.Order().SequenceEqual(told.Select(numbers => numbers.Sum()).Order()), what + ": tooltip");

                var slot = new SlotView(kind, id, 1, 1, 0);
                // The lines for the lowest value are left out, since Wear lists only the maximum
                // of the physical attack and has nothing to match them.
                var compared = ItemCompareText.Compare(slot, detail, slot, null).Where(delta => !delta.Label.EndsWith("thấp nhất"));
                Assert.True(gained.Order().SequenceEqual(compared.Select(delta => delta.Delta).Order()), what + ": comparison");
            }
    }

    /// <summary>By how much each number of a character grows when a plain item gives way to one with gems.</summary>
    static List<int> Gained(RealmContent content, ItemStack plain, ItemStack gems)
    {
        var (before, after) = (Wear(plain), Wear(gems));
        // Both arrays have the same order, so the pairs belong together. Numbers that didn't
        // change are dropped, as a tooltip has no line for them.
        return [.. after.Zip(before, (a, b) => a - b).Where(gain => gain != 0)];

        int[] Wear(ItemStack item)
        {
            var gear = GearStats.Of([item], content);
            var (role, formula) = (content.Roles.AllRoles[0], content.Stats.Formula);
            // The attributes and the level are arbitrary but the same for both items, so they
            // cancel out and only the gems make a difference.
            var stats = CombatMath.Derive(new(31, 17, 23, 5, 7, 3), 20, content.Stats.Resolve(role.Role, role.BaseClass), content.WeaponOf(item), gear, formula);
            var (bonus, resist) = (gear.Bonus, stats.Resistances);
            return
            [
                stats.MaxPhysicalAttack, stats.MagicAttack, stats.Defense, stats.MaxHp, stats.MaxMp,
                stats.CriticalLevel, stats.MagicCriticalLevel, stats.HitLevel, stats.DuckLevel,
                bonus.Strength, bonus.Agility, bonus.Stamina, bonus.Intellect, bonus.Spirit, bonus.Lucky,
                resist.Sanctity, resist.Umbra, resist.Water, resist.Fire, resist.Soil,
            ];
        }
    }
}
