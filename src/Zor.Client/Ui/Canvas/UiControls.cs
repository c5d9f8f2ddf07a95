namespace Zor.Client;

/// <summary>Questions about the canvas controls as a whole.</summary>
public static class UiControls
{
    /// <summary>A canvas text field has the keyboard.</summary>
    public static bool AnyInputFocused => InputNode.AnyFocused;
}
