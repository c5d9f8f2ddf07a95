namespace Zor.Client;

public sealed partial class ZorClient
{
    const float PlateWidth = 140, NameplateSize = 14, GuildPlateSize = 12, HeadPad = 0.35f, PetHeadPad = 0.25f;
    const float HpBarWidth = PlateWidth / 2.25f, HpBarHeight = 6, TitleArtHeight = 64;

    /// <summary>The colours of quality are meant for paper: small letters with a dark rim need lighter ones.</summary>
    const float PetNameLight = 0.45f;

    static readonly Color DeadNameColor = new(0.72f, 0.72f, 0.72f), TargetNameColor = Color.FromBytes(255, 235, 4), FoeHp = new(1, 0, 0);
    static readonly Color SelfNameColor = Color.FromBytes(232, 145, 0), DuelFoeNameColor = new(1, 0.3f, 0.25f), PartyMateNameColor = new(0.4f, 0.85f, 0.85f);
    static readonly Color GuildNameColor = new(1, 0.76f, 0.28f), MyGuildNameColor = new(0.3f, 0.92f, 0.42f);
    static readonly Color NameOutline = new(0, 0, 0, 0.9f), HpBarBack = new(0, 0, 0, 0.6f);

    /// <summary>The plates of this frame in drawing order, for clicks on names.</summary>
    readonly List<(int EntityId, Rect Rect, EntityKind Kind)> _nameplates = [];

    // "« title »" and "【guild】" by the bare name, so that a steady frame makes no texts.
    readonly Dictionary<string, string> _guildTexts = [];
    readonly Dictionary<string, Wording<string>> _titleTexts = [];

    /// <summary>A point of the world in GUI units; false behind the camera.</summary>
    bool TryProject(Vector3 point, out Vector2 gui)
    {
        gui = default;
        return _camera != null && WorldCamera.TryToGui(_camera, point, out gui);
    }

    void DrawNameplates(WorldBand band)
    {
        _nameplates.Clear();
        if (_world == null) return;
        DrawPetNames(band);
        foreach (var view in _world.All)
        {
            if (view.Body == null || !TryProject(WorldView.HeadAnchor(view, _camera, HeadPad), out var head)) continue;
            // At the edge of a map a fight may stand under the quest tracker. Its two sides always show there.
            band.Uncovered = view.EntityId == MyEntityId || view.EntityId == TargetId ? _questTracker!.Place : default;
            DrawNameplate(band, view, head);
        }

        band.Uncovered = default;
    }

    /// <summary>From the bottom up: health, name, guild, title.</summary>
    void DrawNameplate(WorldBand band, EntityView view, Vector2 head)
    {
        // Name and health show together or not at all.
        if (band.Hides(new Rect(head.X - HpBarWidth / 2, head.Y - 18, HpBarWidth, 18 + HpBarHeight))) return;
        var left = head.X - PlateWidth / 2;
        var isFoe = IsDuelOpponent(view.EntityId);
        var top = head.Y - (view.GuildName.Length > 0 ? 32 : 18);
        if (view is { Kind: EntityKind.Player, TitleId: not 0 } && GoodsCatalog.IsLoaded && GoodsCatalog.Current.TryGetTitle(view.TitleId, out var title))
        {
            top = DrawTitle(band, title, view.EntityId, new Vector2(head.X, top));
        }

        _nameplates.Add((view.EntityId, Rect.FromEdges(left, top - 2, left + PlateWidth, head.Y + 8), view.Kind));
        band.Text(new Rect(left, head.Y - 18, PlateWidth, 18), view.Name, NameplateSize, NameColor(view, isFoe),
            outline: new Outline(NameOutline));
        if (view.GuildName.Length > 0)
            band.Text(new Rect(left, head.Y - 32, PlateWidth, 16), GuildText(view.GuildName), GuildPlateSize,
                _character.Social.IsMyGuild(view.GuildName) ? MyGuildNameColor : GuildNameColor, outline: new Outline(NameOutline));
        if (view.MaxHp >= 1) DrawHealth(band, view, new Rect(head.X - HpBarWidth / 2, head.Y, HpBarWidth, HpBarHeight), isFoe);
    }

    /// <summary>A title's picture, or its name where it has none or would reach into the HUD; gives the upper edge.</summary>
    float DrawTitle(WorldBand band, GoodsTitleUse title, int entityId, Vector2 bottom)
    {
        if (TitleArt.Aspect(title) is > 0 and var aspect)
        {
            var width = aspect * TitleArtHeight;
            var picture = new Rect(bottom.X - width / 2, bottom.Y + 4 - TitleArtHeight, width, TitleArtHeight);
            if (!band.Hides(TitleArt.Painted(picture)))
            {
                TitleArt.Draw(band, picture, title, entityId);
                return picture.Y + TitleArtHeight / 5;
            }
        }

        var line = new Rect(bottom.X - 100, bottom.Y - 16, 200, 16);
        band.Text(line, TitleText(title.Name), 13, TitleArt.ColorOf(title), outline: new Outline(NameOutline));
        return line.Y;
    }

    Color NameColor(EntityView view, bool isFoe)
    {
        if (!view.IsAlive) return DeadNameColor;
        if (isFoe) return DuelFoeNameColor;
        if (view.EntityId == TargetId) return TargetNameColor;
        if (view.EntityId == MyEntityId) return SelfNameColor;
        return view.Kind == EntityKind.Player && _character.Social.IsPartyMate(view.Name) ? PartyMateNameColor : Color.White;
    }

    static void DrawHealth(WorldBand band, EntityView view, Rect bar, bool isFoe)
    {
        band.Fill(bar, HpBarBack);
        var ratio = Math.Clamp((float)view.Hp / view.MaxHp, 0, 1);
        if (view.Kind != EntityKind.Monster && !isFoe) HudPaint.Gradient(band, bar, ratio, UiGradient.HpTexture, Color.White);
        else if (ratio > 0) band.Fill(bar with { Width = bar.Width * ratio }, FoeHp);
    }

    void DrawPetNames(WorldBand band)
    {
        foreach (var view in _world!.All)
        {
            if (view is not { Pet: { } pet, PetName.Length: > 0 }) continue;
            if (!TryProject(pet.HeadAnchor(_camera, PetHeadPad), out var head)) continue;
            head = PetNamePlace(band, view, head);
            band.Text(new Rect(head.X - PlateWidth / 2, head.Y - 16, PlateWidth, 16), view.PetName, GuildPlateSize, Color.Lerp(PetPanel.QualityColor(view.PetQuality), Color.White, PetNameLight),
                outline: new Outline(NameOutline));
        }
    }

    /// <summary>Over its head, but where its owner's name and health are, above or beside them, whichever is nearer.</summary>
    Vector2 PetNamePlace(WorldBand band, EntityView owner, Vector2 head)
    {
        const float littleWay = 10;
        if (!TryProject(WorldView.HeadAnchor(owner, _camera, HeadPad), out var plate)) return head;
        var width = Math.Max(HpBarWidth, band.Width(owner.Name, NameplateSize));
        var top = plate.Y - 18;
        if (owner.GuildName.Length > 0) (width, top) = (Math.Max(width, band.Width(GuildText(owner.GuildName), GuildPlateSize)), plate.Y - 32);
        var room = (width + band.Width(owner.PetName, GuildPlateSize)) / 2 + 4;
        var aside = head.X - plate.X;
        if (head.Y <= top || head.Y - 16 >= plate.Y + HpBarHeight || Math.Abs(aside) >= room) return head;
        return head.Y - top <= littleWay ? head with { Y = top } : head with { X = plate.X + (aside < 0 ? -room : room) };
    }

    string GuildText(string name)
    {
        if (!_guildTexts.TryGetValue(name, out var text)) _guildTexts[name] = text = "【" + name + "】";
        return text;
    }

    string TitleText(string name)
    {
        if (!_titleTexts.TryGetValue(name, out var text)) _titleTexts[name] = text = new Wording<string>(title => "« " + Loc.T(title) + " »");
        return text.For(name);
    }

    /// <summary>The nameplate drawn last under a GUI point.</summary>
    bool NameplateAt(Vector2 point, out int entityId, out EntityKind kind)
    {
        for (var i = _nameplates.Count - 1; i >= 0; i--)
        {
            if (!_nameplates[i].Rect.Contains(point)) continue;
            (entityId, _, kind) = _nameplates[i];
            return true;
        }

        (entityId, kind) = (0, default);
        return false;
    }
}
