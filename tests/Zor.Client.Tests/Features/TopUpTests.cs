/*
 * Plays the purchase of gems against a test service whose replies are set by path. The constructor
 * puts the packs and a pending order there, enters the game and makes a script that clicks in the
 * window. Buy opens the window and chooses a pack. Until then runs the client until a reply has
 * had its effect, as requests are answered in the background. Tests that need no service call the
 * panel directly.
 */
using System.Runtime.CompilerServices;
using System.Text.Json;
using Zor.Engine;
using Zor.Engine.Tests;
using Zor.Shared;

namespace Zor.Client.Tests;

/// <summary>Gems are bought at an account service that answers as the test wants.</summary>
public sealed class TopUpTests : ClientTest
{
    /// <summary>
    /// The first path makes an order, and the second asks how that order stands, so the two can
    /// answer differently.
    /// </summary>
    const string Orders = "/payments/orders", Order = Orders + "/ZOR1";

    readonly GuiScript _script;

    public TopUpTests()
    {
        Service.Put("/payments/packs", """{ "enabled": true, "items": [{ "key": "nho", "gems": 100 }, { "key": "to", "gems": 550 }] }""");
        Answer(Orders, "pending");
        Enter();
        // The script is tied to the panel that the client holds now, so the client has to enter
        // first.
        _script = new GuiScript(Window.Draw);
    }

    TopUpPanel Window => WindowOf(Client);

    void Answer(string path, string status, string qrUrl = "") =>
        Service.Put(path, JsonSerializer.Serialize(new TopUpOrderDto("ZOR1", Status: status, SecondsLeft: 900, QrUrl: qrUrl), AccountJson.Options));

    void Open()
    {
        Window.Open();
        Frame();
    }

    void Close()
    {
        Window.Close();
        Frame();
    }

    /// <summary>
    /// The packs are rows of 42, the first 48 below the upper edge, and the middle of a row is
    /// clicked: pack 0 at 67 and pack 1 at 109.
    /// </summary>
    void Choose(int pack) => _script.Click(Window.Bounds.X + 40, Window.Bounds.Y + 48 + 42 * pack + 19);

    void Buy()
    {
        Open();
        Until(() => !Busy(Client));
        // Two packs are chosen in a row, as by a hasty player. A single order may come of it.
        Choose(1);
        Choose(0);
        Frame();
    }

    [Fact]
    public void An_order_is_made_once_and_found_again_until_its_gems_come()
    {
        Buy();
        Until(() => Window.Shown == TopUpPanel.Screen.Qr);
        Assert.Single(Service.TakeRequests(), Orders);

        Close();
        // The order is finished while the window is closed. On opening, the old code shows first,
        // and the next question about the order brings the end.
        Answer(Order, "delivered");
        Open();
        Assert.Equal((TopUpPanel.Screen.Qr, "ZOR1"), (Window.Shown, Window.CurrentPayCode));
        Until(() => Window.Shown == TopUpPanel.Screen.Done);
        Until(() => Service.Requests.Exists(request => request.StartsWith("/vip")));

        Close();
        Open();
        Assert.Equal(TopUpPanel.Screen.Packs, Window.Shown);
    }

    [Fact]
    public void An_order_that_comes_after_the_window_closed_is_dropped()
    {
        Buy();
        Close();
        Until(() => Service.Requests.Contains(Orders));
        // The service has the request, but its reply may still be on the way. The short sleeps
        // give it real time to arrive at the closed window.
        for (var i = 0; i < 50; i++)
        {
            Frame();
            Thread.Sleep(1);
        }

        Open();
        Assert.Equal((TopUpPanel.Screen.Packs, ""), (Window.Shown, Window.CurrentPayCode));
    }

    [Theory]
    [InlineData(404, false)]
    [InlineData(429, true)]
    [InlineData(503, true)]
    public void After_a_refusal_an_order_is_asked_after_later_or_never(int status, bool later)
    {
        Buy();
        Until(() => Window.Shown == TopUpPanel.Screen.Qr);
        Service.Refusal = status;
        var height = Window.Bounds.Height;
        // Makes the next question due at once instead of waiting for its time. The refusal then
        // shows as a taller window.
        NextPoll(Client) = 0;
        Until(() => Window.Bounds.Height > height);
        Frame();
        Assert.False(Busy(Client));
        NextPoll(Client) = 0;
        Frame();
        // The question is due again, but after 404 it is not asked any more, while 429 and 503 let
        // it go out.
        Assert.Equal(later, Busy(Client));
    }

    [Fact]
    public void Prices_that_did_not_come_are_asked_for_again()
    {
        Window.Open();
        Assert.True(Window.TakeNeedsPacks());
        Window.SetPacksFailed("Hỏng");
        // After a failure the prices are not asked for again by themselves, but by the button
        // clicked below.
        Assert.False(Window.TakeNeedsPacks());
        _script.Click(Window.Bounds.Right - 60, Window.Bounds.Y + 48 + 15);
        Assert.True(Window.TakeNeedsPacks());
    }

    [Fact]
    public void The_picture_of_another_order_is_thrown_away()
    {
        Texture own = Texture.FromRgba(1, 1, [0]), other = Texture.FromRgba(1, 1, [0]);
        Window.Open();
        Window.ShowOrder(new TopUpOrderDto("ZOR1"), 0);
        Window.SetQr("ZOR1", own);
        Window.SetQr("ZOR2", other);
        // The window owns the pictures handed to it. One with another order's code is released at
        // once, and its own when the window closes.
        Assert.Equal((true, false), (own.Alive, other.Alive));
        Window.Close();
        Assert.False(own.Alive);
    }

    [Theory]
    [InlineData(2048, 0, true)]
    [InlineData(2049, 0, false)]
    [InlineData(1, 1 << 20, false)]
    public void The_picture_to_pay_by_has_its_limits(int side, int moreBytes, bool shown)
    {
        // The picture is one pixel high, so its width alone meets the limit. In the last case the
        // tiny picture is followed by 1,048,576 empty bytes, and it is the size of the file that
        // is refused.
        Service.Files["/qr"] = [.. PictureCodec.Encode(new Pixels(side, 1)), .. new byte[moreBytes]];
        Answer(Orders, "pending", Service.Url + "qr");
        Buy();
        // Waits for either outcome, as a refused picture never sets the first field.
        Until(() => Qr(Window) != null || QrFailed(Window));
        Assert.Equal(shown, Qr(Window) != null);
    }

    [Fact]
    public void The_picture_to_pay_by_comes_only_where_nobody_can_change_it()
    {
        Answer(Orders, "pending", "http://192.0.2.1/qr");
        Buy();
        Until(() => Window.Shown == TopUpPanel.Screen.Qr);
        // The link is plain http to another host. The failure is set by the time the screen shows,
        // without waiting for a download.
        Assert.True(QrFailed(Window));
    }

    static TopUpPanel WindowOf(ZorClient client) => client.Character.TopUp.Panel;
    static ref bool Busy(ZorClient client) => ref client.Character.TopUp.Busy;
    static ref double NextPoll(ZorClient client) => ref client.Character.TopUp.NextPoll;

    /// <summary>
    /// Reads a private field of the panel by its name. If the field is renamed, this still compiles
    /// and fails when it is called.
    /// </summary>
    [UnsafeAccessor(UnsafeAccessorKind.Field, Name = "_qr")] static extern ref Texture? Qr(TopUpPanel panel);
    [UnsafeAccessor(UnsafeAccessorKind.Field, Name = "_qrFailed")] static extern ref bool QrFailed(TopUpPanel panel);
}
