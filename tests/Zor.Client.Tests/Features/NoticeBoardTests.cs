/*
 * Checks the board that gathers invitations: which clicks it takes from windows beneath, which
 * invitation an answer goes to and what becomes of ended ones. Invitations go in through Add, a
 * click in the drawn box answers one, and TakeAnswer hands out the kind, the choice and the
 * sender.
 */
using Zor.Engine;
using Zor.Engine.Tests;

namespace Zor.Client.Tests;

public sealed class NoticeBoardTests
{
    [Fact]
    public void An_invitation_over_a_window_takes_the_clicks_on_it()
    {
        var board = new NoticeBoard();
        board.Add("Tỉ thí", "Lý Minh Long mời bạn tỉ thí.", NoticeBoard.Action.DuelInvite, "Lý Minh Long");
        // Counts the clicks that get through to the window beneath, which is drawn in the same
        // pass and fills the area under the box.
        var below = 0;
        var owner = new object();
        var chat = new Rect(0, 550, 380, 170);
        var script = new GuiScript(() =>
        {
            Gui.Window(1, owner, new Rect(300, 100, 700, 500), _ => below += Gui.HitArea(new Rect(0, 0, 700, 500)) ? 1 : 0);
            board.DrawButton(chat);
            board.DrawBox();
        });

        var button = board.ButtonBounds(chat).Center;
        script.Click(button.X, button.Y);
        Assert.True(board.Open);
        // Beside the box nothing happens, on "Đồng ý" it is accepted.
        script.Click(400, 200);
        script.Click(550, 416);
        Assert.True(board.TakeAnswer(out var kind, out var accepted, out var from));
        Assert.Equal((NoticeBoard.Action.DuelInvite, true, "Lý Minh Long", 0), (kind, accepted, from, below));

        // The same spot as before: with the invitation answered the box is gone, and the click now
        // reaches the window.
        script.Click(400, 200);
        Assert.Equal(1, below);
    }

    [Theory]
    [InlineData("Mây")]
    [InlineData("Gió")]
    public void The_answer_box_stays_on_the_invitation_that_was_read(string next)
    {
        var board = new NoticeBoard();
        board.Add("Mời", "Mây mời", NoticeBoard.Action.GuildInvite, "Mây");
        board.Add("Giao dịch", "Kẻ lạ mời", NoticeBoard.Action.TradeInvite, "Kẻ lạ");
        board.Open = true;
        // Arrives while the box is open. Whether it is from the same sender or another, the click
        // must accept the invitation from "Mây" that was there first.
        board.Add("Mời", next + " mời", NoticeBoard.Action.GuildInvite, next);
        new GuiScript(board.DrawBox).Click(550, 416);
        Assert.True(board.TakeAnswer(out var answered, out var accepted, out var from));
        Assert.Equal((NoticeBoard.Action.GuildInvite, true, "Mây"), (answered, accepted, from));
    }

    [Fact]
    public void What_the_server_has_forgotten_cannot_be_answered()
    {
        var board = new NoticeBoard();
        // Minus one second makes this invitation already over when it is added.
        board.Add("Tỉ thí", "Mây mời", NoticeBoard.Action.DuelInvite, "Mây", seconds: -1);
        board.Add("Mời", "Gió mời", NoticeBoard.Action.GuildInvite, "Gió");
        board.Open = true;
        board.DropEnded();
        // The box shuts although a valid invitation remains, so a click meant for the ended one
        // cannot answer the other.
        Assert.Equal((false, true), (board.Open, board.Any));
    }
}
