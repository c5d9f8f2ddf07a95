using System.Globalization;

namespace Zor.Client;

/// <summary>
/// The desktop's bar above the lower edge: skills with their page arrow, potions, the target lock, the mount and the buttons
/// of the windows. It keeps nothing of the game and sends nothing; its clicks call what the core gave it.
/// </summary>
public sealed class DesktopActionBar
{
    const float LongestPotionRest = 15;

    static readonly Color EmptyFrame = Color.White.WithAlpha(0.85f), NotReady = Color.White.WithAlpha(0.45f);
    static readonly Color HpTint = new(1, 0.55f, 0.55f), MpTint = new(0.55f, 0.7f, 1), LockedTint = new(1, 0.82f, 0.35f);

    readonly Node _root;
    readonly SkillPlace[] _skills;
    readonly PageArrow _page;
    readonly TextNode _autoFight;
    readonly PotionPlace _hp, _mp;
    readonly UiSquareSlot _focus;
    readonly UiRoundButton _mount;
    readonly UiRoundButton[] _row;

    public DesktopActionBar(
        Node layer, Action<int> castSkill, Action nextPage, Action<bool> quickUse, Action cycleFocus, Action toggleMount, Action<TouchAction> rowAction)
    {
        _root = UiPlace.Child(layer, "DesktopActionBar");
        _page = new PageArrow(_root, "Page", nextPage);
        var frame = ArtLibrary.Bundled("Ui/Common", "skill_slot");
        _skills = [.. Enumerable.Range(0, HudLayout.SkillBarPositions).Select(position =>
            new SkillPlace(new UiSquareSlot(_root, "Skill" + position, () => castSkill(position)) { Frame = frame }))];
        _autoFight = UiText.Make(_root, "AutoFight", 14, Color.White);
        _hp = new PotionPlace(new UiSquareSlot(_root, "QuickHp", () => quickUse(true)), HpTint, "HP", "D");
        _mp = new PotionPlace(new UiSquareSlot(_root, "QuickMp", () => quickUse(false)), MpTint, "MP", "F");
        _focus = new UiSquareSlot(_root, "Focus", cycleFocus);
        _mount = UiRoundButton.Create(_root, "Mount");
        _mount.Clicked = toggleMount;
        _row = [.. TouchMenu.Entries.Select((entry, index) =>
        {
            var button = UiRoundButton.Create(_root, "Row" + index);
            button.Clicked = () => rowAction(entry.Action);
            return button;
        })];
    }

    public void SetVisible(bool visible) => _root.Active = visible;

    public void ShowSkills(bool visible)
    {
        _page.Image.Active = visible;
        foreach (var skill in _skills) skill.Slot.SetVisible(visible);
    }

    public void ShowSkill(int position, Rect rect, SkillBar.Slot skill, string key)
    {
        var (slot, seconds) = _skills[position];
        if (skill.Empty)
        {
            slot.ShowEmpty(rect, EmptyFrame, key, 0.3f);
            slot.Cooldown(0, 0, "", 22, false);
            return;
        }

        var face = skill.Ready ? Color.White : NotReady;
        var icon = skill.IconId > 0 ? ArtLibrary.Sprite("Icon/Item", skill.IconId) : null;
        slot.Show(rect, face, icon, 4, face.A, skill.Name ?? "", 14, key);
        var left = skill.CooldownSeconds > 0 ? seconds.For((int)MathF.Round(skill.CooldownSeconds * 10)) : "";
        slot.Cooldown(skill.CooldownFraction, 0.62f, left, 22, false);
    }

    public void ShowPage(Rect rect) => _page.Show(rect, right: false);

    public void ShowAutoFight(bool visible, Rect rect)
    {
        _autoFight.Active = visible;
        if (!visible) return;
        UiPlace.At(_autoFight, rect);
        _autoFight.Text = Loc.T("TỰ ĐÁNH");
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
        var label = icon != null ? "" : place.Label.For((hasGoods, count));
        place.Slot.Show(rect, place.Tint.WithAlpha(hasGoods ? 1 : 0.5f), icon, 0.14f * rect.Width, hasGoods ? 1 : 0.4f, label, 13, place.Key);
        place.Slot.Count(icon == null ? "" : place.Count.For(hasGoods ? count : 0), Math.Max(13, MathF.Round(0.3f * rect.Height)));
        var seconds = cooldownLeft > 0 ? place.Seconds.For((int)Math.Ceiling(cooldownLeft)) : "";
        place.Slot.Cooldown((float)cooldownLeft / LongestPotionRest, 0.55f, seconds, Math.Max(16, MathF.Round(0.42f * rect.Height)), true);
    }

    public void ShowFocus(bool visible, Rect rect, Sprite? icon, bool locked)
    {
        _focus.SetVisible(visible);
        if (visible) _focus.Show(rect, locked ? LockedTint : Color.White, icon, 0.18f * rect.Width, 1, "", 13, "Tab");
    }

    public void ShowMount(bool visible, Rect rect, Sprite? icon, string label)
    {
        _mount.Root.Active = visible;
        if (visible) _mount.Show(rect, icon, label, "K", badge: false);
    }

    public void ShowRow(bool visible, Rect row, float size, float gap, bool friendBadge, bool guildBadge)
    {
        for (var i = 0; i < _row.Length; i++)
        {
            _row[i].Root.Active = visible;
            if (!visible) continue;
            var entry = TouchMenu.Entries[i];
            var badge = entry.Action == TouchAction.ToggleFriends && friendBadge || entry.Action == TouchAction.ToggleGuild && guildBadge;
            var place = new Rect(row.X + (size + gap) * i, row.Y, size, size);
            _row[i].Show(place, ArtLibrary.Sprite("Icon/System", entry.Icon), Loc.T(entry.Label), entry.Key, badge);
        }
    }

    readonly record struct SkillPlace(UiSquareSlot Slot, Wording<int> Tenths)
    {
        public SkillPlace(UiSquareSlot slot) : this(slot, new(tenths => (tenths / 10f).ToString("0.0", CultureInfo.InvariantCulture)))
        {
        }
    }

    sealed class PotionPlace(UiSquareSlot slot, Color tint, string name, string key)
    {
        public readonly UiSquareSlot Slot = slot;
        public readonly Color Tint = tint;
        public readonly string Key = key;
        public readonly Wording<int> Count = new(count => count.ToString(CultureInfo.InvariantCulture));
        public readonly Wording<int> Seconds = new(seconds => seconds.ToString(CultureInfo.InvariantCulture));
        public readonly Wording<(bool Any, int Count)> Label = new(told => name + "\n" + (told.Any ? "×" + told.Count : "—"));
    }
}
