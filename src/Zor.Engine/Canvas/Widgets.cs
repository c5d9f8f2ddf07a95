using System.Numerics;

namespace Zor.Engine;

public enum ButtonLook { None, SpriteSwap, Tint }

/// <summary>Makes a node a button; attach it with <see cref="Node"/> as the face that changes.</summary>
public sealed class CanvasButton
{
    public CanvasButton(Node node, ImageNode? face = null) => throw new NotImplementedException();
    public Action? Click;
    public bool Interactable = true;
    public ButtonLook Look;
    public Sprite? PressedSprite;
    public Color PressedTint = new(0.75f, 0.75f, 0.75f);
    public bool IsPressed => throw new NotImplementedException();
}

/// <summary>Vertical scroll view: its viewport masks and takes the pointer, its content hangs from the top.</summary>
public sealed class ScrollNode : Node
{
    public ScrollNode(string name, Node? parent = null) : base(name, parent) => throw new NotImplementedException();
    public Node Content => throw new NotImplementedException();
    public float ContentHeight { get; set; }
    public float WheelStep = 18;
    /// <summary>0 = bottom, 1 = top.</summary>
    public float Position { get; set; }
    public Node? Bar;
}

/// <summary>Single-line text input on the canvas.</summary>
public sealed class InputNode : Node
{
    public InputNode(string name, Node? parent = null) : base(name, parent) => throw new NotImplementedException();
    /// <summary>True while any input field of any canvas is edited.</summary>
    public static bool AnyFocused => throw new NotImplementedException();

    public TextNode Label => throw new NotImplementedException();
    public TextNode Placeholder => throw new NotImplementedException();
    public string Text { get; set; } = "";
    public int Limit = 0;
    /// <summary>(text, position, character) → the character to insert, '\0' drops it.</summary>
    public Func<string, int, char, char>? Filter;
    public Action<string>? Changed, Submitted;
    public bool Editing => throw new NotImplementedException();
    public void SetSilently(string text) => throw new NotImplementedException();
    public void StartEditing() => throw new NotImplementedException();
    public void StopEditing() => throw new NotImplementedException();
    public void CaretToEnd() => throw new NotImplementedException();
}

/// <summary>A canvas over the whole screen. Canvas size = screen pixels / ScaleFactor.</summary>
public sealed class CanvasRoot : Node
{
    public CanvasRoot(string name, int order) : base(name) => throw new NotImplementedException();
    public static IReadOnlyList<CanvasRoot> All => throw new NotImplementedException();
    /// <summary>Asked first with a point in screen pixels from the top left: true = the GUI owns it, no canvas hit.</summary>
    public static Func<Vector2, bool>? Arbiter { get; set; }
    /// <summary>Is this pointer (−1 = mouse) over a click target?</summary>
    public static bool IsOver(int pointer) => throw new NotImplementedException();
    /// <summary>The topmost click target at a point in screen pixels from the top left.</summary>
    public static Node? Hit(Vector2 screen) => throw new NotImplementedException();

    public int Order { get; }
    public bool Enabled = true;
    public float ScaleFactor = 1;
}
