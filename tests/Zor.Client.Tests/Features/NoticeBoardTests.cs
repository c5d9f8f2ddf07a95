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

        script.Click(400, 200);
        Assert.Equal(1, below);
    }

    /// <summary>Of parties and guilds the server only knows the last invitation, and no answer may go to another one than was read.</summary>
    [Theory]
    [InlineData(NoticeBoard.Action.PartyInvite, "Mây", true)]
    [InlineData(NoticeBoard.Action.PartyInvite, "Gió", false)]
    [InlineData(NoticeBoard.Action.DuelInvite, "Gió", true)]
    public void The_answer_box_stays_on_its_invitation_and_closes_with_it(NoticeBoard.Action kind, string next, bool stays)
    {
        var board = new NoticeBoard();
        board.Add("Mời", "Mây mời", kind, "Mây");
        board.Add("Giao dịch", "Kẻ lạ mời", NoticeBoard.Action.TradeInvite, "Kẻ lạ");
        board.Open = true;
        board.Add("Mời", next + " mời", kind, next);
        Assert.Equal(stays, board.Open);
        if (!stays) return;
        new GuiScript(board.DrawBox).Click(550, 416);
        Assert.True(board.TakeAnswer(out var answered, out var accepted, out var from));
        Assert.Equal((kind, true, "Mây"), (answered, accepted, from));
    }
}
