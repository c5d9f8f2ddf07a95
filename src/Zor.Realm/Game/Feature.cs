namespace Zor.Realm;

/// <summary>
/// One subject of the game, with its own file: the messages it answers, what a player is told on entering, and what
/// happens by itself. All of it runs on the game server's thread.
/// </summary>
abstract class Feature(GameWorld world)
{
    protected GameWorld World { get; } = world;

    public abstract void Register(Handlers on);

    /// <summary>Sends the player, who has just entered or come back, what the client never asks for.</summary>
    public virtual void Enter(Player player)
    {
    }

    /// <summary>The player is about to leave the world for good.</summary>
    public virtual void Leave(Player player)
    {
    }

    /// <summary>Called ten times a second; <paramref name="now"/> counts seconds.</summary>
    public virtual void Tick(double now)
    {
    }
}
