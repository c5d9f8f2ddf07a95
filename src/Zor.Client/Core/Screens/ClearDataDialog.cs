namespace Zor.Client;

/// <summary>Asks before the downloaded data are thrown away.</summary>
public static class ClearDataDialog
{
    public static bool IsOpen { get; private set; }

    public static void Open() => IsOpen = true;

    public static bool TakeConfirmed() => false;

    public static void Draw()
    {
    }
}
