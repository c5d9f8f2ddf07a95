/*
 * Shows the sheet of one inspected player, from the moment he is asked about until it is closed.
 * Open notes whom to wait for, Apply takes the matching reply and lays out the worn items by slot,
 * and ApplyDetail adds what is known of a single item. Drawing reads that shared state and changes
 * only the pin and the wish to close, which Tick carries out later. Open and Close both go through
 * Forget, so nothing of one player is left when the next is shown.
 */
namespace Zor.Client;

public readonly record struct WornView(byte Slot, ItemKind Kind, ushort ItemId);

/// <summary>
/// The sheet of a player, another or oneself: the worn items in a ring around the portrait, and the table of numbers. It sends nothing;
/// whoever opens it asks the server.
/// </summary>
public sealed class PlayerInfoPanel : IPanel, IDisposable
{
    const int WindowId = 9104, PinKeyBase = 2000;
    const float Width = CharacterPanel.Width + CharacterDetailPanel.Width, Pad = 12;
    /// <summary>
    /// The ring starts below two header rows, at 24 + 2 * 20 = 64.
    /// </summary>
    const float HeaderTop = 24, HeaderRow = 20, RingTop = HeaderTop + 2 * HeaderRow, PortraitSize = 146;
    /// <summary>
    /// Compared with the slot key of an armor item in LookOfInfo; they must stay constants to serve
    /// as switch patterns there.
    /// </summary>
    const string BodyArmorSlot = "Ao", HatSlot = "Mu";

    /// <summary>
    /// High enough for the taller half: the table of numbers, or header, ring and padding. It must
    /// stand above RingCenter, because static fields are initialised in textual order and
    /// RingCenter would otherwise read a height of 0.
    /// </summary>
    static readonly float Height = Math.Max(CharacterDetailPanel.NaturalHeight, RingTop + 2 * CharacterPanel.RingHalfHeight + Pad);
    /// <summary>
    /// Halfway between RingTop and the bottom padding: a height of 500 would give (500 - 64 - 12) /
    /// 2 + 64 = 276.
    /// </summary>
    static readonly Vector2 RingCenter = new(CharacterPanel.Width / 2, (Height - RingTop - Pad) / 2 + RingTop);
    static readonly Color NoPortrait = new(0.35f, 0.2f, 0.05f, 0.18f);
    static readonly string[] Actions = [Loc.N("Đóng")];

    readonly record struct Header(string Name, string Subtitle, CharacterIdentity Who);

    static GuiStyle? _nameStyle;

    readonly UiWindow _window = new(WindowId, Width, Height);
    readonly CharacterDetailPanel _numbers = new();
    readonly CharacterPortrait _portrait = new(remember: false);
    readonly SlotDetails _details = new(equipped: true);
    readonly Action<int> _body;
    readonly Action<int> _unpin;

    /// <summary>
    /// Indexed by slot number, as are the entries of _details; empty until a reply has been
    /// applied.
    /// </summary>
    SlotView[] _worn = [];
    /// <summary>
    /// The slot whose item popup is held open, or -1 for none.
    /// </summary>
    int _pinned = -1;
    bool _closeWanted;
    (string Name, string Guild, int Level, int MaxHp, RoleId Role, AvatarLook Look)? _seen;

    /// <summary>The name asked for, until the server has told the rest.</summary>
    string _name = "";

    readonly Wording<PlayerInfoPacket, Header> _header = new(Describe);

    /// <summary>
    /// The lambdas use this instance, which field initialisers can't do. Being made once, they are
    /// not allocated again at each draw.
    /// </summary>
    public PlayerInfoPanel() => (_body, _unpin) = (_ => DrawBody(), _ => _pinned = -1);

    public string Name => Loc.T("thông tin người chơi");
    public UiWindow Window => _window;
    public bool Visible => _window.Visible;

    /// <summary>The player inspected; 0 until known.</summary>
    public int EntityId { get; private set; }
    public PlayerInfoPacket? Info { get; private set; }

    /// <summary>Whom the server has yet to tell of; empty when nobody.</summary>
    public string Awaited => Visible && Info == null ? _name : "";

    /// <param name="entityId">0 when the player isn't in view.</param>
    public void Open(int entityId, string name)
    {
        // Must come before the assignments below, since it resets the id and the name that they
        // set.
        Forget();
        (EntityId, _name, _window.Visible) = (entityId, name, true);
        // Where the own character's sheet stands, which is a little higher.
        _window.PlaceCentredOnce(CharacterPanel.NaturalHeight);
        _window.BringToFront();
    }

    /// <summary>
    /// After this the panel is hidden, so Apply turns away a reply that is still on its way.
    /// </summary>
    public void Close()
    {
        Forget();
        _window.Visible = false;
    }

    /// <summary>
    /// Awaited is empty when the panel is hidden or already answered, and the length check then
    /// answers false without comparing names.
    /// </summary>
    public bool WaitingFor(string name) => Awaited.Length > 0 && Same(name);

    public void Apply(PlayerInfoPacket info, IReadOnlyList<WornView> worn)
    {
        // A known id decides alone; the name counts only while the id is 0. Opened with 0 and a
        // name, the panel accepts the first reply under that name, takes over its id, and from
        // then on accepts only that id.
        if (!Visible || (EntityId != 0 ? info.EntityId != EntityId : !Same(info.Name))) return;
        (EntityId, Info) = (info.EntityId, info);
        // Without the item catalog the number of slots is unknown, so the array has no length and
        // the loop below drops the worn items.
        _worn = new SlotView[ItemCatalog.IsLoaded ? ItemCatalog.Current.SlotCount : 0];
        foreach (var item in worn)
            if (item.Slot < _worn.Length) _worn[item.Slot] = new SlotView(item.Kind, item.ItemId, 1, 1, 0);
        // Removes details of items that have since been changed or taken off. This also checks
        // details that came before the worn items, which ApplyDetail stores without a comparison
        // while the array is empty.
        for (var slot = 0; slot < _worn.Length; slot++)
            if (_details[slot] is { } detail && !IsOf(detail, _worn[slot])) _details.Remove(slot);
    }

    public void ApplyDetail(ItemDetailPacket detail)
    {
        // A slot beyond the array can't be compared, so its detail still goes on to _details; a
        // mismatch within the array is dropped.
        if (detail.Slot < _worn.Length && !IsOf(detail, _worn[detail.Slot])) return;
        if (!_details.Apply(detail) || detail.Slot >= _worn.Length || _worn[detail.Slot].IsEmpty) return;
        // Reached only for an occupied slot whose detail was accepted. A detail marked as not
        // found sets the gems to 0.
        _worn[detail.Slot] = _worn[detail.Slot] with { Gems = detail.Found ? GemPack.Of(detail.Holes) : (ushort)0 };
    }

    /// <summary>False for late news of the player looked at before.</summary>
    static bool IsOf(ItemDetailPacket detail, SlotView worn) => !detail.Found || (detail.Kind == worn.Kind && detail.ItemId == worn.Id);

    /// <summary>Carries out a close asked for while drawing.</summary>
    public void Tick()
    {
        // Close empties the worn items and releases the portrait, so it runs here and not in the
        // middle of the draw that asked for it.
        if (_closeWanted) Close();
        _closeWanted = false;
    }

    /// <summary>Whether the player in the world is no longer as at the last call, so that the server's word of him is old.</summary>
    public bool Changed(EntityView view)
    {
        // Each call replaces the snapshot, so a change is reported once: level 40 then 41 gives
        // true, and 41 again gives false. The first call after Forget has nothing to compare with
        // and gives false. The view isn't checked against EntityId, so the caller must pass the
        // inspected player.
        var (before, now) = (_seen, (view.Name, view.GuildName, view.Level, view.MaxHp, view.Role, AvatarLook.Of(view)));
        _seen = now;
        return before != null && before != now;
    }

    /// <param name="view">The player as seen in the world; others are shown as the server describes them.</param>
    public void RenderPortrait(EntityView? view)
    {
        // Without a view the look is pieced together from the reply, and is null until there is
        // one.
        if (Visible) _portrait.Render(view != null ? AvatarLook.Of(view) : LookOfInfo(), active: true);
    }

    public bool ContainsMouse(Vector2 mouse) => _window.ContainsMouse(mouse);
    public void Dispose() => _portrait.Dispose();

    public void Draw()
    {
        if (!Visible) return;
        _window.Draw(Loc.T("Thông tin nhân vật"), _body);
    }

    void DrawBody()
    {
        Gui.BeginGroup(new Rect(0, 0, CharacterPanel.Width, Height));
        DrawLeftHalf();
        Gui.EndGroup();
        // The left half can already show the name asked for, while this half needs the reply and
        // shows a waiting text until then.
        if (Info is { } info) _numbers.Draw(new Rect(CharacterPanel.Width, 0, CharacterDetailPanel.Width, Height), info.Stats, _header.For(info).Who);
        else Gui.Label(new Rect(CharacterPanel.Width + Pad, 36, 320, HeaderRow), Loc.T("Đang hỏi máy chủ..."), PanelText.Dim);
        CharacterPanel.DrawSeam(Height);
        // Or-ing keeps an earlier press if several draws happen before the next Tick.
        _closeWanted |= PanelStack.CloseButton();
        UiWindow.DragBar();
    }

    void DrawLeftHalf()
    {
        var line = new Rect(Pad, HeaderTop, CharacterPanel.Width - 2 * Pad, HeaderRow);
        // Built at the first draw from the skin's label style, then shared by all instances.
        if (_nameStyle == null)
        {
            _nameStyle = new GuiStyle(Gui.Skin.Label) { FontStyle = FontStyle.Bold };
            _nameStyle.SetTextColor(UiInk.Text);
        }

        var header = Info is { } info ? _header.For(info) : new Header(_name, "", default);
        Gui.Label(line, header.Name, _nameStyle);
        Gui.Label(line.Moved(0, HeaderRow), header.Subtitle, PanelText.Dim);
        if (_portrait.Texture != null) CharacterPanel.DrawRingPortrait(_portrait, RingCenter);
        else Gui.Fill(new Rect(RingCenter - new Vector2(PortraitSize / 2), new Vector2(PortraitSize)), NoPortrait);

        var clicked = CharacterPanel.DrawWornRing(_worn, RingCenter, clickable: true);
        // A click on the pinned slot lets it go, a click on another moves the pin: with 4 pinned,
        // 4 gives -1 and 6 gives 6.
        if (clicked >= 0) _pinned = clicked == _pinned ? -1 : clicked;
        if (_pinned < 0) return;
        // A later reply may replace the array with a shorter one, so the pinned index is checked
        // before use.
        if (_pinned < _worn.Length)
            ItemInfoPopup.ShowPinned(
                CharacterPanel.WornSlotRect(_pinned, RingCenter), PinKeyBase + _pinned, _worn[_pinned], _details[_pinned], Loc.Array(Actions), _unpin, inspect: true);
        if (GuiShield.EatOutside(new Rect(0, 0, CharacterPanel.Width, Height))) _pinned = -1;
    }

    static Header Describe(PlayerInfoPacket info)
    {
        // Until the id catalog is loaded, role and faction stay empty. A player without a role is
        // shown by his base class, and the dot in the subtitle appears only between two parts that
        // both have text.
        var ids = IdCatalog.IsLoaded ? IdCatalog.Current : null;
        var role = ids == null ? "" : info.Role.IsNone ? ids.BaseClasses.DisplayName(info.BaseClass) : ids.Roles.DisplayName(info.Role);
        var faction = ids == null || info.Faction.IsNone ? "" : ids.Factions.DisplayName(info.Faction);
        var guild = info.GuildName.Length > 0 ? "<" + info.GuildName + ">" : "";
        return new Header(
            info.Name + Loc.T("   cấp ") + info.Level, role + (role.Length > 0 && guild.Length > 0 ? "  ·  " : "") + guild,
            new CharacterIdentity(info.Name, role, faction, info.Level, info.MaxHp, info.MaxMp));
    }

    AvatarLook? LookOfInfo()
    {
        if (Info is not { } info) return null;
        var look = new AvatarLook { Faction = info.Faction, Sex = info.Sex };
        for (var i = 0; i < _worn.Length; i++)
        {
            var item = _worn[i];
            if (item.IsEmpty) continue;
            // Weapons are told by kind alone, so with several of them the one in the highest slot
            // wins.
            if (item.Kind == ItemKind.Weapon)
                look = GlowOf(i) is { } glow
                    ? look with { WeaponItemId = item.Id, WeaponGlowSprite = glow.WeaponSprite, WeaponGlowAnim = glow.WeaponAnim }
                    : look with { WeaponItemId = item.Id };
            else if (item.Kind == ItemKind.Armor && ItemStatsText.Armor(item.Id)?.Slot.Key is { } slot)
                look = slot switch
                {
                    HatSlot => look with { HatItemId = item.Id },
                    BodyArmorSlot when GlowOf(i) is { } glow =>
                        look with { ArmorItemId = item.Id, ArmorGlowSprite = glow.ArmorSprite, ArmorGlowAnim = glow.ArmorAnim },
                    BodyArmorSlot => look with { ArmorItemId = item.Id },
                    _ => look,
                };
        }

        return look;
    }

    /// <summary>
    /// The glow depends on the item's detail, so the portrait gains it only after ApplyDetail has
    /// stored one with an enhancement above 0. The permille value becomes a fraction: 150 is looked
    /// up as 0.15.
    /// </summary>
    GlowTier? GlowOf(int slot) => GlowCatalog.IsLoaded && _details[slot] is { Found: true, EnhancePermille: > 0 } detail
        ? GlowCatalog.Current.For(detail.EnhancePermille / 1000.0)
        : null;

    void Forget()
    {
        (EntityId, Info, _name) = (0, null, "");
        (_worn, _pinned, _closeWanted, _seen) = ([], -1, false, null);
        _details.Forget();
        // The next player must not be shown with this one's face.
        _portrait.Release();
    }

    bool Same(string name) => CharacterNameRules.Same(_name, name);
}
