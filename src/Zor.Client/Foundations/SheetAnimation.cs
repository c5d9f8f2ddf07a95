using Zor.Shared;

namespace Zor.Client;

/// <summary>
/// The animations of monsters and NPCs: the first shows them dead, then each action has one seen
/// from behind and one from the front.
/// </summary>
public static class SheetAnimation
{
    public const int Stand = 0;
    public const int Walk = 1;
    public const int Attack = 2;

    public static int For(int action, Direction8 facing, bool alive, int count)
    {
        if (count < 2 || !alive) return 0;
        var isFront = facing is < Direction8.NE or > Direction8.W;
        return Math.Min(1 + 2 * action + (isFront ? 1 : 0), count - 1);
    }
}
