using System.Numerics;

namespace Zor.Engine;

/// <summary>A canvas over the whole screen. Canvas size = screen pixels / ScaleFactor.</summary>
public sealed class CanvasRoot : Node
{
    static readonly List<CanvasRoot> Roots = [];

    public CanvasRoot(string name, int order) : base(name)
    {
        Order = order;
        var at = Roots.FindIndex(root => root.Order > order);
        Roots.Insert(at < 0 ? Roots.Count : at, this);
    }

    /// <summary>All canvases that were not destroyed, lowest first.</summary>
    public static IReadOnlyList<CanvasRoot> All
    {
        get
        {
            Roots.RemoveAll(root => !root.Alive);
            return Roots;
        }
    }

    /// <summary>Asked first with a point in screen pixels from the top left: true = the GUI owns it, no canvas hit.</summary>
    public static Func<Vector2, bool>? Arbiter { get; set; }

    /// <summary>Is this pointer (−1 = mouse) over a click target?</summary>
    public static bool IsOver(int pointer) => CanvasEvents.HitOf(pointer) != null;

    /// <summary>The topmost click target at a point in screen pixels from the top left.</summary>
    public static Node? Hit(Vector2 screen)
    {
        if (Arbiter?.Invoke(screen) == true) return null;
        var all = All;
        for (var i = all.Count - 1; i >= 0; i--)
            if (all[i].Enabled && all[i].HitTree(screen / all[i].ScaleFactor, default) is { } hit) return hit;
        return null;
    }

    /// <summary>The GUI or a canvas takes presses there; elsewhere they go to the world.</summary>
    internal static bool Covers(Vector2 screen) => Gui.Owns(screen) || Arbiter?.Invoke(screen) == true || Hit(screen) != null;

    public int Order { get; }
    public bool Enabled = true;
    public float ScaleFactor = 1;

    /// <summary>Paints the enabled canvases in their order; the host calls it between the world and the GUI.</summary>
    public static void PaintAll(QuadList quads)
    {
        var all = All;
        for (var i = 0; i < all.Count; i++) all[i].PaintTo(quads);
    }

    /// <summary>Runs the late callbacks of all active nodes.</summary>
    public static void LateTickAll()
    {
        var all = All;
        for (var i = 0; i < all.Count; i++) if (all[i].Enabled) all[i].LateTickTree();
    }

    internal override Rect PlaceIn(Rect parent) => new(0, 0, Screen.Width / ScaleFactor, Screen.Height / ScaleFactor);

    void PaintTo(QuadList quads)
    {
        if (!Enabled) return;
        SettleTree();
        quads.Clip = new Rect(0, 0, Screen.Width, Screen.Height);
        PaintTree(quads, Matrix3x2.CreateScale(ScaleFactor), default, 1);
        quads.ClearClip();
    }
}
