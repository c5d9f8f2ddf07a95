namespace Zor.Client;

/// <summary>
/// The window of the pets: the player's book of pets and eggs, all species of the game, and the page of the one selected. It sends
/// nothing.
/// </summary>
public sealed partial class PetPanel : IPanel
{
    /// <param name="PetId">0 when the request isn't about a pet.</param>
    /// <param name="Arg">An ability, an equipment slot or a species.</param>
    public readonly record struct Asked(PetAction Action, uint PetId, byte Arg = 0, PetFood Food = PetFood.Normal, string Name = "");

    /// <summary>What the player has for pets. The lists are new ones whenever something in them changed.</summary>
    readonly record struct Holding(List<PetRecord> Pets, Dictionary<byte, int> Fragments, PetSupplies Supplies, int OwnerLevel);

    const int WindowId = 9141, EggIcon = 165;
    const float Width = 650, Height = 470, Pad = 10, Top = 26, ListWidth = 200, PageHeight = 434, Line = 20;

    /// <summary>By the quality of a pet.</summary>
    static readonly Color[] Colors =
        [QualityColors.Common, QualityColors.Fine, QualityColors.Rare, QualityColors.Epic, QualityColors.Golden, QualityColors.Legendary];

    readonly UiWindow _window = new(WindowId, Width, Height);
    readonly Action<int> _body;
    readonly PetPictures _pictures = new();
    Holding _held = new([], [], default, 0);
    Request<Asked> _request;

    /// <summary>The species whose page is shown; 0 for none.</summary>
    byte _selectedSpecies;
    GuiStyle? _caption, _text, _small, _cellText, _cellMark, _cellName, _barText;

    public PetPanel() => _body = _ => DrawBody();

    public static Color QualityColor(int quality) => Colors[Math.Clamp(quality, 0, Colors.Length - 1)];

    public string Name => "pet";
    public UiWindow Window => _window;
    public bool Visible => _window.Visible;

    /// <summary>The pet that is looked at; 0 for none.</summary>
    public uint SelectedId { get; private set; }

    static PetCatalog? Catalog => PetCatalog.IsLoaded ? PetCatalog.Current : null;

    PetRecord? Selected
    {
        get
        {
            foreach (var pet in _held.Pets)
                if (pet.Id == SelectedId) return pet;
            return null;
        }
    }

    public void Toggle() => (_window.Visible, _renaming) = (!Visible, false);

    public void Close() => (_window.Visible, _renaming) = (false, false);

    /// <inheritdoc/>
    public bool KeyEscape()
    {
        var renames = _renaming;
        _renaming = false;
        return renames;
    }

    /// <summary>Opens the page of a species.</summary>
    public void ShowSpecies(byte species)
    {
        _window.Visible = true;
        SelectSpecies(species);
    }

    public bool ContainsMouse(Vector2 mouse) => _window.ContainsMouse(mouse);

    public bool TakeRequest(out Asked asked) => _request.Take(out asked);

    /// <summary>Called every frame.</summary>
    public void Bind(List<PetRecord> pets, Dictionary<byte, int> fragments, PetSupplies supplies, int ownerLevel)
    {
        _held = new Holding(pets, fragments, supplies, ownerLevel);
        if (_selectedSpecies != 0 || Selected != null) return;
        SelectedId = (pets.Find(pet => pet is { Carried: true, IsEgg: false }) ?? pets.FirstOrDefault())?.Id ?? 0;
    }

    public void Draw()
    {
        if (!Visible) return;
        EnsureStyles();
        if (_window.DrawCentred(Loc.T("Dị Thú"), _body)) Close();
    }

    void Select(uint pet)
    {
        if (pet != SelectedId) (_renaming, _skillScroll) = (false, default);
        (SelectedId, _selectedSpecies) = (pet, 0);
    }

    void SelectSpecies(byte species) => (SelectedId, _selectedSpecies, _renaming, _skillScroll) = (0, species, false, default);

    void Ask(PetAction action, uint petId, byte arg = 0) => _request.Ask(new Asked(action, petId, arg));

    void DrawBody()
    {
        var page = new Rect(Pad + ListWidth + 10, Top, Width - ListWidth - 30, PageHeight);
        DrawBook(new Rect(Pad, Top, ListWidth, PageHeight));
        if (Catalog is not { } catalog) Gui.Label(page, Loc.T("Chưa nạp được bảng dị thú."), PanelText.Hint);
        else if (Selected is { } pet) DrawPet(pet, catalog, page);
        else if (catalog.TryGetSpecies(_selectedSpecies, out var species)) DrawSpecies(species, catalog, page);
        else Gui.Label(page, Loc.T("Chọn một dị thú bên trái để xem.\nDị thú có từ Hỗn Độn Hư Không: tìm ra nguyên con, hoặc gom đủ mảnh rồi Dung Hợp."), PanelText.Hint);
        UiWindow.DragBar();
    }

    void EnsureStyles()
    {
        if (_caption != null) return;
        _caption = PanelText.Make(16, Color.White);
        _text = PanelText.Make(13, UiInk.Text, TextAnchor.MiddleLeft);
        _small = PanelText.Make(11, UiInk.Dim, wrap: true);
        _cellText = PanelText.Make(10, UiInk.Text, TextAnchor.MiddleCenter);
        _cellMark = PanelText.Make(10, UiInk.Good);
        _cellName = PanelText.Make(10, Color.White, TextAnchor.MiddleCenter);
        _barText = PanelText.Make(10, Color.White, TextAnchor.MiddleCenter);
    }
}
