namespace Zor.Client;

/// <summary>The cities that pan behind the screens before the game.</summary>
public sealed class CityBackdrop
{
    /// <summary>Shows the cities; until then the backdrop is still.</summary>
    public bool Live { get; set; }

    /// <summary>False while the data boot, which needs the same art, runs.</summary>
    public bool CanBake { get; set; }

    public void Draw()
    {
    }

    public void Release()
    {
    }
}
