/*
 * Sets up what the tests of service windows share: the sample catalogs, a panel stack and a script
 * that plays frames and clicks. A test registers its panels with Show and then acts through
 * Script, whose frame ticks the stack before drawing it. The slot helpers look ids up in the
 * loaded catalogs, so they work only after the constructor.
 */
using Zor.Content;
using Zor.Engine;
using Zor.Engine.Tests;
using Zor.Shared;

namespace Zor.Client.Tests;

/// <summary>The window of a service among the sample world's items, played by clicks.</summary>
public abstract class ServiceTest : DataFolderTest
{
    readonly PanelStack _stack = new();
    GuiScript? _script;

    protected ServiceTest()
    {
        ItemCatalog.Load(SampleConfig.Read("items.json"));
        // The roles are loaded inside the argument, because the weapons need the id catalog.
        WeaponCatalog.Load(SampleConfig.Read("weapons.json"), IdCatalog.Load(SampleConfig.Read("roles.json")));
        GoodsCatalog.Load(SampleConfig.Read("goods.json"));
    }

    internal GuiScript Script => _script ??= new GuiScript(() =>
    {
        TouchScroll.ReleaseStuckBar();
        _stack.Tick();
        _stack.DrawAll();
        // Drawn after the panels, so that the tooltip lies on top of them.
        ItemInfoPopup.DrawLayer();
        Clock.Frame++;
    });

    protected void Show(IPanel panel) => _stack.Register(panel);

    protected static ushort GoodsId(string key) => GoodsCatalog.Current.TryGet(key, out var goods) ? goods.Id : throw new KeyNotFoundException(key);

    protected static SlotView Goods(string key, int count) => new(ItemKind.Goods, GoodsId(key), count, 0, 0);

    /// <summary>
    /// Single throws when the key is missing or occurs twice, so a mistake in the sample data shows
    /// at once.
    /// </summary>
    protected static SlotView Weapon(string key) => new(ItemKind.Weapon, WeaponCatalog.Current.All.Single(weapon => weapon.Key == key).Id, 1, 50, 0);

    /// <summary>One of the buttons at the foot of the pinned tooltip.</summary>
    protected void ClickOffer(int button, int buttons)
    {
        // A frame is drawn first so that the rectangle belongs to the tooltip as it stands after
        // the last click.
        Script.Frame();
        var tooltip = ItemInfoPopup.LayerRect;
        Assert.True(tooltip.Width > 0, "no tooltip is open");
        // Aims at the middle of a button when all are equally wide: button 1 of 3 in a width of
        // 300 lies at 300 * 1.5 / 3 = 150.
        Script.Click(tooltip.X + tooltip.Width * (button + 0.5f) / buttons, tooltip.Bottom - 22);
    }
}
