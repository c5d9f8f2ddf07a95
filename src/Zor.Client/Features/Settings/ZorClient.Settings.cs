namespace Zor.Client;

public sealed partial class ZorClient
{
    partial class CharacterScope
    {
        public SettingsPanel Settings => field ??= new SettingsPanel(LootFilter);
    }

    const string GraphicsKey = "zor.gfx.saving", AutoPartyKey = "zor.social.autoparty";
    const float SavingWorldScale = 0.5f;
    const string WeatherKey = "zor.gfx.weather";

    // 0 or 1; negative until they are first asked for.
    int _graphicsSaving = -1, _autoParty = -1;

    // 0 or 1; negative until first asked for.
    int _weatherOn = -1;

    /// <summary>Plain art and fewer frames, for weak machines.</summary>
    bool GraphicsSaving
    {
        get
        {
            if (_graphicsSaving < 0) _graphicsSaving = Preferences.GetInt(GraphicsKey, -1);
            if (_graphicsSaving < 0) _graphicsSaving = SoftwareRenderer ? 1 : 0;
            return _graphicsSaving == 1;
        }
    }

    /// <summary>Invitations to a party are accepted at once.</summary>
    bool AutoPartyOn
    {
        get
        {
            if (_autoParty < 0) _autoParty = Preferences.GetInt(AutoPartyKey) == 1 ? 1 : 0;
            return _autoParty == 1;
        }
    }

    void SetGraphicsSaving(bool on)
    {
        Preferences.SetInt(GraphicsKey, _graphicsSaving = on ? 1 : 0);
        WorldCamera.SetScale(on ? SavingWorldScale : 1);
        _pacedRate = Unpaced;
        SheetSource.LightArt = on;
        SheetSource.Clear();
    }

    void SetAutoParty(bool on) => Preferences.SetInt(AutoPartyKey, _autoParty = on ? 1 : 0);

    void TickSettings()
    {
        var settings = _character.Settings;
        if (settings.TakeGraphicsChange(out var saving)) SetGraphicsSaving(saving);
        settings.Saving = GraphicsSaving;
        if (settings.TakeWeatherChange(out var weather)) SetWeatherOn(weather);
        settings.Weather = WeatherOn;
        if (settings.TakeAutoPartyChange(out var autoParty)) SetAutoParty(autoParty);
        settings.AutoParty = AutoPartyOn;
    }

    bool WeatherOn
    {
        get
        {
            if (_weatherOn < 0) _weatherOn = Preferences.GetInt(WeatherKey, 1) == 1 ? 1 : 0;
            return _weatherOn == 1;
        }
    }

    void SetWeatherOn(bool on) => Preferences.SetInt(WeatherKey, _weatherOn = on ? 1 : 0);
}
