/*
 * Keeps one state per pointer and turns raw input into the callbacks of canvas nodes. Push hands
 * each event to Handle, which first finds the node under the pointer and then starts, moves or
 * ends a press; Run repeats the search each frame for the known pointers. Down picks the targets
 * that Drag and Up use later, so a press stays with the nodes it began on. A finger's state goes
 * when it is lifted, the mouse's stays.
 */
using System.Numerics;
using System.Runtime.CompilerServices;

namespace Zor.Engine;

/// <summary>
/// Brings pointers to the canvases as they move and press, before the game's own tick, so that a click acts in the same frame.
/// Positions are pixels from the top left.
/// </summary>
public static class CanvasEvents
{
    public const int Mouse = -1;
    /// <summary>Units a press may move before it drags its scroll view and clicks nothing.</summary>
    const float DragThreshold = 6;

    readonly record struct Input(EventType Type, int Pointer, Vector2 Position, int Button, float Wheel);

    sealed class PointerState(int id)
    {
        public readonly int Id = id;
        public Vector2 Position, PressedAt;
        public Node? Hit;
        /// <summary>The hit node and its ancestors.</summary>
        public List<Node> Path = [], Before = [];
        public Node? PressTarget, ClickTarget;
        public ScrollNode? Scroll;
        public InputNode? Field;
        /// <summary>
        /// −1 means no press is under way; Down and Up rely on it.
        /// </summary>
        public int Button = -1;
        public bool Dragging;
    }

    static readonly List<PointerState> Pointers = [];

    /// <param name="pointer">−1 is the mouse, others are fingers.</param>
    /// <param name="wheel">Notches, down is positive.</param>
    public static void Push(EventType type, Vector2 screen, int pointer = Mouse, int button = 0, float wheel = 0)
        => Log.Try("Canvas", new Input(type, pointer, screen, button, wheel), static input => Handle(input));

    /// <summary>Once a frame: finds what the mouse is over now, since things move, too.</summary>
    public static void Run(Vector2 mouse)
    {
        StateOf(Mouse).Position = mouse;
        // Counted by index, because a callback raised by Hover may push input that changes the
        // list, and foreach would throw then.
        for (var i = 0; i < Pointers.Count; i++) Log.Try("Canvas", Pointers[i], static pointer => Hover(pointer));
    }

    /// <summary>
    /// The hit dates from the last search, so a node destroyed or switched off since then counts as
    /// none.
    /// </summary>
    internal static Node? HitOf(int pointer)
    {
        foreach (var state in Pointers)
            if (state.Id == pointer) return state.Hit is { Alive: true } hit && hit.ActiveInTree ? hit : null;
        return null;
    }

    static void Handle(in Input input)
    {
        var pointer = StateOf(input.Pointer);
        // Taken before the position is overwritten, else it would be zero.
        var moved = input.Position - pointer.Position;
        pointer.Position = input.Position;
        // Must come before the switch: a finger's first event is its press, and Down reads the hit
        // found here.
        Hover(pointer);
        switch (input.Type)
        {
            case EventType.MouseDown: Down(pointer, input.Button); break;
            case EventType.MouseDrag: Drag(pointer, moved); break;
            case EventType.MouseUp: Up(pointer, input.Button); break;
            case EventType.ScrollWheel: (Nearest(pointer.Hit, node => node is ScrollNode) as ScrollNode)?.Wheel(input.Wheel); break;
        }
    }

    static void Down(PointerState pointer, int button)
    {
        // A second button pressed during a press is ignored.
        if (pointer.Button >= 0) return;
        var hit = pointer.Hit;
        var target = Nearest(hit, node => node.Pressed != null || node.Released != null || node.Dragged != null || node.Clicked != null);
        // A refused press loses its hit and so finds no targets, but it still occupies the pointer
        // until its button comes up.
        if (target != null && !ClickSeries.Take(RuntimeHelpers.GetHashCode(target), ScreenRect(target))) hit = null;
        (pointer.Button, pointer.PressedAt, pointer.Dragging) = (button, pointer.Position, false);
        pointer.ClickTarget = Nearest(hit, node => node.Clicked != null);
        pointer.PressTarget = Nearest(hit, node => node.Pressed != null || node.Released != null || node.Dragged != null) ?? pointer.ClickTarget;
        // A node that handles Dragged gets the movement itself, so no scroll view is moved along
        // with it.
        pointer.Scroll = pointer.PressTarget?.Dragged == null ? Nearest(hit, node => node is ScrollNode) as ScrollNode : null;
        var field = Nearest(hit, node => node is InputNode) as InputNode;
        // The second half of a double click leaves the keyboard to what the first has opened.
        if (field == null && !ClickSeries.GoesOn && (InputNode.Focused is { } line ? Nearest(hit, node => node == line.Form) == null : pointer.Hit != null)) Gui.LeaveKeyboard();
        field?.PlaceCaret(pointer.Position, false);
        pointer.Field = field;
        pointer.PressTarget?.Pressed?.Invoke(PressOf(pointer));
    }

    static void Drag(PointerState pointer, Vector2 moved)
    {
        if (pointer.Button < 0) return;
        if (pointer.Field is { Editing: true } field)
        {
            field.PlaceCaret(pointer.Position, true);
            return;
        }

        if (pointer.PressTarget is { Dragged: { } dragged })
        {
            dragged(PressOf(pointer));
            return;
        }

        if (pointer.Scroll is not { } scroll) return;
        var scale = scroll.ScreenScale;
        if (!pointer.Dragging)
        {
            // Measured from the press, so the first scroll makes up for the distance held back. At
            // scale 2 the threshold is 12 pixels: three moves of 5 down scroll nothing, nothing,
            // then −15 / 2 = −7.5 units. Later moves count singly.
            moved = pointer.Position - pointer.PressedAt;
            if (moved.Length() < DragThreshold * scale) return;
            pointer.Dragging = true;
        }

        scroll.ScrollBy(-moved.Y / scale);
    }

    static void Up(PointerState pointer, int button)
    {
        if (pointer.Button != button) return;
        // Made before the reset below, which would turn the button into 0. The state is cleared
        // before the callbacks run, so one that pushes input or throws leaves no half-ended press.
        var press = PressOf(pointer);
        Node? pressed = pointer.PressTarget, clicked = pointer.ClickTarget;
        var dragged = pointer.Dragging;
        (pointer.Button, pointer.PressTarget, pointer.ClickTarget, pointer.Scroll, pointer.Dragging) = (-1, null, null, null, false);
        if (pressed is { Alive: true, ActiveInTree: true }) pressed.Released?.Invoke(press);
        // Tested after Released, which may have destroyed or hidden the node. A click also needs
        // the pointer to be over the same click node as at the press; TakeDeed is asked last, and
        // only for nodes that don't repeat.
        if (!dragged && clicked is { Alive: true, ActiveInTree: true } && Nearest(pointer.Hit, node => node.Clicked != null) == clicked
            && (clicked.Repeats || ClickSeries.TakeDeed()))
            clicked.Clicked?.Invoke(press);
        if (pointer.Id == Mouse) return;
        // A lifted finger is over nothing.
        SetHit(pointer, null);
        Pointers.Remove(pointer);
    }

    static void Hover(PointerState pointer) => SetHit(pointer, CanvasRoot.Hit(pointer.Position));

    /// <summary>
    /// Compares the old and new chains of ancestors: moving between two children of a panel raises
    /// Left and Entered on the children, nothing on the panel. Left comes first, each from the
    /// inside outwards.
    /// </summary>
    static void SetHit(PointerState pointer, Node? hit)
    {
        if (hit == pointer.Hit) return;
        pointer.Hit = hit;
        (pointer.Path, pointer.Before) = (pointer.Before, pointer.Path);
        // The lists were swapped, so this empties the older chain for reuse and leaves the last
        // one in Before.
        pointer.Path.Clear();
        for (var node = hit; node != null; node = node.Parent) pointer.Path.Add(node);
        var press = PressOf(pointer);
        foreach (var node in pointer.Before) if (!pointer.Path.Contains(node)) node.Left?.Invoke(press);
        foreach (var node in pointer.Path) if (!pointer.Before.Contains(node)) node.Entered?.Invoke(press);
    }

    static Rect ScreenRect(Node node)
    {
        var (place, scale) = (node.CanvasRect, node.ScreenScale);
        return new Rect(place.Position * scale, place.Size * scale);
    }

    /// <summary>
    /// Turns y around for the callbacks: at a screen height of 720, 100 from the top becomes 620.
    /// While nothing is pressed, −1 is reported as button 0.
    /// </summary>
    static Press PressOf(PointerState pointer)
        => new(pointer.Id, Math.Max(0, pointer.Button), new Vector2(pointer.Position.X, Screen.Height - pointer.Position.Y));

    /// <summary>
    /// Starts with the node itself and climbs; null when none fits or there was no node.
    /// </summary>
    static Node? Nearest(Node? from, Predicate<Node> wanted)
    {
        while (from != null && !wanted(from)) from = from.Parent;
        return from;
    }

    static PointerState StateOf(int id)
    {
        foreach (var known in Pointers) if (known.Id == id) return known;
        PointerState made = new(id);
        Pointers.Add(made);
        return made;
    }
}
