/*
 * Puts the question whether to teleport to a goal on another map, and acts on the answer.
 * AskToTeleport writes the texts once and stores them as a TravelAsk in the connection's journey.
 * DrawTeleportAsk lays that record out anew on each pass and drops it when it no longer applies.
 * Both buttons end in StartAutoTravel: a teleport is sent before the walk begins and only shortens
 * it.
 */
namespace Zor.Client;

/// <summary>The question whether to teleport to a far goal or to walk there.</summary>
public sealed partial class ZorClient
{
    const float AskPad = 14;

    /// <summary>A goal on another map, and what the question says about it.</summary>
    internal sealed record TravelAsk(string MapKey, double X, double Y, NpcDefinition? Npc, int Realm, int Node)
    {
        /// <summary>
        /// TravelOrAsk leaves the texts empty and AskToTeleport fills them in. An empty text takes
        /// up no height in the box.
        /// </summary>
        public string Title { get; init; } = "";
        public string Story { get; init; } = "";
        public string Goal { get; init; } = "";
        public string Question { get; init; } = "";
        /// <summary>
        /// Fixed when the question is put; it sets the button's label and whether a press needs a
        /// stone.
        /// </summary>
        public bool Free { get; init; }
    }

    static GuiStyle? _askTitleStyle, _askStyle;
    static readonly Color AskStoryColor = new(0.86f, 0.84f, 0.8f), AskTodoColor = new(0.6f, 0.95f, 0.65f);

    /// <summary>The question gives way to any window, and to the question how to revive.</summary>
    bool CanAskToTeleport => !_panels.AnyOpen && !_panels.AnyMenuOpen && Me is not { IsAlive: false };

    void AskToTeleport(TravelAsk goal, QuestDefinition? quest, bool accepted)
    {
        var vip = _character.Vip;
        if (WorldMapCatalog.Current.NodeAt(goal.Realm, goal.Node) is not { } node) return;
        var place = goal.Npc == null ? node.DisplayName : goal.Npc.DisplayName + " (" + node.DisplayName + ")";
        // The texts are a snapshot, so the counts in them stand still while the question is open.
        // FreeTeleports of -1 reads as unlimited, 3 as three left today, and 0 names the stones in
        // the bag instead.
        _connection.Journey.Ask = goal with
        {
            Free = vip.FreeTeleports != 0,
            Title = quest?.DisplayName ?? "",
            Story = quest == null ? "" : AskStory(quest, accepted),
            Goal = quest == null ? "" : AskTodo(quest, accepted),
            Question = vip.FreeTeleports == 0
                ? Loc.T("Dùng 1 Đá Dịch Chuyển để tới ") + place + Loc.T("?\nĐang có ") + TicketCount() + Loc.T(" viên.")
                : Loc.T("Dịch chuyển miễn phí (VIP) tới ") + place + Loc.T("?\nHôm nay còn ")
                    + (vip.FreeTeleports < 0 ? Loc.T("không giới hạn") : vip.FreeTeleports + Loc.T(" lượt")) + Loc.T("."),
        };
    }

    static string AskStory(QuestDefinition quest, bool accepted) => accepted && quest.ProgressText.Length > 0 ? quest.ProgressText : quest.OfferText;

    string AskTodo(QuestDefinition quest, bool accepted)
    {
        // A quest not yet accepted sends the player to its giver first, so its objective is shown
        // with a progress of 0.
        if (!accepted)
            return Loc.T("Cần làm: tới ") + NpcFunctionText.NpcName(quest.GiverKey) + Loc.T(" nhận nhiệm vụ.\nSau đó: ")
                + NpcFunctionText.Objective(quest, 0);
        if (Ready(quest)) return Loc.T("Cần làm: đã đủ — về trả ở ") + NpcFunctionText.NpcName(quest.SubmitKey) + Loc.T(".");
        var where = NpcFunctionText.Where(quest);
        return Loc.T("Cần làm: ") + NpcFunctionText.Objective(quest, _character.Quests.ProgressOf(quest)) + (where.Length > 0 ? "\n" + where : "");
    }

    void DrawTeleportAsk()
    {
        var journey = _connection.Journey;
        if (journey.Ask is not { } ask) return;
        // Whoever has arrived or does something else no longer asks himself that.
        if (MapKey == ask.MapKey || !CanAskToTeleport)
        {
            // Dropping the question starts no walk; a journey has to be ordered again.
            journey.Ask = null;
            return;
        }

        var touch = TouchMenu.Wanted;
        _askTitleStyle ??= new GuiStyle(UiSkin.Get().Label) { FontStyle = FontStyle.Bold, WordWrap = true, Alignment = TextAnchor.UpperCenter };
        _askStyle ??= new GuiStyle(UiSkin.Get().Label) { WordWrap = true, Alignment = TextAnchor.UpperCenter, Clip = true };
        (_askTitleStyle.FontSize, _askStyle.FontSize) = touch ? (24, 20) : (18, 14);

        var safe = HudLayout.Safe;
        var width = Math.Min(touch ? 500 : 400, safe.Width - 24);
        var buttons = touch ? 56f : 32;
        // Each height includes the gap below its text, so an empty text takes its gap away with
        // it. The font sizes must be set before this measuring.
        float title = HeightOf(ask.Title, _askTitleStyle, 6), story = HeightOf(ask.Story, _askStyle, 8), goal = HeightOf(ask.Goal, _askStyle, 10);
        var question = HeightOf(ask.Question, _askStyle, 0);
        // On a low screen the story is what shrinks.
        var rest = AskPad + title + goal + question + 12 + buttons + AskPad;
        // With a safe height of 400 and 300 for the rest, the story gets at most 84; a longer one
        // is clipped by its style.
        story = Math.Min(story, Math.Max(0, safe.Height - 16 - rest));
        journey.AskPlace = new Rect(
            safe.X + (safe.Width - width) / 2, safe.Y + Math.Max(8, (safe.Height - rest - story) * 0.4f), width, rest + story);
        // The second half of the double click that asks is no answer.
        if (Gui.Current is { Type: EventType.MouseDown } press && !journey.AskPlace.Contains(press.Mouse) && !ClickSeries.GoesOn)
        {
            journey.Ask = null;
            return;
        }

        PanelText.DarkBox(journey.AskPlace);
        var line = new Rect(journey.AskPlace.X + AskPad, journey.AskPlace.Y + AskPad, width - 2 * AskPad, 0);
        Write(ask.Title, _askTitleStyle, title, 6, UiSkin.LightGold);
        Write(ask.Story, _askStyle, story, 8, AskStoryColor);
        Write(ask.Goal, _askStyle, goal, 10, AskTodoColor);
        Write(ask.Question, _askStyle, question, 0, Color.White);
        DrawAskButtons(ask, new Rect(line.X, journey.AskPlace.Bottom - AskPad - buttons, (line.Width - 8) / 2, buttons));

        // Measured at the width Write draws with, and rounded up so that a fraction doesn't cut
        // the last line.
        float HeightOf(string text, GuiStyle style, float gap) => text.Length == 0 ? 0 : MathF.Ceiling(style.Height(text, width - 2 * AskPad)) + gap;

        void Write(string text, GuiStyle style, float height, float gap, Color color)
        {
            // A story squeezed to its gap or less is left out. The buttons are placed from the
            // bottom of the box, so they don't move with it.
            if (height <= gap) return;
            PanelText.Label(line with { Height = height - gap }, text, style, color);
            line.Y += height;
        }
    }

    void DrawAskButtons(TravelAsk ask, Rect left)
    {
        // The result is kept in a variable so that both buttons are handled on each pass,
        // whichever is pressed.
        var teleports = UiButton.Large(left, ask.Free ? Loc.T("Miễn phí") : Loc.T("Dùng đá"));
        if (!UiButton.Large(left.Moved(left.Width + 8, 0), Loc.T("Chạy bộ")) && !teleports) return;
        _connection.Journey.Ask = null;
        // Without a stone the button walks as well.
        teleports &= ask.Free || TicketCount() > 0;
        if (teleports) SendWorldTravel(ask.Realm, ask.Node, ask.Npc?.Key ?? "");
        // After the teleport the walk goes on from there; after a refusal it begins here.
        StartAutoTravel(ask.MapKey, ask.X, ask.Y, ask.Npc);
        // While this waits, ApplyTravelRejected takes a refusal to mean the teleport alone and
        // lets the walk go on.
        if (teleports) _connection.Journey.Teleport.Ask();
    }
}
