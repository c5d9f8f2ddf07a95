/*
 * Opens a WorldMapPanel on a small catalog of two realms, clicks places and answer buttons through
 * a GuiScript, and reads the player's choice from TakeWalk and TakeTravel. Positions are worked
 * out from the panel's bounds, so Press and Answer depend on its layout. The catalog is static,
 * which is why Dispose resets it after each test.
 */
using System.Numerics;
using Zor.Engine;
using Zor.Engine.Tests;
using Zor.Shared;

namespace Zor.Client.Tests;

public sealed class WorldMapTests : IDisposable
{
    /// <summary>Two realms that meet in the forest, with the middle of the picture kept free for the question.</summary>
    const string Realms = """
        { "ticket": "Da", "realms": [
          { "key": "a", "name": "Một", "png": "a", "anu": "a", "width": 600, "height": 400,
            "nodes": [ { "map": "nha", "name": "Nhà", "x": 40, "y": 40 }, { "map": "rung", "name": "Rừng", "x": 560, "y": 360 } ] },
          { "key": "b", "name": "Hai", "png": "b", "anu": "b", "width": 600, "height": 400,
            "nodes": [ { "map": "bien", "name": "Biển", "x": 40, "y": 360 }, { "map": "rung", "name": "Rừng", "x": 560, "y": 40 } ] } ] }
        """;

    readonly WorldMapPanel _map = new();
    readonly GuiScript _script;

    public WorldMapTests()
    {
        (Screen.Width, Screen.Height) = (1280, 720);
        WorldMapCatalog.Load(Realms, null);
        _script = new GuiScript(_map.Draw);
    }

    public void Dispose() => WorldMapCatalog.ResetForTests();

    [Fact]
    public void One_walks_within_the_realm_and_teleports_with_a_stone()
    {
        _map.Open("nha", 0, 0);
        Press(560, 360);
        // Without a stone the second of four buttons does nothing.
        Answer(1, of: 4);
        Assert.False(_map.TakeTravel(out _, out _, out _));
        Answer(0, of: 4);
        Assert.True(_map.TakeWalk(out var goal, out _));
        // The answer closes the window and is handed out once; a second TakeWalk finds nothing.
        Assert.Equal(("rung", false, false), (goal, _map.Visible, _map.TakeWalk(out _, out _)));

        _map.Open("nha", 1, 0);
        // Switches to the second realm. "nha" isn't in it, so there is no way to walk and the
        // question has three buttons, with the teleport first.
        _script.Click(_map.Bounds.Right - 100, _map.Bounds.Y + 56);
        Press(40, 360);
        Answer(0, of: 3);
        Assert.True(_map.TakeTravel(out var realm, out var node, out var npc));
        // Realm and node are indexes into the catalog: 1 is the second realm, 0 its first node,
        // "bien".
        Assert.Equal((1, 0, ""), (realm, node, npc));

        // From where two realms meet one walks into both.
        _map.Open("rung", 0, 0);
        _script.Click(_map.Bounds.Right - 100, _map.Bounds.Y + 56);
        Press(40, 360);
        Answer(0, of: 4);
        Assert.True(_map.TakeWalk(out goal, out _));
        Assert.Equal("bien", goal);
    }

    /// <summary>The card with the picture begins 70 below the window's top and ends 47 above its foot.</summary>
    Rect Picture => Rect.FromEdges(_map.Bounds.X + 17, _map.Bounds.Y + 75, _map.Bounds.Right - 17, _map.Bounds.Bottom - 47);

    /// <summary>
    /// Takes a point in the catalog's 600 wide coordinates. One factor serves both axes, because
    /// the picture keeps its proportions.
    /// </summary>
    void Press(float x, float y) => Click(Picture.Position + new Vector2(x, y) * Picture.Width / 600);

    /// <summary>
    /// The buttons share a row of 380 around the centre, with equal gaps between them and at both
    /// ends. Of four, each is 84 wide and the gap is (380 - 336) / 5 = 8.8; of three, 110 and 12.5.
    /// </summary>
    void Answer(int button, int of)
    {
        var (width, left) = (of == 4 ? 84f : 110f, Picture.Center.X - 190);
        var gap = (380 - of * width) / (of + 1);
        Click(new Vector2(left + gap + (width + gap) * button + width / 2, Picture.Center.Y + 26));
    }

    void Click(Vector2 point) => _script.Click(point.X, point.Y);
}
