/*
 * Draws the forms for login, registration, server choice and character creation without a window
 * and checks what they accept. GuiScript redraws a form through the given lambda and feeds it
 * letters, keys and clicks; typing starts in the first field without a click. A form keeps its
 * request until TakeSubmit or TakeCancel fetches it.
 */
using System.Text.Json;
using Zor.Engine;
using Zor.Engine.Tests;
using Zor.Shared;

namespace Zor.Client.Tests;

/// <summary>The forms before the game, typed into as a player does.</summary>
public sealed class FormTests : DataFolderTest
{
    /// <summary>It is drawn beside every form, which would be gone with it.</summary>
    [Fact]
    public void ABuildWithoutAWebPageMaySayNull() =>
        Assert.Equal("", JsonSerializer.Deserialize<BuildInfo.Data>("""{ "url": null }""", JsonSerializerOptions.Web)!.Url);

    /// <summary>
    /// An empty field is no typed problem, though the form cannot be sent yet. In the last row name
    /// and password are fine but the password has not been repeated, so LocalProblem still holds
    /// something while TypedProblem is empty.
    /// </summary>
    [Theory]
    [InlineData("", "", "")]
    [InlineData("le", "", "Tên đăng nhập phải dài từ 3 tới 32 ký tự.")]
    [InlineData("lê thanh", "", "Tên đăng nhập chỉ gồm chữ không dấu, số và _ . -")]
    [InlineData("lethanh", "abc", "Mật khẩu phải dài ít nhất 6 ký tự.")]
    [InlineData("lethanh", "matkhau1", "")]
    public void ARegistrationComplainsOnlyOfWhatIsTyped(string name, string password, string problem)
    {
        var form = new RegisterScreen();
        var gui = new GuiScript(() => form.Draw(""));
        gui.Type(name);
        gui.Press(Key.Tab);
        gui.Type(password);
        Assert.Equal(problem, form.TypedProblem);
        Assert.NotEqual("", form.LocalProblem);
    }

    [Fact]
    public void AMessageIsClosedOnceAndReturnThenSignsIn()
    {
        var form = new LoginScreen();
        // The same message is passed at every draw, so the form itself must remember that it was
        // closed. Until then letters do not reach the fields and the first Return only closes it.
        var gui = new GuiScript(() => form.Draw("Sai mật khẩu."));
        form.Prefill("lethanh", "matkhau1");
        gui.Type("x");
        Assert.Equal("lethanh", form.Username);
        gui.Press(Key.Return);
        Assert.False(form.TakeSubmit());
        gui.Press(Key.Return);
        Assert.True(form.TakeSubmit());
        // Fetching the request uses it up; otherwise one Return would sign in again at each look.
        Assert.False(form.TakeSubmit());
    }

    [Fact]
    public void ReturnSendsARegistrationOnceNothingIsWrongWithIt()
    {
        var form = new RegisterScreen();
        var gui = new GuiScript(() => form.Draw(""));
        foreach (var text in new[] { "lethanh", "matkhau1" })
        {
            gui.Type(text);
            gui.Press(Key.Tab);
        }

        // The two Tabs have led to the field for repeating the password, which is still empty, so
        // Return must send nothing.
        gui.Press(Key.Return);
        Assert.False(form.TakeSubmit());
        gui.Type("matkhau1");
        gui.Press(Key.Return);
        Assert.True(form.TakeSubmit());
    }

    [Fact]
    public void WhoTypesFastLosesNoLetterToTheFieldBefore()
    {
        var form = new LoginScreen();
        var gui = new GuiScript(() => form.Draw(""));
        gui.Type("lethanh");
        // Goes straight to Gui instead of through gui.Press, so the next letters follow close
        // behind the Tab and must still land in the password.
        Gui.Hear(EventType.KeyDown, key: Key.Tab);
        gui.Type("matkhau1");
        Assert.Equal(("lethanh", "matkhau1"), (form.Username, form.Password));
    }

    [Fact]
    public void WhileAFormWaitsNothingBesideItIsPressed()
    {
        var form = new LoginScreen();
        var presses = 0;
        var gui = new GuiScript(() =>
        {
            if (Gui.Button(new Rect(10, 10, 50, 50), "")) presses++;
            form.Draw("");
        });
        gui.Click(20, 20);
        form.Busy = true;
        // Lets the form be drawn as busy before the second click, which must then miss the button
        // drawn ahead of it.
        gui.Frame();
        gui.Click(20, 20);
        Assert.Equal(1, presses);
    }

    [Fact]
    public void TheServerPlayedLastComesFirst()
    {
        var screen = new ServerSelectScreen();
        screen.SetServers([new("a"), new("b"), new("c", Status: "ONLINE")], "c");
        // The server played last moves to the front and the others keep their order.
        Assert.Equal(["c", "a", "b"], screen.Servers.Select(server => server.ServerId));
        Assert.True(ServerSelectScreen.IsOpen(screen.Servers[0]));
        Assert.False(ServerSelectScreen.IsOpen(screen.Servers[1]));
    }

    [Fact]
    public void WhoWaitsForTheTablesMayGoBack()
    {
        IdCatalog.ResetForTests();
        var screen = new CharacterCreateScreen { Busy = true };
        var gui = new GuiScript(() => screen.Draw(""));
        // The point has to lie on the button for going back; if the layout moves, it must move
        // too.
        gui.Click(640, 546);
        Assert.True(screen.TakeCancel());
    }
}
