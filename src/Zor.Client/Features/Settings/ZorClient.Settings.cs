/*
 * Keeps three player choices, graphics saving, weather and automatic party joining, in Preferences
 * and passes them to the settings panel. TickSettings takes a change from the panel, stores it,
 * and then writes the stored value back, so the panel shows what is in force. Graphics saving is
 * also held in a field and applied to the camera and the art; the other two are read from
 * Preferences at each use.
 */
namespace Zor.Client;

public sealed partial class ZorClient
{
    partial class CharacterScope
    {
        public SettingsPanel Settings => field ??= new SettingsPanel(LootFilter);
    }

    const string GraphicsKey = "zor.gfx.saving", WeatherKey = "zor.gfx.weather", AutoPartyKey = "zor.social.autoparty";
    const float SavingWorldScale = 0.5f;

    bool? _graphicsSaving;

    /// <summary>Plain art and fewer frames, for weak machines. Read once: another game that shares the preferences may choose otherwise.</summary>
    bool GraphicsSaving => _graphicsSaving ??= Preferences.GetInt(GraphicsKey, SoftwareRenderer ? 1 : 0) == 1;

    static bool WeatherOn => Preferences.GetInt(WeatherKey, 1) == 1;

    /// <summary>Invitations to a party are accepted at once.</summary>
    static bool AutoPartyOn => Preferences.GetInt(AutoPartyKey) == 1;

    void SetGraphicsSaving(bool on)
    {
        // GraphicsSaving doesn't read the preference again once this field has a value, so storing
        // the preference alone would change nothing before a restart.
        _graphicsSaving = on;
        Preferences.SetInt(GraphicsKey, on ? 1 : 0);
        WorldCamera.SetScale(on ? SavingWorldScale : 1);
        _pacedRate = Unpaced;
        SheetSource.LightArt = on;
        SheetSource.Clear();
    }

    void TickSettings()
    {
        var settings = _character.Settings;
        if (settings.TakeGraphicsChange(out var saving)) SetGraphicsSaving(saving);
        settings.Saving = GraphicsSaving;
        if (settings.TakeWeatherChange(out var weather)) Preferences.SetInt(WeatherKey, weather ? 1 : 0);
        settings.Weather = WeatherOn;
        if (settings.TakeAutoPartyChange(out var autoParty)) Preferences.SetInt(AutoPartyKey, autoParty ? 1 : 0);
        settings.AutoParty = AutoPartyOn;
    }
}
