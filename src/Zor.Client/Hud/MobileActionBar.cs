/*
 * Builds the touch controls once and then places and dresses them from what the caller passes in.
 * Skills, potions, the page and the round buttons report through delegates, while the attack disc
 * is held and not clicked: its state is read from AttackHeld and BusyPointer. The joystick is only
 * drawn here, with an offset worked out by the caller.
 */
namespace Zor.Client;

/// <summary>
/// The touch layout's controls: the joystick on the left, and on the right the attack disc with an arc of skills around it.
/// It sends nothing; its clicks call what the core gave it.
/// </summary>
public sealed class MobileActionBar : ActionBar
{
    /// <summary>The knob's part of the ring, with its picture and as a plain box.</summary>
    const float KnobShare = 0.5f, BoxKnobShare = 0.28f;

    static readonly Color AttackFace = new(0.72f, 0.22f, 0.18f, 0.92f);

    readonly ImageNode _stickBase, _stickKnob;
    readonly (UiRoundSlot Slot, Wording<int> Tenths)[] _skills;
    readonly UiRoundSlot _page;
    /// <summary>
    /// Count and seconds have a wording each, since both can show at once and change apart from
    /// each other.
    /// </summary>
    readonly (UiRoundSlot Slot, Wording<int> Count, Wording<int> Seconds) _hp, _mp;
    readonly UiRoundButton _mount, _focus, _quest;
    readonly UiDiscButton _attack;
    readonly Wording<(int Page, int Pages)> _pageText = new(told => told.Page + "/" + told.Pages);

    public MobileActionBar(
        Node layer, Action<int> castSkill, Action nextPage, Action<bool> quickUse, Action toggleMount, Action cycleFocus, Action<TouchAction> rowAction,
        Action openQuests)
        : base(layer, "MobileActionBar")
    {
        _stickBase = new ImageNode("StickBase", Root) { KeepAspect = true };
        _stickKnob = new ImageNode("StickKnob", Root) { KeepAspect = true };
        // A click names the position on the arc, not the skill that stands there at the moment.
        _skills = [.. Enumerable.Range(0, HudLayout.SkillBarPositions).Select(position =>
            (new UiRoundSlot(Root, "Skill" + position, () => castSkill(position)), Tenths()))];
        _page = new UiRoundSlot(Root, "Page", nextPage);
        _hp = Potion("QuickHp", true);
        _mp = Potion("QuickMp", false);
        _mount = Round("Mount", toggleMount);
        _focus = Round("Focus", cycleFocus);
        _focus.Repeats = true;
        _attack = UiDiscButton.Create(Root, "Attack", 32);
        _quest = Round("Quest", openQuests);
        BuildTop(rowAction);

        (UiRoundSlot, Wording<int>, Wording<int>) Potion(string name, bool hp) => (new UiRoundSlot(Root, name, () => quickUse(hp)), Number(), Number());
    }

    /// <summary>
    /// A hidden disc doesn't count as held, even if its button still says so; BusyPointer then
    /// gives -1 as well.
    /// </summary>
    public bool AttackHeld => _attack.Root.ActiveInTree && _attack.Held;

    /// <summary>The finger that holds the attack disc, which can't move the joystick; -1 for none.</summary>
    public int BusyPointer => AttackHeld ? _attack.HeldPointer : -1;

    public void ShowAttack(bool visible, Rect rect)
    {
        // The art has no dark disc below it, so hiding goes by the parent's flag.
        _attack.Root.Active = visible;
        if (visible) _attack.Show(rect, ArtLibrary.Bundled(ArtFolder.UiCommon, "attack_button"), Loc.T("ĐÁNH"), AttackFace);
    }

    public void ShowSkills(bool visible)
    {
        foreach (var (slot, _) in _skills) slot.SetVisible(visible);
        _page.SetVisible(visible);
    }

    public void ShowSkill(int position, Rect rect, SkillBar.Slot skill)
    {
        var (slot, tenths) = _skills[position];
        if (skill.Empty)
        {
            slot.ShowEmpty(rect);
            return;
        }

        var icon = skill.IconId > 0 ? ArtLibrary.RoundIcon(ArtFolder.IconItem, skill.IconId) : null;
        slot.Show(rect, icon, skill.Name ?? "", skill.Ready ? 1 : 0.55f, 1, rim: true);
        // The rest is told in whole tenths: 1.27 seconds are 12.7 tenths and ask for the wording
        // of 13.
        slot.Cooldown(skill.CooldownFraction, 0.62f, skill.CooldownSeconds > 0 ? tenths.For((int)MathF.Round(skill.CooldownSeconds * 10)) : "", 22, false);
    }

    public void ShowPage(Rect rect, int page, int pages)
    {
        _page.Show(rect, null, "", 1, 1, rim: true);
        // The page button is of the skills' slot type but has no rest, so its overlay is set to
        // nothing.
        _page.Cooldown(0, 0, "", 22, false);
        // The page counts from 0 and the text from 1: page 0 of 3 reads "1/3" with the arrow to
        // the right. On page 2, the last one, it reads "3/3" and the arrow points left.
        _page.Arrow(ArtLibrary.Bundled(ArtFolder.UiLogin, "triangle")?.Texture, pointsRight: page + 1 != pages, _pageText.For((page + 1, pages)));
    }

    public void HideQuick()
    {
        _hp.Slot.SetVisible(false);
        _mp.Slot.SetVisible(false);
    }

    public void ShowQuick(bool hp, Rect rect, Texture? icon, bool hasGoods, int count, double cooldownLeft)
    {
        var place = hp ? _hp : _mp;
        place.Slot.SetVisible(true);
        place.Slot.Show(rect, icon, "", hasGoods ? 1 : 0.5f, hasGoods ? 1 : 0.4f, rim: false);
        var seconds = cooldownLeft > 0 ? place.Seconds.For((int)Math.Ceiling(cooldownLeft)) : "";
        // The overlay is measured against LongestPotionRest and not against the rest of this
        // potion, so half of that time left gives 0.5.
        place.Slot.Cooldown((float)cooldownLeft / LongestPotionRest, 0.55f, seconds, Math.Max(16, MathF.Round(0.42f * rect.Height)), true);
        // Without goods the count reads 0, whatever was passed. The size follows the slot: a
        // height of 60 gives 18, and 13 is the least.
        place.Slot.Count(place.Count.For(hasGoods ? count : 0), Math.Max(13, MathF.Round(0.3f * rect.Height)));
    }

    public void ShowMount(bool visible, Rect rect, Sprite? icon, string label) => Show(_mount, visible, rect, icon, label, "", false);

    /// <summary>
    /// The lock shows through the badge flag, the last argument of Show.
    /// </summary>
    public void ShowFocus(bool visible, Rect rect, bool locked) => Show(_focus, visible, rect, ArtLibrary.Bundled(ArtFolder.UiCommon, "rotate"), "", "", locked);

    public void ShowQuest(bool visible, Rect rect, bool badge) =>
        Show(_quest, visible, rect, ArtLibrary.Sprite(ArtFolder.IconItem, 127), Loc.T("Nhiệm vụ"), "", badge);

    /// <param name="offset">How far the knob is pushed.</param>
    public void ShowJoystick(Rect ring, Vector2 offset, bool active)
    {
        var color = Color.White.WithAlpha(active ? 1 : 0.55f);
        // Both parts are dressed before they are placed, because Dress sets Sliced, which picks
        // the knob's share below.
        Dress(_stickBase, "joystick_base");
        Dress(_stickKnob, "joystick_knob");
        UiPlace.At(_stickBase, ring);
        var share = _stickKnob.Sliced ? BoxKnobShare : KnobShare;
        // A ring 200 wide with a share of 0.5 loses 50 on each side and leaves a knob of 100; the
        // plain box with 0.28 loses 72 and leaves 56. The offset is applied as given, so its limit
        // is up to the caller.
        UiPlace.At(_stickKnob, ring.Grown(-ring.Width * (1 - share) / 2).Moved(offset.X, offset.Y));

        void Dress(ImageNode part, string picture)
        {
            // With no picture to be had, a sliced plain box takes its place, and Sliced then tells
            // which of the two is in use.
            var art = ArtLibrary.Bundled(ArtFolder.UiCommon, picture);
            (part.Sprite, part.Sliced, part.Color) = (art ?? UiSprites.Box, art == null, color);
        }
    }
}
