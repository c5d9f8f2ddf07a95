using Zor.Shared;

namespace Zor.Realm;

/// <summary>
/// A character in the world, also while its connection is lost and its place is kept. Features add what they need of a
/// player in their own files.
/// </summary>
sealed partial class Player : Entity
{
    public Player(int id, CharacterData data, GameWorld world)
        : base(id)
    {
        Data = data;
        World = world;
        Level = data.Level;
        Bag = new ItemBag(Known(data.Bag), world.Content.StackSize);
        Storage = new ItemBag(Known(data.Storage), world.Content.StackSize);
        _worn = Known(data.Worn);
        Array.Resize(ref _worn, world.Content.Items.SlotCount);
        RecallCooldowns();
        Recalculate();
        // A new character has neither yet.
        (Hp, Mp) = data.Hp > 0 ? (Math.Min(data.Hp, MaxHp), Math.Min(data.Mp, MaxMp)) : (MaxHp, MaxMp);
    }

    public CharacterData Data { get; }
    public GameWorld World { get; }
    public override string Name => Data.Name;

    public Connection? Connection { get; set; }

    /// <summary>When the connection was lost; meaningful only without one.</summary>
    public double LostAt { get; set; }

    /// <summary>Wants to go, and waits for the end of a fight.</summary>
    public bool Leaving { get; set; }

    /// <summary>Keeps a place in the world without a connection for the moment. Helpers never have one.</summary>
    public bool IsAway => Connection == null && !IsHelper;

    public float ViewRadius { get; set; }

    /// <summary>What the client has been told of, the player itself included.</summary>
    public HashSet<Entity> Seen { get; } = [];

    public FactionId Faction => World.Content.Roles.Factions.ByKey(Data.Faction);
    public BaseClassId BaseClass => World.Content.Roles.BaseClasses.ByKey(Data.BaseClass);
    public RoleId Role => World.Content.Roles.Roles.TryByKey(Data.Role, out var role) ? role.Id : RoleId.None;

    public void Send<T>(T packet)
        where T : struct, IServerPacket
    {
        if (Connection != null) Send(World.Write(packet));
    }

    /// <summary>For messages that are written piece by piece into <see cref="GameWorld.Writer"/>.</summary>
    public void Send(ArraySegment<byte> message)
    {
        if (Connection != null && World.Options.Switches.Withhold?.Invoke(message) != true) Connection.Send(message);
    }

    /// <summary>Copies what changes all the time into the record that is kept.</summary>
    public CharacterData Snapshot()
    {
        if (Zone.Owner == null) (Data.Map, Data.X, Data.Y) = (Zone.Map.Key, X, Y);
        else if (World.Roads.Outside(this) is var (map, x, y)) (Data.Map, Data.X, Data.Y) = (map.Key, x, y);
        (Data.Level, Data.Hp, Data.Mp) = (Level, Hp, Mp);
        (Data.Bag, Data.Storage, Data.Worn) = (Bag.Slots, Storage.Slots, Worn);
        (Data.Mounts, Data.MountTraits) = (Mounts.Format(), MountTraits.Format());
        (Data.Titles, Data.Pets) = (Titles.Format(), Pets.Format());
        Data.SkillSeconds = SkillSecondsLeft();

        // Friends read minutes, and a record that changed with every save would keep the disk awake.
        if (Data.SkillSeconds.Count > 0 || (DateTime.UtcNow - Data.SeenAt).Duration() >= TimeSpan.FromMinutes(1))
            Data.SeenAt = DateTime.UtcNow;
        return Data;
    }

    /// <summary>Drops what the content no longer has; everything else stays in its slot.</summary>
    ItemStack?[] Known(ItemStack?[] items) =>
        [.. items.Select(item => item != null && World.Content.Knows(item) ? item : null)];
}
