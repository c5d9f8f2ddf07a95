namespace Zor.Client;

/// <summary>Tells of clicks on an element by the index it has at the moment.</summary>
public sealed class UiClick
{
    public UiClick(Node element)
    {
        element.ClickTarget = true;
        element.Clicked += press =>
        {
            if (press.Button == 0) Clicked?.Invoke(Index);
        };
    }

    public int Index { get; set; }
    public Action<int>? Clicked { get; set; }
}
