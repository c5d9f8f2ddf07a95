namespace Zor.Client;

/// <summary>What the buttons beside the small map show and do.</summary>
public sealed partial class ZorClient
{
    const int RankLevel = 15;
    const double GiftAnswerSeconds = 3;

    readonly GiftSparks _giftSparks = new();
    readonly Wording<int> _onlineGiftText = new(minutes => Loc.T("Quà ") + minutes + "ph");

    TopButtons? _topButtons;
    WorldBand? _topSparks;

    /// <summary>From the outermost button to the ribbon.</summary>
    Rect _topRowPlace;

    /// <summary>On touch screens the friends' and the guild's buttons are folded away, too.</summary>
    bool TopButtonsHaveBadge => _mail.HasBadge || _news.HasBadge || _attendanceReady || _onlineGiftReady
        || (TouchMenu.Wanted && (_social.FriendInviteCount > 0 || _social.GuildApplicants.Count > 0));

    void BuildTopButtons(Node parent)
    {
        _topButtons = new TopButtons(
            parent, () => SetTopButtonsCollapsed(!_topCollapsed), ToggleLeaderboard, _mail.Toggle, _news.Toggle, _firstTopUpPanel.Toggle, TakeDailyGift);
        _topSparks = new WorldBand(UiPlace.Child(parent, "Sparks"));
    }

    void TickTopButtons(Rect safe)
    {
        if (_topButtons is not { } buttons || _topSparks is not { } sparks) return;
        buttons.ShowRibbon(
            HudLayout.TopButtonsToggle(safe), _topCollapsed ? Loc.T("Mở") : Loc.T("Ẩn"), _topCollapsed && TopButtonsHaveBadge);
        buttons.SetOpen(!_topCollapsed);
        if (!_topCollapsed)
            buttons.ShowWindows(
                HudLayout.RankButton(safe), HudLayout.MailButton(safe), _mail.HasBadge, HudLayout.NewsButton(safe), _news.HasBadge);
        sparks.Begin();
        _topRowPlace = HudLayout.TopButtonsToggle(safe);
        if (!_topCollapsed) Reach(HudLayout.MailRowStart(safe));
        var (place, offer) = (0, !_topCollapsed && FirstTopUpState.ShowButton(_firstTopUp));
        buttons.ShowFirstTopUp(offer, HudLayout.FirstTopUpButton(safe));
        if (offer)
        {
            _giftSparks.Draw(sparks, HudLayout.FirstTopUpButton(safe));
            Reach(HudLayout.FirstTopUpButton(safe));
        }

        ShowGift(DailyGiftKind.Attendance, _attendanceReady, ArtLibrary.Sprite("Icon/System", 26), Loc.T("Điểm danh"));
        ShowGift(DailyGiftKind.Online, _onlineGiftReady, ArtLibrary.Sprite("Icon/Item", 324), _onlineGiftText.For(_onlineGiftMinutes));
        sparks.End();

        void ShowGift(DailyGiftKind kind, bool ready, Sprite? icon, string label)
        {
            if (!ready || _topCollapsed || _worldMap.Visible)
            {
                buttons.HideGift(kind);
                return;
            }

            var rect = DailyGiftRect(place++, safe);
            buttons.ShowGift(kind, rect, icon, label);
            _giftSparks.Draw(sparks, rect);
            Reach(rect);
        }

        void Reach(Rect button) => _topRowPlace = Rect.FromEdges(button.X, _topRowPlace.Y, _topRowPlace.Right, _topRowPlace.Bottom);
    }

    /// <summary>In a row to the left of the other buttons.</summary>
    Rect DailyGiftRect(int place, Rect safe)
    {
        var next = FirstTopUpState.ShowButton(_firstTopUp) ? HudLayout.FirstTopUpButton(safe) : HudLayout.MailRowStart(safe);
        return next with { X = next.X - (next.Width + 6) * (place + 1) };
    }

    /// <summary>The ranking button, on touch screens with those of the windows to its left.</summary>
    static Rect SecondRowPlace(Rect safe)
    {
        var rank = HudLayout.RankButton(safe);
        return TouchMenu.Wanted ? Rect.FromEdges(TouchMenu.RowRect.X, rank.Y, rank.Right, rank.Bottom) : rank;
    }

    void TakeDailyGift(DailyGiftKind kind)
    {
        if (Clock.Unscaled < _dailyGiftBusyUntil) return;
        _dailyGiftBusyUntil = Clock.Unscaled + GiftAnswerSeconds;
        Send(new DailyGiftIntentPacket { Kind = kind });
    }

    void ToggleLeaderboard()
    {
        if (Me is { Level: < RankLevel }) ShowNotice(Loc.T("Cấp ") + RankLevel + Loc.T(" mới xem được Bảng xếp hạng."));
        else _leaderboard.Toggle();
    }
}
