/*
 * Prepares and draws the box of the selected skill. TellDetail gathers the texts and measures them
 * into _detailHeight, and DrawDetail then paints what it left in _shown, _levels, _heading,
 * _status and _hint. EnsureStyles has to run before both, since Tell measures with _effect, and
 * _board must be set. Clicks change no skill here: they are handed to _learn and _assign, and
 * closing only clears _selected.
 */
namespace Zor.Client;

/// <summary>The box of the selected skill, and the styles of the window.</summary>
public sealed partial class SkillPanel
{
    /// <summary>One level of the selected skill: its numbers in a line, and its effect in words under them.</summary>
    readonly record struct LevelText(string Line, string Effect, float Height);

    const float MinDetail = 132, Pad = 10, IconRoom = 48, LineHeight = 18;
    const int EffectLines = 3;

    static readonly Color Gold = UiSkin.Gold;

    float _detailHeight = MinDetail;

    /// <summary>The selected row; none when nothing is selected.</summary>
    SkillBoard.Row? _shown;
    readonly List<LevelText> _levels = [];
    string _heading = "", _status = "", _hint = "";

    /// <summary>
    /// Null until EnsureStyles has run.
    /// </summary>
    GuiStyle? _effect, _levelTitle, _name, _nodeLetter, _nodeKey, _badge, _branchTitle;

    /// <summary>Puts the texts of the selected skill together and measures them.</summary>
    void TellDetail(float width)
    {
        _levels.Clear();
        (_shown, _detailHeight) = (null, MinDetail);
        foreach (var candidate in _board!.Rows)
            if (candidate.Id == _selected) _shown = candidate;
        // A selection that is 0 or no longer on the board leaves _shown null, and the box keeps
        // its least height.
        if (_shown is not { } row) return;
        _heading = row.Name + Loc.T("   cấp ") + row.Level + "/" + row.MaxLevel + (row.Active ? "" : Loc.T("   (bị động)"));
        // An unlearned skill tells only its next level and a finished one only its current; at 3
        // of 10 both 3 and 4 are told.
        if (row.Level > 0) _levels.Add(Tell(Loc.T("Hiện tại"), row, row.Level, width));
        if (row.Level < row.MaxLevel) _levels.Add(Tell(Loc.T("Cấp kế"), row, row.Level + 1, width));
        _status = StatusOf(row);
        _hint = !row.Active ? Loc.T("Bị động — không cần gán ô.")
            : row.Scripture ? Loc.T("Mở huyệt xong mới gán được vào ô.")
            : Loc.T("Học xong mới gán được vào ô.");
        // 28 is the top margin of 6 and the heading of 22; 54 is the status line of 18, the 30
        // kept for the buttons at the bottom and 6 to spare. One level with an effect 40 high
        // gives 82 + 18 + 42 = 142.
        var height = 28 + 54f;
        foreach (var level in _levels) height += LineHeight + (level.Height > 0 ? level.Height + 2 : 0);
        _detailHeight = Math.Max(MinDetail, MathF.Ceiling(height));
    }

    /// <summary>
    /// The effect is measured at the width left beside an icon, even if the skill has none. Its
    /// height is cut at EffectLines lines, so a long text can't push the box to any size.
    /// </summary>
    LevelText Tell(string title, SkillBoard.Row row, int level, float width)
    {
        // Without a catalog this stays null; the numbers and the effect are then empty and only
        // the title with its colon remains.
        SkillDefinition? skill = null;
        _catalog?.TryGet(row.Id, out skill);
        var (numbers, effect) = (SkillBoard.Describe(skill, level), SkillBoard.Effect(skill, level));
        var most = EffectLines * _effect!.Height("A", width) + 2;
        var height = effect.Length == 0 ? 0 : Math.Min(_effect.Height(effect, width - 2 * Pad - IconRoom), most);
        return new LevelText(numbers.Length == 0 ? title + ":" : title + ": " + numbers, effect, height);
    }

    static string StatusOf(SkillBoard.Row row)
    {
        if (row.Scripture)
            return (row.Level > 0 ? Loc.T("Đã mở") : Loc.T("Chưa mở")) + (row.MeridianTier <= 0
                ? Loc.T(" — Tàng Kinh Các.")
                : Loc.T(" — huyệt đột phá cấp mạch ") + row.MeridianTier + Loc.T(" (Tàng Kinh Các)."));
        // Comes before the price, because a row without a next level has none on the board and
        // would read as costing 0.
        if (row.Level >= row.MaxLevel) return Loc.T("Đã tối đa.");
        var price = Loc.T("Học: ") + row.NeedSkillPoint + Loc.T(" điểm · ") + row.NeedMoney + Loc.T(" tiền");
        return row.CanLearn ? price : price + "  —  " + row.Blocked;
    }

    void DrawDetail(Rect box)
    {
        Gui.Box(box);
        if (_shown is not { } row)
        {
            Gui.Label(new Rect(box.X + Pad, box.Y + Pad, box.Width - 2 * Pad, 40), Loc.T("Bấm vào một kỹ năng để xem."), PanelText.Dim);
            return;
        }

        var line = new Rect(box.X + Pad, box.Y + 6, box.Width - 2 * Pad, 22);
        if (IconOf(row.Id) is { } icon)
        {
            ItemView.DrawIcon(new Rect(line.X, line.Y, 40, 40), icon, 0);
            // The rest of the box keeps this inset, which is the width that Tell measured for.
            line = line with { X = line.X + IconRoom, Width = line.Width - IconRoom };
        }

        Gui.Label(line, _heading, _name);
        line = line with { Y = line.Y + 22, Height = LineHeight };
        foreach (var level in _levels)
        {
            // These steps have to add up to the height TellDetail counted: LineHeight for each
            // level, plus its effect and 2 if it has one. Otherwise the status line runs into the
            // buttons.
            Gui.Label(line, level.Line, _levelTitle);
            line.Y += LineHeight;
            if (level.Height <= 0) continue;
            Gui.Label(line with { Height = level.Height }, level.Effect, _effect);
            line.Y += level.Height + 2;
        }

        Gui.Label(line, _status, PanelText.Dim);
        DrawButtons(row, new Rect(box.X, box.Bottom - 30, box.Width, 24));
    }

    /// <summary>
    /// The group around the learn button is named by _heading, which contains the level, so its
    /// name changes as soon as a level is gained. It starts at 0,0 so that the button keeps the
    /// coordinates of the box.
    /// </summary>
    void DrawButtons(SkillBoard.Row row, Rect place)
    {
        var learn = place with { X = place.X + Pad, Width = 90 };
        // The second half of a double click never buys the level after, whose price nobody has read.
        Gui.BeginGroup(new Rect(0, 0, place.Right, place.Bottom + Pad), _heading);
        if (!row.Scripture && UiButton.Exact(learn, row.Level != 0 ? Loc.T("Nâng cấp") : Loc.T("Học"), row.CanLearn)) _learn.Ask(row.Id);
        Gui.EndGroup();

        var x = place.X + 108;
        // Only a learned active skill can be put into a slot; the others get the hint in the same
        // place.
        if (row is { Active: true, Level: > 0 }) DrawSlots(row.Id, place with { X = x });
        else Gui.Label(Rect.FromEdges(x, place.Y + 3, place.Right - 90, place.Bottom), _hint, PanelText.Dim);
        if (UiButton.Exact(place with { X = place.Right - 80, Width = 70 }, Loc.T("Đóng"))) _selected = 0;
    }

    /// <summary>The slot that holds the skill stands out; a click on it empties it.</summary>
    void DrawSlots(int skillId, Rect place)
    {
        Gui.Label(place with { Y = place.Y + 3, Width = 46 }, Loc.T("Gán ô:"), PanelText.Dim);
        // Without a bar or a slot held is -1, which no button matches. The colour is put back
        // after each button so that the gold doesn't spread to the next.
        var (held, tint) = (_bar?.IndexOf(skillId) ?? -1, Gui.Color);
        for (var i = 0; i < SkillBar.Slots; i++)
        {
            if (i == held) Gui.Color = tint * Gold;
            // The pair is skill first, then slot, the reverse of SkillBar.Assign; skill 0 empties
            // the slot.
            if (UiButton.Exact(place with { X = place.X + 46 + 31 * i, Width = 28 }, SkillBar.SlotLabel(i))) _assign.Ask((i == held ? 0 : skillId, i));
            Gui.Color = tint;
        }
    }

    void EnsureStyles()
    {
        // _effect stands for all the styles: they are made together, once.
        if (_effect != null) return;
        _effect = PanelText.Make(13, UiInk.Text, wrap: true);
        _levelTitle = PanelText.Make(13, UiInk.Gold);
        _name = PanelText.Make(14, UiInk.Gold);
        _nodeLetter = PanelText.Make(14, new Color(1, 0.9f, 0.6f), TextAnchor.MiddleCenter);
        _nodeKey = PanelText.Make(13, Color.White);
        _badge = PanelText.Make(12, Color.White, TextAnchor.LowerRight);
        _branchTitle = PanelText.Make(0, UiInk.Gold, TextAnchor.UpperCenter);
    }
}
