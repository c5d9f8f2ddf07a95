/*
 * Draws the guild war from the state that the server sent: schedule, countdown, registration,
 * entry, boxes to give away and past matches. DrawWar works from top to bottom, moving row down
 * past each part that is shown, so absent parts leave no gap. The remaining times are counted down
 * here from the moment the state arrived. DrawBoxes needs the roster and asks for it if it is
 * empty; every wish goes out through Ask.
 */
namespace Zor.Client;

/// <summary>The war of the guilds: its schedule, registration, entry, the boxes won and the matches fought.</summary>
public sealed partial class GuildPanel
{
    const float BoxesHeight = 96, LeastHistory = 44, MostHistory = 200;

    readonly Wording<(int Days, int Start)> _scheduleText = new(told => GuildText.Schedule(told.Days, told.Start));
    /// <summary>
    /// The seconds are told only before the fighting starts. During it the round is told instead,
    /// and round 0 is left out.
    /// </summary>
    readonly Wording<(bool Fighting, int Round, int Seconds)> _phaseText = new(told => !told.Fighting
        ? Loc.T("Khai giải sau ") + GuildText.Duration(told.Seconds)
        : Loc.T("GIẢI ĐANG ĐÁNH") + (told.Round == 0 ? "" : Loc.T(" — vòng ") + told.Round));
    readonly Wording<(bool Registered, int Count, long Cost)> _registeredText = new(told =>
        (told.Registered ? Loc.T("Bang đã báo danh buổi kế tiếp.") : Loc.T("Bang chưa báo danh.")) + " · " + told.Count
        + Loc.T(" bang đã báo danh · phí ") + Money.Format(told.Cost) + Loc.T(" từ quỹ"));
    readonly Wording<int> _lockText = new(minutes => SocialText.EventLocked(minutes) + Loc.T("."));
    readonly Wording<(int Boxes, bool Gives)> _boxesText = new(told =>
        Loc.T("Hộp quà bang chiến chưa phát: ") + told.Boxes + (told.Gives ? Loc.T(" — chọn thành viên nhận:") : Loc.T(" (bang chủ phát)")));
    readonly Wordings<(GuildWarResult Result, string Opponent)> _matches = new(told => told.Result switch
    {
        GuildWarResult.Won => Loc.T("THẮNG"),
        GuildWarResult.Lost => "thua",
        _ => Loc.T("hoà"),
    } + " — " + Loc.T(told.Opponent));
    readonly Wordings<int> _matchAges = new(GuildText.Age);

    Vector2 _boxesScroll, _historyScroll;
    /// <summary>
    /// Remembers that the roster was asked for. DrawBoxes runs on every draw and would otherwise
    /// send the request each time until the answer comes.
    /// </summary>
    bool _boxesAskedRoster;

    void DrawWar(Rect area, SocialState social)
    {
        var row = area with { Height = Row };
        if (!social.HasWarState)
        {
            Gui.Label(row, Loc.T("Đang hỏi máy chủ…"), _lineDim);
            return;
        }

        // Whole seconds since the state came. If it said 90 and arrived 12.7 seconds ago, passed
        // is 12 and the countdown shows 78.
        var (war, passed) = (social.WarState, (int)(Clock.Now - social.WarStateAt));
        // isPresident holds what GuildRules allows for registering, whereas DrawBoxes compares the
        // rank itself.
        var (isPresident, fights) = (GuildRules.CanRegisterWar(social.GuildRank), war.Phase == GuildWarPhase.Fighting);
        var schedule = _scheduleText.For((war.DaysMask, war.StartMinute));
        // The schedule may wrap, so its height is measured, and all that follows is placed below
        // it.
        row.Height = MathF.Ceiling(_dim.Height(schedule, row.Width)) + 2;
        Gui.Label(row, schedule, _dim);
        row = row with { Y = row.Bottom + 6, Height = Row };
        // Held at zero once the time has run out, until a newer state arrives.
        Gui.Label(row, _phaseText.For((fights, war.Round, Math.Max(0, war.SecondsToNext - passed))), _title);
        row.Y += 24;
        Gui.Label(row, _registeredText.For((war.Registered, war.RegisteredCount, war.RegisterCost)), _centred);
        row.Y += 26;

        // The notice takes up room only while some of the lock remains after the seconds passed.
        if (war.EventLockSeconds - passed is > 0 and var locked)
        {
            // Rounds up to full minutes: 1 and 60 seconds both give 1, and 61 give 2. The notice
            // so never tells 0 minutes.
            Gui.Label(row with { Height = 44 }, _lockText.For((locked + 59) / 60), _warning);
            row.Y += 48;
        }

        if (war.CanEnter)
        {
            Gui.Color = UiSkin.LightGold;
            if (UiButton.Exact(row with { Height = 26 }, Loc.T("Vào chiến trường (đang đếm ngược)"))) Ask(GuildAction.WarEnter);
            // The colour applies to all that is drawn afterwards, so it must be set back or the
            // rest of the window would be tinted.
            Gui.Color = Color.White;
            row.Y += 32;
        }

        // A missing right is told before a running war. A guild that has registered already keeps
        // the usual label, and the button is merely closed.
        var label = !isPresident ? Loc.T("Chỉ bang chủ báo danh được")
            : fights ? Loc.T("Giải đang đánh — báo danh sau khi kết thúc") : Loc.T("Báo danh bang chiến");
        if (UiButton.Exact(row with { Height = 24 }, label, isPresident && !fights && !war.Registered)) Ask(GuildAction.WarRegister);
        row.Y += 30;
        if (war.Boxes > 0) row.Y = DrawBoxes(row, war.Boxes, social);
        Gui.Label(row, Loc.T("Lịch sử:"), _lineDim);
        // The history takes what is left, within limits: an area ending at 500 with the row ending
        // at 350 leaves 146. With less than 44 left it still gets 44 and reaches below the area.
        DrawHistory(row with { Y = row.Bottom, Height = Math.Clamp(area.Bottom - row.Bottom - 4, LeastHistory, MostHistory) }, war.History);
    }

    /// <returns>Where what follows begins.</returns>
    float DrawBoxes(Rect row, int boxes, SocialState social)
    {
        var gives = social.GuildRank == GuildRank.President;
        Gui.Label(row, _boxesText.For((boxes, gives)), _gold);
        row.Y += 24;
        // Others than the president see the number of boxes but no list, so little room is used.
        if (!gives) return row.Y + 4;
        // An empty roster is taken as not yet loaded.
        if (social.Roster.Count == 0)
        {
            if (!_boxesAskedRoster) Ask(GuildAction.RequestRoster);
            _boxesAskedRoster = true;
            Gui.Label(row, Loc.T("Đang lấy danh sách thành viên…"), _lineDim);
            return row.Y + 28;
        }

        var (view, inner) = (row with { Height = BoxesHeight }, row.Width - BarRoom);
        _boxesScroll = TouchScroll.Begin(view, _boxesScroll, new Rect(0, 0, inner, Math.Max(view.Height, Pitch * social.Roster.Count)));
        for (var i = 0; i < social.Roster.Count; i++)
        {
            var name = social.Roster[i].Name;
            Gui.Label(new Rect(2, Pitch * i, inner - 70, Row), name, _line);
            // The number of boxes is not lowered here; it changes with the next state from the
            // server.
            if (UiButton.Exact(new Rect(inner - 64, Pitch * i, 62, Row), Loc.T("Phát"))) Ask(GuildAction.WarGiveBox, name);
        }

        TouchScroll.End(true);
        return view.Bottom + 8;
    }

    void DrawHistory(Rect view, GuildWarHistoryEntry[] matches)
    {
        var inner = view.Width - BarRoom;
        // One row is the least height, so that the line for an empty history has its place.
        _historyScroll = TouchScroll.Begin(view, _historyScroll, new Rect(0, 0, inner, Math.Max(Row, Pitch * matches.Length)));
        if (matches.Length == 0) Gui.Label(new Rect(2, 0, inner, Row), Loc.T("Chưa đánh trận nào."), _lineDim);
        for (var i = 0; i < matches.Length; i++)
        {
            var (match, row) = (matches[i], new Rect(2, Pitch * i, inner - 110, Row));
            // Whatever is neither won nor lost gets the plain style, matching the wording of
            // _matches, which calls it a draw.
            var style = match.Result switch { GuildWarResult.Won => _won, GuildWarResult.Lost => _lost, _ => _line };
            Gui.Label(row, _matches.For(i, (match.Result, match.Opponent)), style);
            Gui.Label(row with { X = inner - 106, Width = 106 }, _matchAges.For(i, match.MinutesAgo), _lineDim);
        }

        TouchScroll.End(true);
    }
}
