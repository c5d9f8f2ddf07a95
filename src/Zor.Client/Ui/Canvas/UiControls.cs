namespace Zor.Client;

/// <summary>The pieces of a canvas button.</summary>
public readonly record struct UiButtonParts(Node Root, ImageNode Image, CanvasButton Button, TextNode Label);

/// <summary>Makes the plates, buttons and text fields of the canvases in the look of the windows.</summary>
public static class UiControls
{
    /// <summary>A canvas text field has the keyboard.</summary>
    public static bool AnyInputFocused => InputNode.AnyFocused;

    /// <summary>A plain rectangle, or a nine-sliced picture.</summary>
    public static ImageNode Panel(Node parent, string name, Sprite? sprite, Color color, bool blocksClicks) =>
        new(name, parent) { Sprite = sprite, Sliced = sprite != null, Color = color, ClickTarget = blocksClicks };

    public static UiButtonParts Button(Node parent, string name, string? label, float fontSize, Action? onClick)
    {
        var face = Panel(parent, name, UiSprites.Button, Color.White, true);
        var button = new CanvasButton(face) { Look = ButtonLook.SpriteSwap, PressedSprite = UiSprites.ButtonPressed, Click = onClick };
        var text = UiText.Make(face, "Label", fontSize, UiSkin.Cream);
        text.Text = label ?? "";
        return new UiButtonParts(face, face, button, text);
    }

    /// <summary>An invisible button.</summary>
    public static CanvasButton HitArea(Node parent, string name, Action? onClick) =>
        new(Panel(parent, name, null, Color.Clear, true)) { Click = onClick };

    /// <param name="maxLength">0 = any.</param>
    public static InputNode Input(Node parent, string name, float fontSize, int maxLength, float padding)
    {
        var input = new InputNode(name, parent) { Limit = maxLength };
        Panel(input, "Frame", UiSprites.Field, Color.White, false).SiblingIndex = 0;
        input.TextArea.FillParent(padding, 1);
        input.Label.Size = input.Placeholder.Size = fontSize;
        input.Label.Color = UiSkin.Cream;
        return input;
    }
}
