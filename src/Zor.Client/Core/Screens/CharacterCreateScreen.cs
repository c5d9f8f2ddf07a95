namespace Zor.Client;

/// <summary>
/// A new character: name, faction, sex and class beside a picture of what it will become. The choices are random until the
/// player makes them.
/// </summary>
public sealed partial class CharacterCreateScreen
{
    const float Width = 640, Row = 30, RowStep = 42, Pad = 14, Preview = 200, DescriptionHeight = 112, Height = 430, FailureRow = 40;
    const float LabelWidth = 84, ValueX = 90, ArrowWidth = 30, FootMargin = 30, PreviewScale = 2.7f;

    /// <summary>How far the scroll and its rods reach beyond the form.</summary>
    const float ScrollSide = 12, ScrollTop = 12, ScrollBottom = 22, ScrollRods = 54;

    static readonly Sex[] Sexes = [Sex.Male, Sex.Female];

    readonly FieldFocus _focus = new("CharacterName");
    readonly CharacterPortrait _portrait = new(remember: true);
    string _name = "";
    int _faction, _sex, _class;
    bool _nameFocused, _randomised, _prebaked, _lightWorld;
    string _failure = "";
    Request _submit, _reload, _cancel;

    /// <summary>Where the lists come from; a reload brings new ones, perhaps in another language.</summary>
    IdCatalog? _catalog;
    IReadOnlyList<IdEntry<FactionId>> _factions = [];
    List<IdEntry<BaseClassId>> _classes = [];

    public bool Busy { get; set; }
    public string CharacterName => _name.Trim();
    public Sex Sex => Sexes[_sex];
    public string SexKey => SexNames.Key(Sex);
    public string FactionKey => _faction < _factions.Count ? _factions[_faction].Key : "";
    public string BaseClassKey => _class < _classes.Count ? _classes[_class].Key : "";

    bool HasTables => _factions.Count > 0 && _classes.Count > 0;

    public bool TakeSubmit() => _submit.Take();
    public bool TakeReload() => _reload.Take();
    public bool TakeCancel() => _cancel.Take();

    public void Reset()
    {
        _focus.Reset();
        _name = "";
        (Busy, _focusRow, _nameFocused, _randomised) = (false, Field.Name, false, false);
        if (!SheetSource.LightArt) return;
        // A single large figure is no burden for weak machines, and all that one sees of the world so far.
        _lightWorld = true;
        UseLightArt(false);
    }

    /// <summary>Frees the pictures.</summary>
    public void Release()
    {
        if (_lightWorld) UseLightArt(true);
        _lightWorld = false;
        _portrait.Release();
        _prebaked = false;
    }

    static void UseLightArt(bool on)
    {
        SheetSource.LightArt = on;
        SheetSource.Clear();
    }

    /// <param name="failure">Why the last try failed; empty for none.</param>
    public void Draw(string failure)
    {
        EnsureStyles();
        ReadCatalog();
        _failure = failure;
        var height = Height + (failure.Length > 0 ? FailureRow : 0);
        var safe = UiScale.SafeArea;
        // As large as the screen allows under fingers, like the windows.
        var most = TouchInput.Wanted ? Math.Clamp(safe.Width / (Width + 2 * ScrollRods), 1, 1.5f) : 1;
        var scale = Math.Min(most, (safe.Height - 8) / (height + ScrollRods));
        Gui.Matrix = Matrix3x2.CreateScale(UiScale.Factor * scale);
        safe = new Rect(safe.Position / scale, safe.Size / scale);
        var width = Math.Min(safe.Width - 20, Width);
        _panel = new Rect(safe.Center.X - width / 2, safe.Y + Math.Max(0, (safe.Height - height - ScrollBottom + ScrollTop) / 2), width, height);
        // While the tables are fetched again, the player may still go back.
        var creating = Busy && HasTables;
        GuiShield.Draw(creating, this, static screen => screen.DrawPanel());
        if (creating) Gui.Ask(this, static _ => DrawCover());
    }

    static void DrawCover()
    {
        UiScale.Apply();
        LoadingSpinner.DrawOverlay(new Rect(0, 0, UiScale.Width, UiScale.Height), Loc.T("Đang tạo nhân vật..."), true);
    }

    void ReadCatalog()
    {
        if (!IdCatalog.IsLoaded || _catalog == IdCatalog.Current) return;
        _catalog = IdCatalog.Current;
        _factions = _catalog.Factions.All;
        _classes = [.. _catalog.BaseClasses.All.Where(entry => !entry.Hidden)];
        (_faction, _class) = (Math.Min(_faction, Math.Max(0, _factions.Count - 1)), Math.Min(_class, Math.Max(0, _classes.Count - 1)));
        _described = default;
    }

    void Randomise()
    {
        _randomised = true;
        (_faction, _sex, _class) = (Random.Shared.Next(_factions.Count), Random.Shared.Next(Sexes.Length), Random.Shared.Next(_classes.Count));
    }

    /// <summary>Makes one more picture that the next press could ask for, the likeliest first.</summary>
    void PrebakeNext()
    {
        if (_prebaked || _portrait.Baking) return;
        foreach (var (faction, sex, baseClass) in PrebakeOrder())
        {
            if (LookOf(faction, sex, baseClass) is not { } look || _portrait.IsBaked(look)) continue;
            _portrait.Prebake(look);
            return;
        }

        _prebaked = true;
    }

    IEnumerable<(int Faction, int Sex, int Class)> PrebakeOrder()
    {
        var (factions, classes) = (_factions.Count, _classes.Count);
        yield return (_faction, 1 - _sex, _class);
        yield return ((_faction + 1) % factions, _sex, _class);
        yield return ((_faction + factions - 1) % factions, _sex, _class);
        yield return (_faction, _sex, (_class + 1) % classes);
        yield return (_faction, _sex, (_class + classes - 1) % classes);
        for (var faction = 0; faction < factions; faction++)
            for (var sex = 0; sex < Sexes.Length; sex++)
                for (var baseClass = 0; baseClass < classes; baseClass++) yield return (faction, sex, baseClass);
    }

    AvatarLook? LookOf(int faction, int sex, int baseClass) =>
        AvatarPreview.Look(_factions[faction].Key, _classes[baseClass].Key, SexNames.Key(Sexes[sex]));
}
