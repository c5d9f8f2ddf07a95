namespace Zor.Client;

/// <summary>
/// A round element of the canvas HUD that is pressed: it knows the finger that holds it, so that the joystick can leave that
/// one alone.
/// </summary>
public abstract class UiPressable
{
    protected const float HeldShade = 0.7f;

    protected static readonly Color ShadowColor = new(0, 0, 0, 0.65f);

    protected UiPressable(Node parent, string name)
    {
        Root = Disc(parent, name, ShadowColor);
        Root.ClickTarget = true;
        Root.PlaceAt(default);
        Root.HitFilter = Contains;
        Root.Pressed = press =>
        {
            if (press.Button == 0) (Held, HeldPointer) = (true, press.Pointer);
        };
        Root.Released = press => Held &= press.Pointer != HeldPointer;
        Root.Clicked = press =>
        {
            if (press.Button == 0) Clicked?.Invoke();
        };
        Root.SwitchedOff = () => Held = false;
        Root.LateTick = Shade;
    }

    /// <summary>The dark disc below the face; everything else lies in it.</summary>
    public ImageNode Root { get; }
    public Action? Clicked { get; set; }

    /// <inheritdoc cref="Node.Repeats"/>
    public bool Repeats { get => Root.Repeats; set => Root.Repeats = value; }
    public bool Held { get; private set; }

    /// <summary>−1 is the mouse, others are fingers.</summary>
    public int HeldPointer { get; private set; }

    /// <summary>How far a press may miss the disc.</summary>
    protected virtual float Slop => 0;

    /// <summary>Darkens the face while it is held.</summary>
    protected abstract void Shade();

    protected void Place(Rect rect)
    {
        Root.PlaceAt(rect);
        // The layout may have changed since the last frame.
        Root.ClickSlop = Border.All(Slop);
    }

    protected static ImageNode Disc(Node parent, string name, Color color) => new(name, parent) { Sprite = UiSprites.Disc, Color = color };

    protected virtual bool Contains(Vector2 point)
    {
        var rect = Root.CanvasRect;
        return Vector2.Distance(point, rect.Center) <= Math.Min(rect.Width, rect.Height) / 2 + Slop;
    }
}
