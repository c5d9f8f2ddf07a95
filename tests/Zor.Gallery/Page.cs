namespace Zor.Gallery;

/// <summary>One page of the gallery, in units of a screen 720 high.</summary>
abstract class Page(string name)
{
    public string Name { get; } = name;

    /// <summary>Builds canvases or a world when the page is first opened.</summary>
    public virtual void Open() { }

    /// <summary>The page is left: its canvases go.</summary>
    public virtual void Close() { }

    public virtual void Tick() { }

    /// <summary>Once an event of the GUI.</summary>
    public virtual void Draw() { }
}
