/*
 * Fills the column beside the chart: DrawSkills lays out a grid of skills with the chosen one
 * described below it, and DrawNext tells the price and state of the next node. The choice is kept
 * in the chart's own Skill, which a click in the grid sets and SelectedSkill reads, falling back
 * to a tier when it is negative. Names and prices come ready made in MeridianText, while icons and
 * descriptions are looked up through Definition.
 */
namespace Zor.Client;

/// <summary>Beside the chart: the skills of the meridian, and what its next node costs.</summary>
public sealed partial class ScripturePanel
{
    const float NextHeight = 72, SkillCell = 44, SkillGap = 12, SkillPitch = 50, LeastDescription = 14;
    const int SkillsPerRow = 5;

    static readonly Color LockedTint = new(0.58f, 0.58f, 0.6f);

    /// <summary>The one chosen; else that of the tier being opened, and at last that of the last tier. -1 for none.</summary>
    int SelectedSkill(MeridianView view)
    {
        var row = ChartOf(view).Skill;
        // NextTier counts from 1 and is 0 when nothing is left to open. NextTier 3 gives row 2;
        // with 0 and a TierCount of 6 it is row 5.
        if (row < 0) row = (view.NextTier > 0 ? view.NextTier : view.TierCount) - 1;
        return row < view.Skills.Length ? row : -1;
    }

    void DrawSkills(Rect box, MeridianText text)
    {
        var view = text.View;
        PanelText.Label(box with { Height = Line }, text.SkillsTitle, _plain!, UiInk.Text);
        const float pitch = SkillCell + SkillGap;
        // Five cells take 5 * 56 - 12 = 268, as the last one needs no gap after it. What is left
        // of the width is halved to centre them, and a box that is too narrow starts at its left
        // edge.
        var (left, top) = (box.X + Math.Max(0, (box.Width - (SkillsPerRow * pitch - SkillGap)) / 2), box.Y + 24);
        var selected = SelectedSkill(view);
        for (var i = 0; i < view.Skills.Length; i++)
        {
            var cell = new Rect(left + i % SkillsPerRow * pitch, top + i / SkillsPerRow * SkillPitch, SkillCell, SkillCell);
            if (i == selected) Gui.Fill(cell.Grown(2), SelectedColor);
            UiSkin.DrawSlot(cell);
            // Only the picture depends on painting. The hit area is outside that test, so clicks
            // are looked for in other passes too.
            if (Gui.Painting) DrawSkill(cell, view.Skills[i], text.SkillTiers[i]);
            if (Gui.HitArea(cell)) ChartOf(view).Skill = i;
        }

        if (selected < 0) return;
        // Rounds the rows up: 7 skills give (7 + 4) / 5 = 2, so the title stands below the second
        // row. Title and description are left out where the box has no room for them.
        var line = new Rect(box.X, top + Math.Max(1, (view.Skills.Length + SkillsPerRow - 1) / SkillsPerRow) * SkillPitch + 4, box.Width, Line);
        if (line.Bottom > box.Bottom) return;
        PanelText.Label(line, text.SkillTitles[selected], _title!, view.Skills[selected].Unlocked ? UiInk.Good : UiInk.Dim);
        var description = Rect.FromEdges(box.X, line.Bottom, box.Right, box.Bottom - 4);
        if (description.Height < LeastDescription) return;
        var words = Definition(view.Skills[selected].Id)?.At(1)?.Description;
        Gui.Label(description, string.IsNullOrEmpty(words) ? Loc.T("Chưa có mô tả.") : words, _wrapped);
    }

    void DrawSkill(Rect cell, MeridianView.SkillRow skill, string tier)
    {
        var tint = Gui.Color;
        if (!skill.Unlocked) Gui.Color = tint * LockedTint;
        if (Definition(skill.Id) is { IconId: > 0 and var icon }) ItemView.DrawIcon(cell, ArtLibrary.Sprite(ArtFolder.IconItem, icon), 2);
        // Restored before the tier is written, so the badge of a locked skill isn't darkened with
        // its icon.
        Gui.Color = tint;
        PanelText.Shadowed(new Rect(cell.X + 24, cell.Y + 29, 19, 14), tier, _badge!);
    }

    void DrawNext(Rect box, MeridianText text)
    {
        var view = text.View;
        var line = box with { Height = Line };
        if (view.NextTier == 0)
        {
            PanelText.Label(line, text.Next, _plain!, UiInk.Good);
            return;
        }

        // The price of a breakthrough takes two lines.
        PanelText.Label(line with { Height = 34 }, text.Next, _next!, UiInk.Text);
        PanelText.Label(line.Moved(0, 34), text.InBag, _plain!, UiInk.Dim);
        // Waiting goes first, since the view may still say that the node can be opened while the
        // answer is on its way. This line ends at 52 + 20 = 72, which is NextHeight.
        var (state, ink) = Waiting ? (Loc.T("Đang mở…"), UiInk.Dim)
            : view.CanOpen ? (Loc.T("Bấm vào huyệt đang sáng nhịp để mở"), UiInk.Gold)
            : (view.OpenBlocked, UiInk.Bad);
        PanelText.Label(line.Moved(0, 52), state, _plain!, ink);
    }

    static SkillDefinition? Definition(int skillId) => SkillCatalogs.Skills is { } skills && skills.TryGet(skillId, out var skill) ? skill : null;
}
