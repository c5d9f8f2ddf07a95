namespace Zor.Client;

/// <summary>What shows in the middle of the screen for a while: gains, the cast bar, a duel, and the button that picks up.</summary>
public sealed partial class ZorClient
{
    const float PickupLift = 150;

    /// <summary>The button goes with the last pile, or when the hero is led away; the next click was still meant for it, not for the ground.</summary>
    const double PickupRest = 1;

    WorldBand? _banners;
    UiHits? _bannerHits;
    DuelBar? _duelBar;
    UiButtonParts _pickup;
    UiKeyHint? _pickupKey;
    double _pickupShownAt = double.MinValue;

    /// <summary>On touch screens above the chat, and above the notices that wait there.</summary>
    Rect PickupButtonRect(Rect safe) =>
        new(safe.Center.X - 75, TouchMenu.Wanted ? Math.Min(_character.Chat.Panel.Bounds.Y - 62, NoticesTop - 40) : HudLayout.BottomOfContent(safe) - PickupLift, 150, 34);

    float NoticesTop => _character.Notices.Any ? _character.Notices.ButtonBounds(NoticesStandOn).Y : float.MaxValue;

    /// <summary>The chat; but an enlarged one doesn't lift them onto the buttons of a window.</summary>
    Rect NoticesStandOn => _panels.AnyOpen ? _character.Chat.Panel.UsualBounds : _character.Chat.Panel.Bounds;

    void BuildBanners(Node layer)
    {
        var root = UiPlace.Child(layer, "Banners");
        _banners = new WorldBand(UiPlace.Child(root, "Band"));
        _bannerHits = new UiHits(root, "Hits", _ => { });
        _duelBar = new DuelBar(root);
        _pickup = UiControls.Button(root, "Pickup", "", 14, PickUp);
        _pickup.Button.Repeats = true;
        _pickupKey = new UiKeyHint(_pickup.Root);
    }

    void TickBanners(bool hud)
    {
        if (_banners is not { } band || _bannerHits is not { } hits || _duelBar is not { } duel) return;
        var safe = HudLayout.Safe;
        var (place, now) = (PickupButtonRect(safe), Clock.Unscaled);
        _pickup.Root.Active = hud && AnythingToPickUp;
        if (_pickup.Root.Active) _pickupShownAt = now;
        band.Begin();
        hits.Begin();
        if (hud)
        {
            _connection.Gains.Draw(band, GainAnchor(safe), Clock.Now);
            DrawCastBar(band, safe);
            DrawWarScore(band, hits, safe);
            DrawEscortLine(band, hits, safe);
            if (!_pickup.Root.Active && now - _pickupShownAt < PickupRest) hits.Cover(place);
        }

        band.End();
        hits.End();
        if (duel.TakeSurrender()) SendDuelIntent(DuelAction.Surrender);
        duel.Tick(hud && _connection.Duel.Running, _connection.Duel.OpponentName, _connection.Duel.EndsAt - Clock.Now);

        if (!_pickup.Root.Active) return;
        UiPlace.At(_pickup.Root, place);
        _pickup.Label.Text = Loc.T("Nhặt");
        _pickupKey!.Show(place.Size, "X", bottom: false, alpha: 1);
    }

    /// <summary>Where the newest gain comes to rest: above the skills, and above the button that picks up.</summary>
    Vector2 GainAnchor(Rect safe)
    {
        var (below, gap) = TouchMenu.Wanted ? (_character.Chat.Panel.Bounds, _connection.AutoFight.Active ? 42 : 18) : (DesktopBarRect(safe), 40);
        var y = _pickup.Root.Active ? PickupButtonRect(safe).Y - 22 : below.Y - gap;
        if (TouchMenu.Wanted || _pickup.Root.Active) y = Math.Min(y, NoticesTop - 18);
        // A kill gives experience and gold. When the two don't fit below the cast bar, they stand above it.
        var cast = CastBarRect(safe);
        if (y - GainFeed.HeightOfTwo < cast.Bottom) y = Math.Min(y, cast.Y - 14);
        return new Vector2(below.Center.X, y);
    }
}
