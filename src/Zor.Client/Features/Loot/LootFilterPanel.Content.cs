/*
 * Draws the loot filter editor and takes its input in the same pass: what a control returns is
 * written straight into _draft. DrawContent runs the parts from top to bottom and hands each
 * returned height to the next. The preview comes after the controls and judges the bag by the
 * draft, so it follows edits that are not saved yet. The save button only raises _save, which
 * TakeSave collects later; the presets replace the draft directly.
 */
using System.Globalization;

namespace Zor.Client;

/// <summary>The editor itself, from top to bottom; each part gives the height at which the next one starts.</summary>
public sealed partial class LootFilterPanel
{
    const float Row = 28, LabelWidth = 110, CheckSize = 22, IconSize = 28, IconPitch = 32;
    const int PreviewIcons = 14;

    /// <summary>From common to legendary.</summary>
    static readonly (string Name, Color Color)[] Qualities =
    [
        (Loc.N("Phổ Thông"), QualityColors.Common),
        (Loc.N("Ưu Tú"), QualityColors.Fine),
        (Loc.N("Tinh Xảo"), QualityColors.Rare),
        (Loc.N("Sử Thi"), QualityColors.Epic),
        (Loc.N("Truyền Thuyết"), QualityColors.Legendary),
    ];

    static readonly string[] Gaps = [.. LootFilter.LevelGapChoices.Select(gap => gap.ToString(CultureInfo.InvariantCulture))];
    /// <summary>
    /// Entry i is the text for i steps, starting at "0%", so Stepper finds its text by dividing the
    /// percent by the step.
    /// </summary>
    static readonly string[] Percents =
        [.. Enumerable.Range(0, LootFilter.MaxPotionPercent / LootFilter.PotionPercentStep + 1).Select(step => step * LootFilter.PotionPercentStep + "%")];

    /// <summary>
    /// Shared by all panels and null until EnsureStyles has run, which DrawContent does before any
    /// part is drawn.
    /// </summary>
    static GuiStyle? _wrap, _tintWrap, _label, _centre, _header;

    /// <summary>What of the bag the edited filter would sell.</summary>
    readonly List<SlotView> _matches = [];
    /// <summary>
    /// The summed SellValue of _matches; FindMatches renews both together, so they describe the
    /// same search.
    /// </summary>
    long _matchesGold;
    /// <summary>
    /// Nothing is tested first: a default draft matches no slot, so its count is 0 as well and it
    /// would otherwise get the second text.
    /// </summary>
    readonly Wording<(bool Nothing, int Count, long Gold)> _preview = new(told =>
        told.Nothing ? Loc.T("Chưa tick ô nào — mọi món rơi ra đều vào túi như thường.")
        : told.Count == 0 ? Loc.T("Trong túi hiện chưa có món nào khớp — từ giờ món rơi khớp ô đã tick sẽ tự bán.")
        : Loc.T("Trong túi đang có ") + told.Count + Loc.T(" món như vậy (~") + Money.Format(told.Gold)
            + Loc.T(" vàng). Món đã nằm trong túi không bị bán — chỉ món rơi ra từ giờ."));
    readonly Wording<int> _more = new(count => "+" + count);

    void DrawContent(float x, float y, float width, bool closeButton)
    {
        EnsureStyles();
        Gui.Label(new Rect(x, y, width, 40), Loc.T("Món rơi ra khớp ô đã tick sẽ TỰ BÁN lấy vàng (đúng giá bán cho NPC), không vào túi."), _wrap);
        y = DrawGrid(x, y + 42, width);
        y = DrawExtras(x, y + 6, width);
        y = DrawPotions(x, y);
        PanelText.Label(new Rect(x, y, width, 40), Loc.T(
            "Luôn giữ (không bao giờ tự bán): Truyền Thuyết ·Đồ sự kiện & Rương Ngọc · Nhiệm vụ · Thiên Thư · Rương / thẻ / mảnh."), _tintWrap!, UiInk.Good);
        y = DrawPreview(x, y + 44, width);
        DrawButtons(x, y, width, closeButton);
    }

    float DrawGrid(float x, float y, float width)
    {
        // In the panel's own window, 600 wide with 14 of padding on each side, width is 572 and a
        // column is (572 - 110) / 5 = 92.4.
        var column = (width - LabelWidth) / Qualities.Length;
        for (var i = 0; i < Qualities.Length; i++)
            PanelText.Label(new Rect(x + LabelWidth + column * i, y, column, 26), Loc.T(Qualities[i].Name), _header!, UiInk.OnPaper(Qualities[i].Color));
        _draft.SellEquipment = DrawRow(x, y + 26, column, Loc.T("Trang bị"), _draft.SellEquipment);
        _draft.SellMaterials = DrawRow(x, y + 54, column, Loc.T("Nguyên liệu"), _draft.SellMaterials);
        _draft.SellGems = DrawRow(x, y + 82, column, Loc.T("Ngọc"), _draft.SellGems);
        // Potions have one tick, not a mask of qualities, so only the first column is used. The
        // row starts at 110 and is 28 high, which gives the 138 returned below.
        Gui.Label(new Rect(x, y + 110, LabelWidth, Row), Loc.T("Thuốc hồi"), _label);
        _draft.SellPotions = Check(new Rect(x + LabelWidth, y + 110, column, Row), _draft.SellPotions);
        return y + 138;
    }

    /// <summary>Gives the row's qualities as they are ticked now.</summary>
    int DrawRow(float x, float y, float column, string label, int mask)
    {
        Gui.Label(new Rect(x, y, LabelWidth, Row), label, _label);
        for (var i = 0; i < Qualities.Length; i++)
        {
            // Bit i of the mask stands for quality i. With mask 5 (bits 0 and 2), ticking i = 1
            // gives 7 and unticking i = 0 gives 4. A quality that is always kept shows a word in
            // place of a box, and its bit passes through unchanged.
            var cell = new Rect(x + LabelWidth + column * i, y, column, Row);
            if (LootFilter.QualityAlwaysKept(i)) PanelText.Label(cell, Loc.T("Giữ"), _centre!, UiInk.Dim);
            else mask = Check(cell, (mask & 1 << i) != 0) ? mask | 1 << i : mask & ~(1 << i);
        }

        return mask;
    }

    /// <summary>The whole cell can be pressed, not only its small box.</summary>
    static bool Check(Rect cell, bool on)
    {
        var box = new Rect(MathF.Round(cell.Center.X - CheckSize / 2), MathF.Round(cell.Center.Y - CheckSize / 2), CheckSize, CheckSize);
        // Either control can flip the state: with on true and a press beside the box, Toggle gives
        // true, HitArea gives true, and true ^ true is false. A press counted by both would cancel
        // itself out. The operator evaluates both sides, so both controls run in each pass.
        return Gui.Toggle(box, on, "") ^ Gui.HitArea(cell);
    }

    float DrawExtras(float x, float y, float width)
    {
        _draft.SellUnusableEquipment = Gui.Toggle(new Rect(x, y, width, 24), _draft.SellUnusableEquipment, Loc.T(" Bán trang bị nghề mình không dùng được"));
        y += 28;
        // A gap of 0 means the rule is off, so the tick is derived from the number and has no
        // field of its own. The tint is kept to undo the gold below.
        var (was, tint) = (_draft.SellBelowLevelGap > 0, Gui.Color);
        var on = Gui.Toggle(new Rect(x, y, 270, 24), was, Loc.T(" Bán trang bị kém cấp mình quá"));
        // Only a change of the tick writes. Without the test, a ticked box would put the second
        // choice back in each pass and undo the player's own pick.
        if (on != was) _draft.SellBelowLevelGap = on ? LootFilter.LevelGapChoices[1] : 0;
        var button = new Rect(x + 276, y - 2, 44, 26);
        for (var i = 0; i < Gaps.Length; i++, button.X += 48)
        {
            var gap = LootFilter.LevelGapChoices[i];
            // Gold marks the chosen gap; the colour is set back after each button, or the
            // following controls would be tinted too.
            if (gap == _draft.SellBelowLevelGap) Gui.Color = tint * UiInk.Gold;
            if (UiButton.Exact(button, Gaps[i], on)) _draft.SellBelowLevelGap = gap;
            Gui.Color = tint;
        }

        // After the loop, button stands one place past the last choice, so the unit follows the
        // row however many choices there are.
        Gui.Label(new Rect(button.X + 2, y - 2, 40, Row), Loc.T("cấp"), _label);
        return y + 34;
    }

    float DrawPotions(float x, float y)
    {
        Gui.Label(new Rect(x, y, 200, Row), Loc.T("Tự đánh uống bình khi dưới:"), _label);
        _draft.HpPotionPercent = Stepper(x + 205, y, "HP", _draft.HpPotionPercent);
        _draft.MpPotionPercent = Stepper(x + 380, y, "MP", _draft.MpPotionPercent);
        return y + 34;
    }

    /// <summary>
    /// Gives the percent after this pass's presses; the caller must store it, or the press is lost.
    /// </summary>
    static int Stepper(float x, float y, string label, int percent)
    {
        Gui.Label(new Rect(x, y, 30, Row), label, _label);
        if (UiButton.Step(new Rect(x + 30, y, 30, 26), "−")) percent -= LootFilter.PotionPercentStep;
        if (UiButton.Step(new Rect(x + 118, y, 30, 26), "+")) percent += LootFilter.PotionPercentStep;
        // Clamping has to come before the lookup: a press at either end steps outside the range
        // that Percents covers. It also runs when nothing was pressed.
        percent = LootFilter.ClampPotionPercent(percent);
        var text = percent == 0 ? Loc.T("Tắt") : Percents[percent / LootFilter.PotionPercentStep];
        PanelText.Label(new Rect(x + 62, y, 54, Row), text, _centre!, UiInk.Text);
        return percent;
    }

    float DrawPreview(float x, float y, float width)
    {
        // The bag is searched only when painting; other passes reuse the list and sum of the last
        // search.
        if (Gui.Painting) FindMatches();
        Gui.Label(new Rect(x, y, width, 40), _preview.For((_draft.IsDefault, _matches.Count, _matchesGold)), _wrap);
        // With 20 matches, 14 icons are drawn and "+6" follows at x + 32 * 14 + 2.
        var shown = Math.Min(_matches.Count, PreviewIcons);
        for (var i = 0; i < shown; i++) ItemView.DrawIcon(new Rect(x + IconPitch * i, y + 42, IconSize, IconSize), ItemView.Icon(_matches[i]), 0);
        if (_matches.Count > shown) Gui.Label(new Rect(x + IconPitch * shown + 2, y + 42, 60, Row), _more.For(_matches.Count - shown), _label);
        // The height is the same with or without icons, so the buttons below don't jump when the
        // matches change.
        return y + 76;
    }

    /// <summary>
    /// Judges by the draft, whereas Marks judges by the saved filter. A stack counts as one match,
    /// but SellValue takes its quantity into account.
    /// </summary>
    void FindMatches()
    {
        _matches.Clear();
        _matchesGold = 0;
        foreach (var slot in _bag)
        {
            if (!LootFilterPreview.WouldSell(_draft, slot, _level, _role, _baseClass)) continue;
            _matches.Add(slot);
            _matchesGold += LootFilterPreview.SellValue(slot);
        }
    }

    void DrawButtons(float x, float y, float width, bool closeButton)
    {
        var preset = new Rect(x, y, (width - 12) / 3, Row);
        if (UiButton.Plain(preset, Loc.T("Giữ hết"))) Take(LootFilter.KeepAll);
        if (UiButton.Plain(preset.Moved(preset.Width + 6, 0), Loc.T("Bán đồ Phổ Thông"))) Take(LootFilter.SellCommon);
        if (UiButton.Plain(preset.Moved(2 * (preset.Width + 6), 0), Loc.T("Giữ đồ tốt cho nghề mình"))) Take(LootFilter.KeepGoodForMe);

        y += 36;
        // Compared after the presets, so that pressing one of them can enable the save button in
        // the same pass.
        var same = _draft.SameAs(Saved);
        if (UiButton.Draw(new Rect(x, y, 140, 30), _answer.Waiting ? "..." : Loc.T("Lưu"), !same && !_answer.Waiting))
        {
            // The wait makes Apply replace the draft with the server's answer, even while the
            // editor is open. The draft itself is cloned only when TakeSave runs, so it is sent as
            // it stands then.
            _answer.Ask();
            _save.Ask();
        }

        if (same && !_answer.Waiting) PanelText.Label(new Rect(x + 150, y, 160, 30), Loc.T("Đã lưu."), _centre!, UiInk.Dim);
        if (closeButton && UiButton.Draw(new Rect(x + width - 100, y, 100, 30), Loc.T("Đóng"))) Close();
    }

    /// <summary>A ready-made filter says nothing about potions.</summary>
    void Take(LootFilter preset)
    {
        (preset.HpPotionPercent, preset.MpPotionPercent) = (_draft.HpPotionPercent, _draft.MpPotionPercent);
        // The draft becomes this very object, and later edits write into it, so a preset must be
        // an instance that nothing else relies on.
        _draft = preset;
    }

    static void EnsureStyles()
    {
        // The styles are made together, so one of them is enough to tell whether the work is done.
        if (_wrap != null) return;
        _wrap = PanelText.Make(0, UiInk.Text, wrap: true);
        // The white styles are drawn through PanelText.Label, which is given a colour at each
        // call; the other two carry their own text colour.
        _tintWrap = PanelText.Make(0, Color.White, wrap: true);
        _label = PanelText.Make(0, UiInk.Text, TextAnchor.MiddleLeft);
        _centre = PanelText.Make(0, Color.White, TextAnchor.MiddleCenter);
        _header = PanelText.Make(13, Color.White, TextAnchor.MiddleCenter);
    }
}
