/*
 * Follows a node's pointer callbacks with two flags, held and inside, and shows the button as
 * pressed only while both are true. Every callback but the click ends in Show, which stores the
 * flags and then sets the face's sprite and shade from them. Clicks pass through to Click only for
 * button 0 while Interactable is true.
 */
namespace Zor.Engine;

public enum ButtonLook { None, SpriteSwap, Tint }

/// <summary>Makes a node a button of the primary pointer button; the face is the picture that changes while it is pressed.</summary>
public sealed class CanvasButton
{
    readonly ImageNode? _face;
    bool _held, _inside;

    public CanvasButton(Node node, ImageNode? face = null)
    {
        Node = node;
        _face = face ?? node as ImageNode;
        node.ClickTarget = true;
        node.Pressed += press => Show(press.Button == 0 && Interactable, true);
        node.Released += _ => Show(false, _inside);
        // A press that slid off keeps _held, so coming back shows it pressed again.
        node.Entered += _ => Show(_held, true);
        node.Left += _ => Show(_held, false);
        node.SwitchedOff += () => Show(false, false);
        node.Clicked += press =>
        {
            if (press.Button == 0 && Interactable) Click?.Invoke();
        };
    }

    public Node Node { get; }
    public Action? Click;
    public bool Interactable = true;
    /// <inheritdoc cref="Node.Repeats"/>
    public bool Repeats { get => Node.Repeats; set => Node.Repeats = value; }
    public ButtonLook Look;
    public Sprite? PressedSprite;
    public Color PressedTint = new(0.75f, 0.75f, 0.75f);
    public bool IsPressed => _held && _inside;

    /// <summary>
    /// Without a face only the flags change, and IsPressed still answers.
    /// </summary>
    void Show(bool held, bool inside)
    {
        (_held, _inside) = (held, inside);
        if (_face == null) return;
        _face.PressedSprite = IsPressed && Look == ButtonLook.SpriteSwap ? PressedSprite : null;
        _face.Shade = IsPressed && Look == ButtonLook.Tint ? PressedTint : Color.White;
    }
}
