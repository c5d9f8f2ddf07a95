/*
 * Shows the settings window, opens the loot filter panel it was given, and reports changes of
 * three switches to an owner that polls the Take methods.
 */
namespace Zor.Client;

/// <summary>The settings window.</summary>
public sealed class SettingsPanel(LootFilterPanel lootFilter) : IPanel
{
    Request<bool> _graphics, _weather, _autoParty;

    public string Name => "settings";
    public bool Visible { get; private set; }
    public bool GraphicsSaving { get; set; }
    public bool WeatherOn { get; set; }
    public bool AutoParty { get; set; }

    public void Open() => Visible = true;

    public void OpenLootFilter() => lootFilter.Open();

    /// <summary>
    /// Test the result first: `on` can be false for a real change too.
    /// </summary>
    public bool TakeGraphicsChange(out bool on) => _graphics.Take(out on);
    public bool TakeWeatherChange(out bool on) => _weather.Take(out on);
    public bool TakeAutoPartyChange(out bool on) => _autoParty.Take(out on);

    public void Close() => Visible = false;
    public bool ContainsMouse(Vector2 mouse) => false;

    public void BringToFront()
    {
    }

    public void Draw()
    {
    }
}
