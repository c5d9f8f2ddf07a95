namespace Zor.Client;

/// <summary>Rain, snow and leaves over the map.</summary>
public sealed class WeatherView
{
    public void Set(int weather, int layoutId)
    {
    }
}
