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

    /// <summary>The player is about to go to another zone.</summary>
    public virtual void Depart(Player player)
    {
    }

    /// <summary>The player has come from another zone, and the client knows nothing of this one yet.</summary>
    public virtual void Arrive(Player player)
    {
    }

    /// <summary>Somebody has died, and everybody in view has seen the blow.</summary>
    public virtual void Killed(Entity victim, Entity? killer)
    {
    }

    /// <summary>The player has another name now, and others have the old one before their eyes.</summary>
    public virtual void Renamed(Player player)
    {
    }

    /// <summary>Called twenty times a second, and once a second while nobody is there; <paramref name="now"/> counts seconds.</summary>
    public virtual void Tick(double now)
    {
    }
}
