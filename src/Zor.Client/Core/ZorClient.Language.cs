namespace Zor.Client;

public sealed partial class ZorClient
{
    bool _languageChanged, _languageReloading;

    /// <summary>The language was switched after the data were loaded.</summary>
    bool LanguageReloadDue => _languageChanged && ConfigLoader.Source == ConfigSource.Cache;

    /// <summary>The names and descriptions of the data are translated as their files are read.</summary>
    IEnumerator ReloadForLanguage()
    {
        (_languageReloading, _reloadCatalogs) = (true, true);
        try
        {
            yield return LoadCatalogs();
        }
        finally
        {
            _languageReloading = false;
        }
    }
}
