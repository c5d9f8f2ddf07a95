/*
 * Draws the page of the selected pet from its name down to the row of action buttons; abilities,
 * equipment and skills appear for an adult only. Nothing here changes the pet: a click leaves a
 * request in _request, and the page shows the outcome once Bind has brought new data. The name
 * being typed, the armed release and the scroll position live in fields between frames.
 * DrawSkillTexts, with its scroll position, also serves the page of a species.
 */
namespace Zor.Client;

/// <summary>The page of one pet of the player.</summary>
public sealed partial class PetPanel
{
    const float Cell = 48, CellPitch = 78, ButtonHeight = 28;

    /// <summary>
    /// Indexed by equipment slot, so it needs a name for each of PetRecord.EquipSlots, in slot
    /// order. DrawEquipment translates them when it draws.
    /// </summary>
    static readonly string[] SlotNamesVi = [Loc.N("Đầu"), Loc.N("Thân"), Loc.N("Vuốt"), Loc.N("Đuôi")];
    static readonly Color HatchColor = new(0.95f, 0.8f, 0.3f), LevelColor = new(0.35f, 0.7f, 1);
    static readonly Color FullColor = new(0.3f, 0.8f, 0.3f), HungryColor = new(0.95f, 0.8f, 0.2f), StarvingColor = new(0.9f, 0.25f, 0.2f);

    readonly FieldFocus _nameFocus = new("PetName") { Selects = true };
    /// <summary>
    /// Selecting another pet or a species clears this, because DrawName saves the draft to
    /// whichever pet is on the page.
    /// </summary>
    bool _renaming;
    string _nameDraft = "";
    SecondPress _release;
    Vector2 _skillScroll;

    void DrawPet(PetRecord pet, PetCatalog catalog, Rect page)
    {
        var texts = _petPage.For((_held, catalog, pet));
        DrawName(pet, texts.Name, page);
        Gui.Label(new Rect(page.X, page.Y + 26, page.Width, Line), texts.Subtitle, _text);
        var y = page.Y + 48;
        // An egg gets no fragment row, in line with its subtitle, which calls the species unknown.
        if (!pet.IsEgg && DrawFragmentRow(new Rect(page.X, y, page.Width, 22), pet.Species, texts.Fragments)) y += 24;
        DrawPicture(pet, new Rect(page.X, y, 140, 120));
        var column = new Rect(page.X + 150, y, page.Width - 150, Line);
        if (pet.IsEgg) DrawEggFigures(pet, texts, catalog.Rules, column);
        else DrawFigures(pet, texts, catalog.Rules, column);

        if (pet.Stage == PetStage.Adult)
        {
            DrawAbilities(pet, texts.Abilities, catalog.Rules, new Rect(page.X, y + 126, page.Width, Line));
            // The offsets build on each other: abilities start at 126, below the picture of 120,
            // and are 48 high, which gives 174. A slot with its name takes 48 + 16 = 64, so the
            // skills start 66 further down and end 8 above the buttons.
            var equipment = y + 174;
            DrawEquipment(pet, new Rect(page.X, equipment, page.Width, Cell));
            DrawSkills(texts.Skills, Rect.FromEdges(page.X, equipment + 66, page.Right, page.Bottom - ButtonHeight - 8));
        }

        DrawActions(pet, texts.Actions, new Rect(page.X, page.Bottom - ButtonHeight, page.Width, ButtonHeight));
    }

    void DrawName(PetRecord pet, string name, Rect page)
    {
        if (_renaming)
        {
            _nameDraft = UiInput.Text(new Rect(page.X, page.Y, page.Width - 150, 24), _nameDraft, PetLogic.NameMaxLength, _nameFocus);
            var save = UiButton.Submit(new Rect(page.Right - 144, page.Y, 70, 24), Loc.T("Lưu"));
            if (save) _request.Ask(new Asked(PetAction.Rename, pet.Id, Name: _nameDraft));
            // Editing ends on either button. The cancel button stands first in the condition so
            // that it is drawn in the frame of saving too. The new name isn't set here; the old
            // one shows until the data comes back changed.
            _renaming = !UiButton.Exact(new Rect(page.Right - 70, page.Y, 70, 24), Loc.T("Huỷ")) && !save;
            return;
        }

        PanelText.Label(new Rect(page.X, page.Y, page.Width - 90, 24), name, _caption!, UiInk.OnPaper(QualityColor(pet.Quality)));
        // For an egg the test stops before the button, so none is drawn and an egg can't be
        // renamed from here.
        if (pet.IsEgg || !UiButton.Exact(new Rect(page.Right - 84, page.Y, 84, 24), Loc.T("Đổi tên"))) return;
        (_renaming, _nameDraft) = (true, name);
        _nameFocus.WantAtKeyboard();
    }

    void DrawPicture(PetRecord pet, Rect box)
    {
        Gui.Box(box);
        var (sprite, tint) = (PetLogic.Sprite(pet, Catalog), Gui.Color);
        // A fainted pet is shown at 45% of the current opacity and without motion; the tint is
        // restored below for what follows.
        if (pet.Fainted) Gui.Color = tint.WithAlpha(tint.A * 0.45f);
        // Sprite 0 stands for no picture, and the egg icon is drawn instead, 48 wide and centred
        // by stepping back half of that.
        if (sprite == 0) DrawEgg(new Rect(box.Center - new Vector2(24), new Vector2(48)));
        else _pictures.Draw(box, sprite, still: pet.Fainted);
        Gui.Color = tint;
    }

    void DrawEggFigures(PetRecord egg, PageTexts texts, PetRules rules, Rect line)
    {
        DrawBar(line with { Height = 16 }, egg.HatchMinutes, rules.HatchMinutes, HatchColor);
        Gui.Label(line.Moved(0, 18), texts.Feeding, _text);
        Gui.Label(new Rect(line.X, line.Y + 40, line.Width, 60),
            egg.Carried ? Loc.T("Đang ấp — nở thành pet con khi đủ phút.") : Loc.T("Chưa ấp — bấm \"Mang theo\" để đặt trứng vào ô ấp."), _small);
    }

    /// <summary>
    /// Both stages show how well fed the pet is. A child then shows its growth points and returns,
    /// as the level, strength and points further down are written for adults only.
    /// </summary>
    void DrawFigures(PetRecord pet, PageTexts texts, PetRules rules, Rect line)
    {
        DrawBar(line with { Height = 14 }, pet.Feeding, rules.FeedMax, FeedColor(pet.Feeding, rules.FeedMax));
        Gui.Label(line.Moved(0, 15), texts.Feeding, _text);
        line.Y += 38;
        if (pet.Stage == PetStage.Child)
        {
            Gui.Label(line, texts.Growth, _text);
            Gui.Label(new Rect(line.X, line.Y + 20, line.Width, 44),
                Loc.T("Cho ăn Thức Ăn Tăng Trưởng lúc no 151–200 để được 1 điểm. Đủ điểm thì Tiến hoá."), _small);
            return;
        }

        DrawBar(line with { Height = 12 }, pet.LevelMinutes, PetLogic.MinutesForNextLevel(pet.Level), LevelColor);
        Gui.Label(line.Moved(0, 13), texts.Growth, _text);
        Gui.Label(line.Moved(0, 33), texts.Strength, _text);
        Gui.Label(line.Moved(0, 53), texts.Points, _small);
    }

    /// <summary>
    /// The bounds are whole thirds: with a max of 200 they are 133 and 66, so 134 is full, 67 to
    /// 133 hungry, and 66 or less starving.
    /// </summary>
    static Color FeedColor(int feeding, int max) => feeding > 2 * max / 3 ? FullColor : feeding > max / 3 ? HungryColor : StarvingColor;

    static void DrawBar(Rect bar, int value, int max, Color color)
    {
        Gui.Box(bar);
        // With a max of 0 the bar stays empty, which also avoids dividing by zero. A value above
        // the max fills it just to the end, inside a border of 1.
        if (value > 0 && max > 0) Gui.Fill(new Rect(bar.X + 1, bar.Y + 1, (bar.Width - 2) * Math.Min(1, (float)value / max), bar.Height - 2), color);
    }

    void DrawAbilities(PetRecord pet, (string Name, string Effect)[] abilities, PetRules rules, Rect row)
    {
        var (column, free) = (row.Width / abilities.Length, PetLogic.FreePoints(pet, rules));
        for (var i = 0; i < abilities.Length; i++, row.X += column)
        {
            Gui.Label(row with { Width = column - 30 }, abilities[i].Name, _text);
            Gui.Label(new Rect(row.X, row.Y + 18, column - 4, 30), abilities[i].Effect, _small);
            // The index is used as the ability itself, so the texts must be in the order of
            // PetAbility, with values counted from 0. The step is enabled only with a free point
            // and below AbilityMax.
            if (UiButton.Step(new Rect(row.X + column - 30, row.Y, 24, 20), "+", free >= 1 && pet.Ability((PetAbility)i) < rules.AbilityMax))
                Ask(PetAction.AddPoint, pet.Id, (byte)i);
        }
    }

    void DrawEquipment(PetRecord pet, Rect row)
    {
        for (var i = 0; i < PetRecord.EquipSlots; i++)
        {
            var (name, cell) = (Loc.T(SlotNamesVi[i]), new Rect(row.X + CellPitch * i, row.Y, Cell, Cell));
            // An id of 0 is an empty slot and becomes a default view; anything else is shown as a
            // single piece of goods.
            var item = pet.Equip[i] == 0 ? default : new SlotView { Kind = ItemKind.Goods, Id = pet.Equip[i], Quantity = 1 };
            // The cell is drawn first and the item tested after, so an empty slot still shows its
            // name but a click on it asks for nothing.
            if (ItemView.DrawCell(cell, item, emptyLabel: name) && !item.IsEmpty) Ask(PetAction.Unequip, pet.Id, (byte)i);
            Gui.Label(cell with { Y = cell.Bottom, Height = 16 }, name, _small);
        }

        Gui.Label(Rect.FromEdges(row.X + CellPitch * PetRecord.EquipSlots, row.Y, row.Right, row.Bottom),
            Loc.T("Bấm ô để tháo.\nMặc: \"Dùng\" món đồ pet trong túi."), _small);
    }

    void DrawSkills(string[] skills, Rect view)
    {
        if (skills.Length == 0) Gui.Label(view, Loc.T("Chưa có kỹ năng — kỹ năng tự học khi pet lên tới cấp cần."), _small);
        else DrawSkillTexts(skills, view);
    }

    void DrawSkillTexts(string[] skills, Rect view)
    {
        var all = 0f;
        // The heights are added up before drawing, to know whether the list must scroll. The loop
        // below uses the same HeightOf, so the total fits what is drawn.
        foreach (var text in skills) all += HeightOf(text);
        var scrolls = all > view.Height;
        if (scrolls) _skillScroll = TouchScroll.Begin(view, _skillScroll, view with { Width = view.Width - 10, Height = all });
        var line = view with { Width = SkillWidth };
        foreach (var text in skills)
        {
            line.Height = HeightOf(text);
            Gui.Label(line, text, _small);
            line.Y += line.Height;
        }

        if (scrolls) TouchScroll.End(claim: true);
    }

    /// <summary>
    /// A short text still gets a full SkillLine; one that wraps gets its measured height. The style
    /// exists by now because Draw calls EnsureStyles first.
    /// </summary>
    float HeightOf(string skill) => Math.Max(SkillLine, _small!.Height(skill, SkillWidth));

    /// <summary>What can be done with the pet now; letting it go always comes last.</summary>
    void DrawActions(PetRecord pet, (string Label, PetAction Action, PetFood Food)[] actions, Rect row)
    {
        const float gap = 6;
        // There is one button more than there are actions, for the release, and one gap per
        // action: a row of 420 with four actions gives (420 - 24) / 5 = 79.2 each.
        var button = row with { Width = (row.Width - gap * actions.Length) / (actions.Length + 1) };
        var release = _release.Armed(pet.Id) ? Loc.T("Thả thật?") : Loc.T("Thả");
        var size = UiButton.SharedSize(button.Width, release);
        // Each label goes through SharedSize before the first button is drawn, so that the whole
        // row, the release included, gets one size.
        foreach (var (label, _, _) in actions) size = UiButton.SharedSize(button.Width, label, size);
        foreach (var (label, action, food) in actions)
        {
            // Goes to _request directly because the Ask helper has no parameter for the food.
            if (UiButton.Draw(button, label, UiButton.Kind.Gold, size)) _request.Ask(new Asked(action, pet.Id, Food: food));
            button.X += button.Width + gap;
        }

        // Release is asked for only when Press returns true for this pet; until then a press leads
        // at most to the armed label, which asks whether it is meant.
        if (UiButton.Draw(button, release, UiButton.Kind.Gold, size) && _release.Press(pet.Id)) Ask(PetAction.Release, pet.Id);
    }
}
