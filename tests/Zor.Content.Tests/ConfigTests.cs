using Zor.Shared;

namespace Zor.Content.Tests;

public class ConfigTests
{
    [Fact]
    public void The_sample_world_passes_every_reader_and_cross_check() =>
        ConfigCheck.Check(SampleConfig.Read, TextWriter.Null);

    [Fact]
    public void Whatever_a_player_wears_has_its_equal_in_the_hidden_classes()
    {
        var ids = IdCatalog.Build(SampleConfig.Read("roles.json"));
        var items = ItemCatalog.Parse(SampleConfig.Read("items.json"));
        var weapons = WeaponCatalog.Parse(SampleConfig.Read("weapons.json"), ids);
        var exchange = new GearExchange(ids, items, weapons, SetCatalog.Parse(SampleConfig.Read("sets.json"), items));
        var levelCap = StatCatalog.Parse(SampleConfig.Read("stats.json"), ids).Formula.LevelCap;
        var home = ids.BaseClasses.All[0].Id;
        foreach (var role in ids.AllRoles.Where(role => ids.BaseClasses.TryById(role.BaseClass, out var baseClass) && baseClass.Hidden))
        {
            Assert.All(weapons.All.Where(weapon => weapon.NeedLevel <= levelCap), weapon => Assert.NotNull(exchange.Match(weapon, role)));
            Assert.All(items.All, item => Assert.NotNull(exchange.Match(item, home, role.BaseClass)));
        }
    }
}
