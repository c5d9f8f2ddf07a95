/*
 * Turns state handed in from outside into slots, overlays and texts on the desktop's lower bar.
 * The constructor builds the nodes once under the Root of ActionBar and ties their clicks to the
 * delegates it was given; after that the Show and Hide methods place and redraw them. No skill,
 * count or rest is remembered here, so a caller passes place and state again whenever they change.
 */
namespace Zor.Client;

/// <summary>
/// The desktop's bar above the lower edge: skills with their page arrow, potions, the target lock, the mount and the buttons
/// of the windows. It keeps nothing of the game and sends nothing; its clicks call what the core gave it.
/// </summary>
public sealed class DesktopActionBar : ActionBar
{
    static readonly Color EmptyFrame = Color.White.WithAlpha(0.85f), NotReady = Color.White.WithAlpha(0.45f);
    static readonly Color HpTint = new(1, 0.55f, 0.55f), MpTint = new(0.55f, 0.7f, 1);

    /// <summary>Between the skills, too, a press is meant for the bar.</summary>
    readonly ImageNode _ground;
    readonly (UiSquareSlot Slot, Wording<int> Tenths)[] _skills;
    readonly PageArrow _page;
    readonly PotionPlace _hp, _mp;
    readonly UiSquareSlot _focus;
    readonly UiRoundButton _mount;

    public DesktopActionBar(
        Node layer, Action<int> castSkill, Action nextPage, Action<bool> quickUse, Action cycleFocus, Action toggleMount, Action<TouchAction> rowAction)
        : base(layer, "DesktopActionBar")
    {
        _ground = UiControls.Panel(Root, "Ground", null, Color.Clear, true);
        _page = new PageArrow(Root, "Page", nextPage);
        var frame = ArtLibrary.Bundled(ArtFolder.UiCommon, "skill_slot");
        // The position is captured for each slot, so a click tells the place on the bar and not
        // the skill shown there. ShowSkill uses the same number as its index.
        _skills = [.. Enumerable.Range(0, HudLayout.SkillBarPositions).Select(position =>
            (new UiSquareSlot(Root, "Skill" + position, () => castSkill(position)) { Frame = frame }, Tenths()))];
        _hp = new PotionPlace(new UiSquareSlot(Root, "QuickHp", () => quickUse(true)), HpTint, "HP", "D");
        _mp = new PotionPlace(new UiSquareSlot(Root, "QuickMp", () => quickUse(false)), MpTint, "MP", "F");
        _focus = new UiSquareSlot(Root, "Focus", cycleFocus);
        _mount = Round("Mount", toggleMount);
        BuildTop(rowAction);
    }

    public void ShowSkills(bool visible)
    {
        _page.Image.Active = _ground.Active = visible;
        foreach (var skill in _skills) skill.Slot.SetVisible(visible);
    }

    /// <summary>
    /// The position runs from 0 to HudLayout.SkillBarPositions - 1; outside that the array access
    /// throws.
    /// </summary>
    public void ShowSkill(int position, Rect rect, SkillBar.Slot skill, string key)
    {
        var (slot, seconds) = _skills[position];
        if (skill.Empty)
        {
            slot.ShowEmpty(rect, EmptyFrame, key, 0.45f);
            // Clears the overlay and the seconds that an earlier skill may have left on this
            // position.
            slot.Cooldown(0, 0, "", 22, false);
            return;
        }

        var face = skill.Ready ? Color.White : NotReady;
        var icon = skill.IconId > 0 ? ArtLibrary.Sprite(ArtFolder.IconItem, skill.IconId) : null;
        slot.Show(rect, face, icon, 4, face.A, skill.Name ?? "", 14, key);
        // Counted in whole tenths: 2.34 seconds left ask for the wording of 23. With no rest left
        // the text is empty.
        var left = skill.CooldownSeconds > 0 ? seconds.For((int)MathF.Round(skill.CooldownSeconds * 10)) : "";
        slot.Cooldown(skill.CooldownFraction, 0.62f, left, 22, false);
    }

    public void ShowPage(Rect bar, float arrowWidth)
    {
        UiPlace.At(_ground, bar);
        _page.Show(bar with { Width = arrowWidth }, right: false);
    }

    public void HideQuick()
    {
        _hp.Slot.SetVisible(false);
        _mp.Slot.SetVisible(false);
    }

    /// <summary>An empty place still shows the potion that belongs there.</summary>
    public void ShowQuick(bool hp, Rect rect, Sprite? icon, bool hasGoods, int count, double cooldownLeft)
    {
        var place = hp ? _hp : _mp;
        place.Slot.SetVisible(true);
        // Without a picture the label names the potion and its number, "HP" over "×12", or a dash
        // when there are no goods. The count below then stays empty, so the number isn't shown
        // twice.
        var label = icon != null ? "" : place.Label.For((hasGoods, count));
        place.Slot.Show(rect, place.Tint.WithAlpha(hasGoods ? 1 : 0.5f), icon, 0.14f * rect.Width, hasGoods ? 1 : 0.4f, label, 13, place.Key);
        place.Slot.Count(icon == null ? "" : place.Count.For(hasGoods ? count : 0), Math.Max(13, MathF.Round(0.3f * rect.Height)));
        // Rounded up, so 0.2 seconds left still read as 1 and the number doesn't reach 0 before
        // the rest is over.
        var seconds = cooldownLeft > 0 ? place.Seconds.For((int)Math.Ceiling(cooldownLeft)) : "";
        place.Slot.Cooldown((float)cooldownLeft / LongestPotionRest, 0.55f, seconds, Math.Max(16, MathF.Round(0.42f * rect.Height)), true);
    }

    public void ShowFocus(bool visible, Rect rect, Sprite? icon, bool locked)
    {
        _focus.SetVisible(visible);
        // While hidden, the slot keeps its former place and picture; rect and icon count just when
        // it is shown.
        if (visible) _focus.Show(rect, locked ? UiSkin.LightGold : Color.White, icon, 0.18f * rect.Width, 1, "", 13, "Tab");
    }

    public void ShowMount(bool visible, Rect rect, Sprite? icon, string label) => Show(_mount, visible, rect, icon, label, "K", badge: false);

    sealed class PotionPlace(UiSquareSlot slot, Color tint, string name, string key)
    {
        public readonly UiSquareSlot Slot = slot;
        public readonly Color Tint = tint;
        public readonly string Key = key;
        public readonly Wording<int> Count = Number(), Seconds = Number();
        public readonly Wording<(bool Any, int Count)> Label = new(told => name + "\n" + (told.Any ? "×" + told.Count : "—"));
    }
}
