/*
 * Clicks through the quest window and the quest log and checks what they ask of the client. The
 * script draws the window through a panel stack, and clicks are placed relative to the window's
 * current bounds. After a click a test takes either an action for the server or a place to go. A
 * new state comes through Report, with Refresh where the open window should take it up.
 */
using Zor.Engine;
using Zor.Engine.Tests;
using Zor.Shared;

namespace Zor.Client.Tests;

public sealed class QuestWindowTests : QuestTest
{
    readonly PanelStack _stack = new();
    readonly QuestPanel _window = new();
    readonly GuiScript _script;

    public QuestWindowTests()
    {
        _stack.Register(_window);
        _script = new GuiScript(() =>
        {
            _stack.Tick();
            _stack.DrawAll();
        });
    }

    /// <summary>The button above the one that closes the window.</summary>
    void ClickAction() => _script.Click(_window.Bounds.Center.X, _window.Bounds.Bottom - 56);

    [Fact]
    public void A_reward_is_chosen_before_a_quest_is_handed_in()
    {
        // Hunt is complete and offers two goods to choose from, so pressing the button without a
        // choice asks for nothing.
        Report([At(Hunt, 3)]);
        _window.OpenQuest(Quest(Hunt), Log, 10, Girl.Key);
        ClickAction();
        Assert.False(_window.TakeAction(out _, out _, out _));

        // Hits the second reward, 14 + 56 + 24 = 94 from the left edge. Choices count from 0, so
        // it is handed in as 1.
        _script.Click(_window.Bounds.X + 14 + 56 + 24, _window.Bounds.Bottom - 117);
        // The same quest again keeps the choice.
        _window.OpenQuest(Quest(Hunt), Log, 10, Girl.Key);
        ClickAction();
        Assert.True(_window.TakeAction(out var action, out var quest, out var choice));
        Assert.Equal((QuestAction.Submit, Hunt, 1), (action, quest, choice));
        // Taking an action also removes it, so one press can't be sent twice.
        Assert.False(_window.TakeAction(out _, out _, out _));

        // The farmer only gives this quest, so the same button now leads to the girl, who takes it
        // back.
        _window.OpenQuest(Quest(Hunt), Log, 10, Farmer.Key);
        ClickAction();
        Assert.True(_window.TakeGoTo(out _, out var npc));
        Assert.Equal(Girl.Key, npc);
    }

    [Fact]
    public void Where_a_quest_was_taken_the_next_click_leads_on_and_does_not_give_it_up()
    {
        Report();
        _window.OpenQuest(Quest(Hunt), Log, 10, Girl.Key);
        _script.Frame();
        ClickAction();
        Assert.True(_window.TakeAction(out var action, out _, out _));
        Assert.Equal(QuestAction.Accept, action);

        Report([At(Hunt, 0)]);
        _window.Refresh();
        // The button stands where the one for accepting stood, so a hasty second click must only
        // lead on. The empty NPC key means the way goes to the quest's target. Giving up has a
        // button of its own further right.
        ClickAction();
        Assert.True(_window.TakeGoTo(out var quest, out var npc));
        Assert.Equal((Hunt, ""), (quest!.Id, npc));

        _script.Click(_window.Bounds.Right - 14 - 60, _window.Bounds.Bottom - 56);
        Assert.True(_window.TakeAction(out action, out _, out _));
        Assert.Equal(QuestAction.Abandon, action);
    }

    [Fact]
    public void A_story_longer_than_the_screen_begins_at_its_top_and_leaves_room_to_take_the_quest()
    {
        Report();
        var beginning = Open();
        _script.Wheel(_window.Bounds.Center.X, _window.Bounds.Center.Y, 3);
        // Scrolling must change the picture, or the next assertion would prove nothing. Opening
        // the quest again must bring back exactly the first one.
        Assert.NotEqual(beginning, Picture());
        Assert.Equal(beginning, Open());
        ClickAction();
        Assert.True(_window.TakeAction(out var action, out _, out _));
        Assert.Equal(QuestAction.Accept, action);

        QuadVertex[] Open()
        {
            _window.OpenQuest(Quest(Later), Log, 10, Farmer.Key);
            return Picture();
        }

        QuadVertex[] Picture()
        {
            _script.Frame();
            // Copied because the list is filled anew by later frames, and the pictures are
            // compared across them.
            return QuadList.Screen.Vertices.ToArray();
        }
    }

    [Fact]
    public void The_log_leads_on_and_a_lone_change_of_the_bag_shows_at_once()
    {
        Report([At(Hunt, 1)]);
        _window.OpenLog(Log, 10);
        _script.Frame();
        // The place is kept from before the change, so the same row is clicked both times. At 1 of
        // 3 it leads to the target, and at 3 of 3 to the NPC who takes the quest.
        var goOn = (X: _window.Bounds.Right - 14 - 20 - 32, Y: _window.Bounds.Y + 74 + 42);
        _script.Click(goOn.X, goOn.Y);
        Assert.True(_window.TakeGoTo(out var quest, out var npc));
        Assert.Equal((Hunt, ""), (quest!.Id, npc));

        Report([At(Hunt, 3)]);
        _window.Refresh();
        _script.Click(goOn.X, goOn.Y);
        Assert.True(_window.TakeGoTo(out _, out npc));
        Assert.Equal(Girl.Key, npc);
    }

    [Fact]
    public void An_open_log_allocates_nothing()
    {
        Report([At(Hunt, 1), At(Daily, 0)]);
        _window.OpenLog(Log, 10);
        // The delegate is made outside the measured block, since creating it allocates. The frame
        // before the measurement draws the window once.
        Action draw = _stack.DrawAll;
        _script.Frame();
        Assert.Equal(0, Garbage.Of(() =>
        {
            // Without clearing, the list would grow with each run, and its growth would be counted
            // as garbage.
            QuadList.Screen.Clear();
            Gui.Run(draw);
        }));
    }

    [Fact]
    public void The_end_of_another_escort_leaves_the_countdown_alone()
    {
        // Escort 7 ends at 100 + 65 = 165, so 5 seconds are left at 160. The end of escort 8 must
        // not touch it, while the end of 7 itself gives -1, which means no countdown.
        _window.SetEscort(7, 65, running: true, now: 100);
        _window.SetEscort(8, 0, running: false, now: 100);
        Assert.Equal((5, "1:05"), (_window.EscortSecondsLeft(160), QuestPanel.Countdown(65)));
        _window.SetEscort(7, 0, running: false, now: 100);
        Assert.Equal(-1, _window.EscortSecondsLeft(160));
    }
}
