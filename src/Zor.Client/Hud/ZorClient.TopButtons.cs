namespace Zor.Client;

/// <summary>What the buttons beside the small map show and do.</summary>
public sealed partial class ZorClient
{
    const string TopCollapsedKey = "zor.hud.topCollapsed";

    readonly GiftSparks _giftSparks = new();
    readonly Wording<int> _onlineGiftText = new(minutes => Loc.T("Quà ") + minutes + Loc.T("ph"));
    TopButtons? _topButtons;
    WorldBand? _topSparks;

    /// <summary>From the outermost button to the ribbon.</summary>
    Rect _topRowPlace;

    /// <summary>The row below it, as far as its buttons reach.</summary>
    Rect _secondRowPlace;

    bool _topCollapsed;

    /// <summary>On touch screens the friends' and the guild's buttons are folded away, too.</summary>
    bool TopButtonsHaveBadge => _connection.Mail.HasBadge || _character.News.HasBadge || _character.Gifts.AttendanceReady || _character.Gifts.OnlineReady
        || (TouchMenu.Wanted && (_character.Social.FriendInviteCount > 0 || _character.Social.GuildApplicants.Count > 0));

    void BuildTopButtons(Node parent)
    {
        // Behind the buttons, whose labels reach beyond their rims.
        _topSparks = new WorldBand(UiPlace.Child(parent, "Sparks"));
        var (mail, news, offer) = (_connection.Mail, _character.News, _character.FirstTopUp.Panel);
        _topButtons = new TopButtons(
            parent, () => SetTopButtonsCollapsed(!_topCollapsed), ToggleLeaderboard,
            () => Turn(mail, mail.Toggle), () => Turn(news, news.Toggle), () => Turn(offer, offer.Toggle), TakeDailyGift);
    }

    void TickTopButtons(Rect safe)
    {
        var gifts = _character.Gifts;
        if (_topButtons is not { } buttons || _topSparks is not { } sparks) return;
        buttons.ShowRibbon(
            HudLayout.TopButtonsToggle(safe), _topCollapsed ? Loc.T("Mở") : Loc.T("Ẩn"), _topCollapsed && TopButtonsHaveBadge);
        buttons.SetOpen(!_topCollapsed);
        if (!_topCollapsed)
            buttons.ShowWindows(
                HudLayout.RankButton(safe), HudLayout.MailButton(safe), _connection.Mail.HasBadge, HudLayout.NewsButton(safe), _character.News.HasBadge);
        sparks.Begin();
        (_topRowPlace, _secondRowPlace) = (HudLayout.TopButtonsToggle(safe), SecondRowPlace(safe));
        if (!_topCollapsed) Reach(HudLayout.MailRowStart(safe));
        var (place, offer) = (0, !_topCollapsed && FirstTopUpState.ShowButton(_character.FirstTopUp.Gift));
        buttons.ShowFirstTopUp(offer, HudLayout.FirstTopUpButton(safe));
        if (offer)
        {
            _giftSparks.Draw(sparks, HudLayout.FirstTopUpButton(safe));
            Reach(HudLayout.FirstTopUpButton(safe));
        }

        if (TouchMenu.Wanted && ChaosButtonShowing) Reach(ChaosButtonRect);
        ShowGift(DailyGiftKind.Attendance, gifts.AttendanceReady, ArtLibrary.Sprite(ArtFolder.IconSystem, 26), Loc.T("Điểm danh"));
        ShowGift(DailyGiftKind.Online, gifts.OnlineReady, ArtLibrary.Sprite(ArtFolder.IconItem, 324), _onlineGiftText.For(gifts.OnlineMinutes));
        sparks.End();

        void ShowGift(DailyGiftKind kind, bool ready, Sprite? icon, string label)
        {
            if (!ready || _topCollapsed || _character.WorldMap.Visible)
            {
                buttons.HideGift(kind);
                return;
            }

            var rect = DailyGiftRect(place++, safe);
            buttons.ShowGift(kind, rect, icon, label);
            _giftSparks.Draw(sparks, rect);
            Reach(rect);
        }

        void Reach(Rect button)
        {
            ref var row = ref button.Y < _secondRowPlace.Y ? ref _topRowPlace : ref _secondRowPlace;
            row = Rect.FromEdges(button.X, row.Y, row.Right, row.Bottom);
        }
    }

    /// <summary>In a row to the left of the other buttons; on touch screens in the second row, since the first would reach under the target's plate.</summary>
    Rect DailyGiftRect(int place, Rect safe)
    {
        var next = !TouchMenu.Wanted ? OfferedTopRowStart(safe) : ChaosButtonShowing ? ChaosButtonRect : TouchMenu.FirstInRow;
        return next with { X = next.X - (next.Width + 6) * (place + 1) };
    }

    /// <summary>The outermost button that stands there for longer than a gift: the first top-up's while it is offered.</summary>
    Rect OfferedTopRowStart(Rect safe) =>
        FirstTopUpState.ShowButton(_character.FirstTopUp.Gift) ? HudLayout.FirstTopUpButton(safe) : HudLayout.MailRowStart(safe);

    /// <summary>The ranking button, on touch screens with those of the windows to its left.</summary>
    static Rect SecondRowPlace(Rect safe)
    {
        var rank = HudLayout.RankButton(safe);
        return TouchMenu.Wanted ? Rect.FromEdges(TouchMenu.RowRect.X, rank.Y, rank.Right, rank.Bottom) : rank;
    }

    void LoadTopButtonsCollapsed() => _topCollapsed = Preferences.GetInt(TopCollapsedKey) == 1;

    void SetTopButtonsCollapsed(bool collapsed) => Preferences.SetInt(TopCollapsedKey, (_topCollapsed = collapsed) ? 1 : 0);
}
