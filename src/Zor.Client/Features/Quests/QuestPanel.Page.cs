/*
 * Lays out and draws the page of a single quest and turns its buttons into requests that the panel
 * hands on. TellPage writes the texts and reward cells, the height getters measure them so that
 * Bounds can size the window, and DrawPage then fills that window from top to bottom. Measuring
 * and drawing count the same gaps separately, so the two have to change together. The status is
 * the one that Refresh stored, and the chosen reward is an index that the grid sets and the submit
 * button sends.
 */
namespace Zor.Client;

/// <summary>The page of one quest.</summary>
public sealed partial class QuestPanel
{
    const int RewardsPerRow = 8;
    /// <summary>
    /// A row takes 58.4: the cell of 38.4, a gap of 1, the caption of 16 and 3 to spare.
    /// </summary>
    const float RewardPitch = 56, RewardWidth = 48, RewardHeight = 38.4f, RewardRowHeight = 58.4f, RewardCaption = 16, RewardsTitle = 20;
    const float CaptionGap = 6, AbandonWidth = 130, LeastStory = 60;

    /// <param name="X">Where its cell begins in the row.</param>
    /// <param name="Room">The width of its caption.</param>
    readonly record struct Reward(SlotView Slot, string Name, string Caption, float X, float Room);

    sealed record PageTexts(string Story, string Tags, string Aim, string SubmitLabel, Reward[] Rewards, Reward[] Choices);

    /// <summary>
    /// TellPage also reads the log, the level and the status, which the key doesn't hold; _changes
    /// stands for them, so a change of these has to go through Refresh.
    /// </summary>
    readonly Wording<(QuestDefinition Quest, int Changes, int EscortSeconds), PageTexts> _pageTexts;
    QuestStatus _status;

    /// <summary>The chosen one of the rewards to choose from; -1 for none.</summary>
    int _choice = -1;

    /// <summary>How far the story was scrolled; each begins at its top.</summary>
    (string Story, Vector2 Scroll) _read;

    /// <summary>The reward under the pointer, whose caption may be cut.</summary>
    string _pointedReward = "";

    /// <summary>The quest that is shown, or was last.</summary>
    public QuestDefinition? Quest { get; private set; }

    /// <summary>
    /// DrawPage uses 136 beside the aim, story and rewards: 66 down to the story, 8 before the
    /// action button, and two buttons of 28 with 6 between. The 144 added here leave 8 under the
    /// last button.
    /// </summary>
    float PageHeight => Quest == null ? 0 : AimHeight + StoryHeight + 80 + RewardsHeight + 30 + Row + 6;

    /// <summary>
    /// Needs a quest, which PageHeight checks before it measures. EscortSeconds stays -1 without an
    /// escort and changes once a second during one, so the countdown in the aim keeps up.
    /// </summary>
    PageTexts Texts => _pageTexts.For((Quest!, _changes, EscortSeconds));

    /// <summary>One line, but for a long aim.</summary>
    float AimHeight
    {
        get
        {
            // Bounds can ask for this height before anything was drawn, when the style would still
            // be null.
            EnsureStyles();
            return Math.Max(20, _dim.Height(Texts.Aim, Width - 2 * Pad));
        }
    }

    float StoryHeight
    {
        get
        {
            EnsureStyles();
            return _body.Height(Texts.Story, Width - 2 * Pad) + 8;
        }
    }

    /// <summary>
    /// Mirrors DrawRewards: a heading and a grid for what is given, and another pair only if there
    /// is something to choose. The first heading counts even when its own grid is empty.
    /// </summary>
    float RewardsHeight => Quest is not { } quest || quest.RewardItems.Count + quest.ChooseItems.Count == 0 ? 0
        : GridHeight(quest.RewardItems.Count) + RewardsTitle + (quest.ChooseItems.Count > 0 ? GridHeight(quest.ChooseItems.Count) + RewardsTitle : 0) + 6;

    /// <summary>
    /// Whole-number division rounds up to full rows: 8 cells give 15 / 8 = 1 row, 9 give 16 / 8 = 2
    /// rows or 116.8, and none give 0.
    /// </summary>
    static float GridHeight(int cells) => (cells + RewardsPerRow - 1) / RewardsPerRow * RewardRowHeight;

    /// <summary>What is said when somebody is met isn't told before.</summary>
    static string StoryOf(QuestDefinition quest, QuestStatus status, bool atSubmitter) => status switch
    {
        QuestStatus.Ready when quest.Kind == QuestKind.Talk && !atSubmitter => quest.ProgressText,
        QuestStatus.Ready or QuestStatus.Done or QuestStatus.DoneToday => quest.DoneText,
        QuestStatus.InProgress => quest.ProgressText,
        QuestStatus.Closed => Loc.T("Sự kiện này hiện không mở."),
        _ => quest.OfferText,
    };

    PageTexts TellPage(QuestDefinition quest)
    {
        // Experience depends on the level and the local date, so the log works it out, while the
        // gold is taken from the quest as it stands.
        var experience = _log.ExperienceOf(quest, Level, QuestCatalog.DayNumber(DateOnly.FromDateTime(DateTime.Now)));
        return new PageTexts(
            StoryOf(quest, _status, Keeper?.Key == quest.SubmitKey), NpcFunctionText.Tags(quest, _log.TimesToday(quest.Id)),
            ObjectiveOf(quest) + "   ·   " + Money.Format(experience) + Loc.T(" kinh nghiệm, ") + Money.Format(quest.RewardGold) + Loc.T(" vàng"),
            Loc.T("Đi tới ") + NpcFunctionText.NpcName(quest.SubmitKey) + Loc.T(" để trả"),
            [.. quest.RewardItems.Chunk(RewardsPerRow).SelectMany(ShowRow)], [.. quest.ChooseItems.Chunk(RewardsPerRow).SelectMany(ShowRow)]);
    }

    /// <summary>Each reward gets as much room as its name needs; only where the row is too short, the longest names are cut.</summary>
    Reward[] ShowRow(QuestRewardItem[] items)
    {
        // Chunk yields no empty rows, so Max below has something to look at.
        EnsureStyles();
        string[] names = [.. items.Select(NpcFunctionText.RewardName)];
        float[] widths = [.. names.Select(name => Math.Max(RewardPitch, _caption.Size(name).X + CaptionGap))];
        // The widest room allowed shrinks by 4 until the row fits into 480 - 28 = 452. With one
        // name of 100 and seven of 56 the sum is 492; at a limit of 60 it is 452 and the loop
        // ends. Eight cells at the least pitch take 448, so a full row always fits.
        var widest = widths.Max();
        while (widest > RewardPitch && widths.Sum(width => Math.Min(width, widest)) > Width - 2 * Pad) widest = Math.Max(RewardPitch, widest - 4);

        var row = new Reward[items.Length];
        // X starts again at 0 for each row, which DrawGrid relies on when it finds the row by
        // dividing the index.
        var x = 0f;
        for (var i = 0; i < row.Length; i++)
        {
            var room = Math.Min(widths[i], widest);
            row[i] = new(SlotOf(items[i]), names[i], Shorten(names[i], room), x, room);
            x += room;
        }

        return row;
    }

    static SlotView SlotOf(QuestRewardItem reward)
    {
        // While a catalogue isn't loaded, or doesn't know the key, id and durability stay at their
        // defaults and the cell is still made. Goods have no durability, hence the 0.
        var (id, durability) = reward.Kind switch
        {
            ItemKind.Weapon => WeaponCatalog.IsLoaded && WeaponCatalog.Current.TryGet(reward.Key, out var weapon) ? (weapon.Id, weapon.Durability) : default,
            ItemKind.Goods => GoodsCatalog.IsLoaded && GoodsCatalog.Current.TryGet(reward.Key, out var goods) ? (goods.Id, 0) : default,
            _ => ItemCatalog.IsLoaded && ItemCatalog.Current.TryGet(reward.Key, out var item) ? (item.Id, item.Durability) : default,
        };
        return new(reward.Kind, id, Math.Max(1, reward.Count), durability, 0);
    }

    string Shorten(string name, float room)
    {
        EnsureStyles();
        var caption = name;
        // Drops one more letter per turn until the caption fits. At least one letter stays before
        // the "…", even if that is still too wide, and a name of one letter is returned whole.
        for (var length = name.Length - 1; length > 0 && _caption.Size(caption).X > room; length--) caption = name[..length].TrimEnd() + "…";
        return caption;
    }

    void DrawPage(Rect box, QuestDefinition quest)
    {
        UiFrame.Title(box, quest.DisplayName, InkOf(quest));
        var line = new Rect(box.X + Pad, box.Y + Top, box.Width - 2 * Pad, 18);
        Gui.Label(line, Texts.Tags, _dimCentre);
        var aim = line with { Y = line.Y + 20, Height = AimHeight };
        Gui.Label(aim, Texts.Aim, _dim);
        // One that is too long for the screen scrolls, so that the buttons stay on it.
        var (height, tooMuch) = (StoryHeight, Math.Max(0, PageHeight - box.Height));
        // Only the story gives way when the page is too tall. A story of 300 on a page 100 too
        // tall gets 200 and scrolls; one of 120 gets 60 instead of 20; one of 40 keeps its 40 and
        // doesn't scroll.
        var story = line with { Y = aim.Bottom + 2, Height = Math.Max(height - tooMuch, Math.Min(height, LeastStory)) };
        DrawStory(story, scrolls: story.Height < height);
        var button = line with { Y = DrawRewards(line with { Y = story.Bottom }) + 8, Height = Row };
        DrawAction(button, quest);
        if (UiButton.Exact(button.Moved(0, Row + 6), Loc.T("Đóng"))) Close();
    }

    void DrawStory(Rect area, bool scrolls)
    {
        EnsureStyles();
        // A new text, such as the progress text after the offer, starts at its top; the same text
        // keeps its scroll from one drawing to the next.
        if (_read.Story != Texts.Story) _read = (Texts.Story, default);
        if (!scrolls)
        {
            Gui.Label(area, _read.Story, _body);
            return;
        }

        // The bar takes some of the width, so the text wraps earlier and its height has to be
        // measured anew instead of taken from StoryHeight.
        var text = new Rect(0, 0, area.Width - BarRoom, _body.Height(_read.Story, area.Width - BarRoom));
        _read.Scroll = TouchScroll.Begin(area with { Height = area.Height - 6 }, _read.Scroll, text);
        Gui.Label(text, _read.Story, _body);
        TouchScroll.End(true);
    }

    void DrawAction(Rect rect, QuestDefinition quest)
    {
        // Statuses without a case get no action button, only the one that closes. The order of the
        // two Ready cases matters: the first catches a page opened at another NPC, and the second
        // also serves one opened at none.
        switch (_status)
        {
            case QuestStatus.Ready when Keeper is { } keeper && keeper.Key != quest.SubmitKey:
                if (UiButton.Exact(rect, Texts.SubmitLabel)) GoTo(quest, quest.SubmitKey);
                break;
            case QuestStatus.Ready:
                // A choice is demanded only where there is something to choose; otherwise _choice
                // is still -1 and is sent as 0.
                var chosen = Texts.Choices.Length == 0 || _choice >= 0;
                if (UiButton.Exact(rect, chosen ? Loc.T("Trả nhiệm vụ") : Loc.T("Chọn một món thưởng ở trên"), chosen))
                    Act(QuestAction.Submit, quest, Math.Max(0, _choice));
                break;
            case QuestStatus.InProgress:
                // The finger that has just taken the quest lies in the middle: there the way leads on.
                if (UiButton.Exact(rect with { Width = rect.Width - AbandonWidth - 6 }, Loc.T("Đi tới"))) GoTo(quest, "");
                // Begins at 322 of the 452, so the middle at 226 belongs to the button before it.
                if (UiButton.Exact(rect with { X = rect.Right - AbandonWidth, Width = AbandonWidth }, Loc.T("Bỏ nhiệm vụ"))) Act(QuestAction.Abandon, quest);
                break;
            case QuestStatus.Available:
                var setsOff = quest.Kind == QuestKind.Escort && quest.EscortStartNpc.Length == 0;
                if (UiButton.Exact(rect, setsOff ? Loc.T("Nhận — bắt đầu hộ tống") : Loc.T("Nhận nhiệm vụ"))) Act(QuestAction.Accept, quest);
                break;
        }
    }

    /// <returns>Where the rewards end.</returns>
    float DrawRewards(Rect line)
    {
        var (rewards, choices) = (Texts.Rewards, Texts.Choices);
        if (rewards.Length + choices.Length == 0) return line.Y;
        EnsureStyles();
        Gui.Label(line, Loc.T("Phần thưởng:"), _bold);
        // Drawn before the grids below find out what is pointed at, so it shows the name noted by
        // the previous painting. It is then cleared, and only a painting pass clears or sets it,
        // so that other passes can't lose it.
        Gui.Label(line with { X = line.X + 100, Width = line.Width - 100 }, _pointedReward, _objectiveStyle);
        if (Gui.Painting) _pointedReward = "";
        line.Y = DrawGrid(rewards, line.X, line.Y + RewardsTitle, false);
        if (choices.Length == 0) return line.Y;
        Gui.Label(line, Loc.T("Chọn MỘT trong (bấm ô):"), _dim);
        return DrawGrid(choices, line.X, line.Y + RewardsTitle, true);
    }

    float DrawGrid(Reward[] rewards, float x, float y, bool choose)
    {
        for (var i = 0; i < rewards.Length; i++)
        {
            var cell = new Rect(x + rewards[i].X, y + i / RewardsPerRow * RewardRowHeight, RewardWidth, RewardHeight);
            // The index runs on across rows and follows the order of quest.ChooseItems, as Chunk
            // and SelectMany keep it. Cells can be chosen only while the quest is ready, though a
            // choice made stays marked.
            if (ItemView.DrawCell(cell, rewards[i].Slot, choose && _status == QuestStatus.Ready, choose && i == _choice)) _choice = i;
            if (ItemInfoPopup.HoverOpens)
            {
                // Beside the window, whose buttons stay free.
                if (Gui.Hovers(cell)) PointAt(rewards[i], cell with { X = Bounds.X, Width = Width });
            }
            else if (choose && i == _choice)
            {
                // Where nothing hovers, what is chosen tells about itself, and leaves free what else there is to choose.
                PointAt(rewards[i], Rect.FromEdges(x, y - RewardRowHeight - 2 * RewardsTitle, x + rewards[^1].X + rewards[^1].Room, y + RewardHeight));
            }

            // At the least room of 56 the caption reaches 4 beyond the cell of 48 on both sides,
            // which centres it.
            Gui.Label(new Rect(cell.X - 4, cell.Bottom + 1, rewards[i].Room, RewardCaption), rewards[i].Caption, _caption);
        }

        return y + GridHeight(rewards.Length);
    }

    void PointAt(Reward reward, Rect anchor)
    {
        if (Gui.Painting) _pointedReward = reward.Name;
        ItemInfoPopup.Show(anchor, reward.Slot, ItemInfoPopup.Pristine(reward.Slot), compare: true, beside: true);
    }
}
