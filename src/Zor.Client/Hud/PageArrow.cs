namespace Zor.Client;

/// <summary>The arrow that turns the page of the skill bar. Without its picture it can't be seen, but still be pressed.</summary>
public sealed class PageArrow
{
    /// <summary>Width over height.</summary>
    public const float Aspect = 17f / 14;

    static readonly Rect Mirrored = new(1, 0, -1, 1);

    public PageArrow(Node parent, string name, Action click)
    {
        Image = new RawImageNode(name, parent) { Repeats = true };
        _ = new UiClick(Image) { Clicked = _ => click() };
    }

    public RawImageNode Image { get; }

    public void Show(Rect rect, bool right)
    {
        UiPlace.At(Image, rect);
        Image.Texture = ArtLibrary.Bundled(ArtFolder.UiCommon, "page_arrow")?.Texture;
        Image.Color = Image.Texture != null ? Color.White : Color.Clear;
        Image.Uv = right ? Rect.Whole : Mirrored;
    }
}
