/*
 * Draws the left column of the pet window, a grid of the player's pets above a grid of all
 * species, and the page of a selected species. Drawing and input are one pass: a click on a cell
 * changes the selection that DrawBody reads, and a fuse button leaves a request through Ask.
 * Numbers come from _held and Catalog, strings from the prepared texts, which are matched to pets
 * and species by index. The egg and fragment helpers serve the page of a pet as well.
 */
namespace Zor.Client;

/// <summary>The left column: the player's pets, and under them every species of the game.</summary>
public sealed partial class PetPanel
{
    const int PerRow = 3;
    /// <summary>
    /// The pitches include what stands under a cell. An owned pet needs 58 for the cell and 14 for
    /// its label, which leaves 6 of 78; a species has its bar end 32 below the cell, at 90 of 98.
    /// Three columns take 2 * 64 + 58 = 186 of the list's 200.
    /// </summary>
    const float GridCell = 58, ColumnPitch = 64, OwnedPitch = 78, SpeciesPitch = 98, GalleryHeader = 24;

    static readonly Color SelectedFrame = new(1, 0.85f, 0.35f, 0.9f), BarBack = new(0, 0, 0, 0.35f), BarFill = new(0.95f, 0.72f, 0.2f, 0.85f);

    Vector2 _listScroll;

    /// <summary>
    /// Eggs take up room too, as they are in the same list. Without a catalog the size is 0, so the
    /// book counts as full and fusing stays disabled.
    /// </summary>
    bool BookFull => _held.Pets.Count >= (Catalog?.Rules.RosterSize ?? 0);

    /// <summary>
    /// Eggs are passed over, so a species stays dimmed in the gallery until the player has a
    /// hatched pet of it.
    /// </summary>
    bool Owns(byte species)
    {
        foreach (var pet in _held.Pets)
            if (!pet.IsEgg && pet.Species == species) return true;
        return false;
    }

    void DrawBook(Rect box)
    {
        var texts = _book.For((_held, Catalog));
        Gui.Label(box with { Height = Line }, texts.Title, _text);
        var species = Catalog?.Species ?? [];
        var bookHeight = Rows(_held.Pets.Count) * OwnedPitch;
        // Four pets and ten species give 2 * 78 + 4 * 98 + 24 = 572, more than the 410 of the
        // view, so the list scrolls. Without species the header takes no room.
        var height = bookHeight + (species.Count > 0 ? Rows(species.Count) * SpeciesPitch + GalleryHeader : 0);
        var view = Rect.FromEdges(box.X, box.Y + 24, box.Right, box.Bottom);
        var scrolls = height > view.Height;
        if (scrolls) _listScroll = TouchScroll.Begin(view, _listScroll, new Rect(view.X, view.Y, view.Width - 10, height));
        for (var i = 0; i < _held.Pets.Count; i++) DrawOwned(_held.Pets[i], texts.Pets[i], Place(view, i, OwnedPitch));
        if (species.Count > 0)
        {
            var gallery = view.Moved(0, bookHeight);
            Gui.Label(gallery with { Height = Line }, Loc.T("Tất cả dị thú"), _small);
            gallery.Y += GalleryHeader;
            for (var i = 0; i < species.Count; i++) DrawKind(species[i], texts.Fragments[i], Place(gallery, i, SpeciesPitch));
        }

        // Begin and End hang on the same flag, so that each Begin gets its End.
        if (scrolls) TouchScroll.End(claim: true);

        // Rounds up to whole rows: 0 gives 0, 3 gives 1 and 4 gives 2.
        static int Rows(int count) => (count + PerRow - 1) / PerRow;
        // Fills row by row: index 4 lands in column 1 of row 1, which is 64 to the right and one
        // pitch down.
        static Rect Place(Rect view, int index, float pitch) =>
            new(view.X + index % PerRow * ColumnPitch, view.Y + index / PerRow * pitch, GridCell, GridCell);
    }

    void DrawOwned(PetRecord pet, string label, Rect cell)
    {
        var selected = _selectedSpecies == 0 && pet.Id == SelectedId;
        if (DrawCell(cell, PetLogic.Sprite(pet, Catalog), pet.IsEgg, pet.Quality, selected, 1)) Select(pet.Id);
        Gui.Label(new Rect(cell.X - 3, cell.Bottom, ColumnPitch, 14), label, _cellText);
        if (pet.Carried) Gui.Label(new Rect(cell.X + 3, cell.Y + 2, cell.Width, 14), pet.IsEgg ? Loc.T("ấp") : Loc.T("theo"), _cellMark);
    }

    void DrawKind(PetSpecies species, string fragments, Rect cell)
    {
        // Catalog can't be null here, since DrawBook gets the species it passes from the catalog.
        var quality = Catalog!.SpeciesQuality(species.Id);
        if (DrawCell(cell, species.AdultSprite, false, quality, species.Id == _selectedSpecies, Owns(species.Id) ? 1 : 0.4f)) SelectSpecies(species.Id);
        PanelText.Label(new Rect(cell.X - 3, cell.Bottom, ColumnPitch, 14), species.Name, _cellName!, UiInk.OnPaper(QualityColor(quality)));
        var bar = new Rect(cell.X, cell.Bottom + 16, cell.Width, 16);
        var cost = Catalog.FusionCost(species.Id);
        // Three cases share the bar's place. A species without a cost is marked as coming from
        // events; with 30 of 50 fragments the progress is shown; from 50 on there is a fuse
        // button, disabled while the book is full.
        if (cost <= 0) Gui.Label(bar, Loc.T("Sự kiện"), _cellText);
        else if (_held.Fragments.GetValueOrDefault(species.Id) is var have && have < cost) DrawFragments(bar, have, cost, fragments);
        else if (UiButton.Exact(bar, Loc.T("Dung Hợp"), !BookFull)) Ask(PetAction.Fuse, 0, species.Id);
    }

    /// <summary>A pet in a frame that has the colour of its quality; true when it is clicked.</summary>
    bool DrawCell(Rect cell, ushort sprite, bool egg, int quality, bool selected, float alpha)
    {
        Gui.Box(cell);
        var (edge, color) = selected ? (2, SelectedFrame) : (1, QualityColor(quality).WithAlpha(0.6f * alpha));
        Gui.Fill(cell with { Height = edge }, color);
        Gui.Fill(cell with { Y = cell.Bottom - edge, Height = edge }, color);
        Gui.Fill(cell with { Width = edge }, color);
        Gui.Fill(cell with { X = cell.Right - edge, Width = edge }, color);
        // The tint is put back after the picture, or the fading of a species not owned would
        // spread to what is drawn next.
        var tint = Gui.Color;
        Gui.Color = Color.White.WithAlpha(alpha);
        // The picture is tried first; the egg icon is drawn only where Draw returns false and the
        // pet is an egg.
        if (!_pictures.Draw(cell, sprite) && egg) DrawEgg(new Rect(cell.Center.X - 16, cell.Y + 7, 32, 32));
        Gui.Color = tint;
        return Gui.HitArea(cell);
    }

    static void DrawEgg(Rect place) => ItemView.DrawIcon(place, ArtLibrary.Sprite(ArtFolder.IconItem, EggIcon), 0);

    void DrawFragments(Rect bar, int have, int cost, string text)
    {
        Gui.Fill(bar, BarBack);
        // The cast keeps the fraction, as 30 / 50 in whole numbers would be 0 instead of 0.6. The
        // clamp stops surplus fragments from filling past the bar. Both callers have ruled out a
        // cost of 0 before.
        Gui.Fill(bar with { Width = bar.Width * Math.Clamp((float)have / cost, 0, 1) }, BarFill);
        WorldLabel.Outlined(bar, text, _barText!, Color.White);
    }

    /// <summary>How far the fragments of a species are gathered. False for a species that can't be fused, which has no such row.</summary>
    bool DrawFragmentRow(Rect row, byte species, string text)
    {
        var cost = Catalog!.FusionCost(species);
        if (cost <= 0) return false;
        var have = _held.Fragments.GetValueOrDefault(species);
        Gui.Label(row with { Width = 44 }, Loc.T("Mảnh"), _text);
        DrawFragments(new Rect(row.X + 46, row.Y + 3, row.Width - 152, row.Height - 6), have, cost, text);
        // Unlike in the gallery, bar and button stand side by side here, so the button is disabled
        // until the fragments suffice and the book has room.
        if (UiButton.Exact(row with { X = row.Right - 96, Width = 96 }, Loc.T("Dung Hợp"), have >= cost && !BookFull)) Ask(PetAction.Fuse, 0, species);
        return true;
    }

    void DrawSpecies(PetSpecies species, PetCatalog catalog, Rect page)
    {
        var texts = _speciesPage.For((_held, catalog, species));
        PanelText.Label(page with { Height = 24 }, texts.Name, _caption!, UiInk.Gold);
        Gui.Label(new Rect(page.X, page.Y + 26, page.Width, Line), texts.Subtitle, _text);
        var y = page.Y + 48;
        // Moves down only if the row was drawn; for a species that can't be fused the picture
        // takes its place.
        if (DrawFragmentRow(new Rect(page.X, y, page.Width, 22), species.Id, texts.Fragments)) y += 24;
        var picture = new Rect(page.X, y, 140, 120);
        Gui.Box(picture);
        _pictures.Draw(picture, species.AdultSprite);
        Gui.Label(new Rect(page.X + 150, y, page.Width - 150, 120), texts.About, _small);
        Gui.Label(new Rect(page.X, y + 128, page.Width, Line), Loc.T("Kỹ năng (mức cao nhất)"), _text);
        DrawSkillTexts(texts.Skills, Rect.FromEdges(page.X, y + 148, page.Right, page.Bottom));
    }
}
