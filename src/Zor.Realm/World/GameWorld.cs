using Zor.Shared;

namespace Zor.Realm;

/// <summary>
/// The world itself: its zones, the characters in it and the features that make it a game.
/// Only the game server's thread may touch it.
/// </summary>
sealed class GameWorld
{
    /// <summary>What a killed game may lose at most.</summary>
    const double SaveSeconds = 1;
    const double EmptyCopySeconds = 60;
    const int ZonesToChoose = 3;
    const float MinViewRadius = 5;
    const float MaxViewRadius = 40;

    readonly Stores _stores;
    readonly byte[] _sendBuffer = new byte[ProtocolInfo.MaxPacketSize];
    readonly Dictionary<string, List<Zone>> _zones = new(StringComparer.Ordinal);
    readonly Dictionary<long, Player> _players = [];
    readonly Feature[] _features;
    int _lastEntityId;
    double _saveAt;
    uint _tick;

    public GameWorld(RealmOptions options, RealmContent content, Stores stores)
    {
        Options = options;
        Content = content;
        _stores = stores;
        Fight = new Fight(this);
        Roads = new Roads(this);

        // On entering, players are told of each in this order.
        _features =
        [
            new SessionFeature(this),
            new MovementFeature(this),
            new ZoneFeature(this),
            Vip = new VipFeature(this),
            TopUps = new TopUpFeature(this),
            Sheet = new SheetFeature(this),
            Skills = new SkillFeature(this),
            Bag = new BagFeature(this),
            new ItemUseFeature(this),
            Effects = new EffectFeature(this),
            Combat = new CombatFeature(this),
            Monsters = new MonsterFeature(this),
            Quests = new QuestFeature(this),
            Escorts = new EscortFeature(this),
            Party = new PartyFeature(this),
            GuildHall = new GuildFeature(this),
            War = new GuildWarFeature(this),
            new FriendFeature(this),
            new ChatFeature(this),
            Mounts = new MountFeature(this),
            Pets = new PetFeature(this),
            Chaos = new ChaosFeature(this),
            Titles = new TitleFeature(this),
            new ClassFeature(this),
            new BookFeature(this),
            Scriptures = new ScriptureFeature(this),
            Loot = new LootFeature(this),
            new BagLockFeature(this),
            new StorageFeature(this),
            new ShopFeature(this),
            new SmithFeature(this),
            Trades = new TradeFeature(this),
            Duels = new DuelFeature(this),
            Revive = new ReviveFeature(this),
            Journeys = new TravelFeature(this),
            Mail = new MailFeature(this),
            new DelegationFeature(this),
            new GiftFeature(this),
            new ExchangeFeature(this),
            new RenameFeature(this),
            Events = new EventFeature(this),
            new RaceFeature(this),
            Leaderboard = new LeaderboardFeature(this),
            new QuizFeature(this),
            new SavingFeature(this),
            Director = new DirectorFeature(this),
            Companion = new CompanionFeature(this),
        ];
        foreach (var feature in _features) feature.Register(Handlers);
        Companion.Appear();
    }

    public RealmOptions Options { get; }
    public RealmContent Content { get; }
    public AccountStore Accounts => _stores.Accounts;
    public CharacterStore Characters => _stores.Characters;
    public GuildStore Guilds => _stores.Guilds;
    public PurseStore Purses => _stores.Purses;

    /// <summary>Why the last save has failed; empty while saving works.</summary>
    public string SaveProblem => _stores.Problem;

    public Handlers Handlers { get; } = new();
    public Fight Fight { get; }
    public Roads Roads { get; }
    public Random Random { get; } = new();

    public VipFeature Vip { get; }
    public TopUpFeature TopUps { get; }
    public SheetFeature Sheet { get; }
    public SkillFeature Skills { get; }
    public BagFeature Bag { get; }
    public EffectFeature Effects { get; }
    public CombatFeature Combat { get; }
    public MonsterFeature Monsters { get; }
    public QuestFeature Quests { get; }
    public EscortFeature Escorts { get; }
    public PartyFeature Party { get; }
    public GuildFeature GuildHall { get; }
    public GuildWarFeature War { get; }
    public MountFeature Mounts { get; }
    public PetFeature Pets { get; }
    public ChaosFeature Chaos { get; }
    public TitleFeature Titles { get; }
    public ScriptureFeature Scriptures { get; }
    public LootFeature Loot { get; }
    public TradeFeature Trades { get; }
    public DuelFeature Duels { get; }
    public ReviveFeature Revive { get; }
    public TravelFeature Journeys { get; }
    public MailFeature Mail { get; }
    public EventFeature Events { get; }
    public LeaderboardFeature Leaderboard { get; }
    public DirectorFeature Director { get; }
    public CompanionFeature Companion { get; }

    /// <summary>Seconds, taken before each tick and before the messages that came since.</summary>
    public double Now { get; set; } = GameServer.Now;

    public IReadOnlyCollection<Player> Players => _players.Values;

    public IEnumerable<Zone> Zones => _zones.Values.SelectMany(zones => zones);

    public Player? PlayerOf(long characterId) => _players.GetValueOrDefault(characterId);

    /// <summary>Who is called so, or was until lately: others may not know it yet.</summary>
    public Player? PlayerNamed(string name) =>
        Players.FirstOrDefault(player => CharacterNameRules.Same(player.Name, name)) ?? Players.FirstOrDefault(player => player.Data.Keeps(name));

    public int MinutesAway(CharacterData character) =>
        PlayerOf(character.Id) != null ? 0 : (int)Math.Min((DateTime.UtcNow - character.SeenAt).TotalMinutes, ushort.MaxValue);

    public int NextEntityId() => ++_lastEntityId;

    /// <summary>A writer over the one send buffer: the message must be sent before the next is begun.</summary>
    public PacketWriter Writer() => new(_sendBuffer);

    public ArraySegment<byte> Write<T>(T packet)
        where T : struct, IServerPacket
    {
        var writer = Writer();
        packet.Write(ref writer);
        return writer.Written;
    }

    public void PrepareNewCharacter(CharacterData character)
    {
        var start = StartOf(character);
        character.Map = start.Key;
        (character.X, character.Y) = start.EntryPoint;
        character.Gold = 500;

        var bag = new ItemBag(character.Bag, Content.StackSize);
        bag.TryAdd(Content.StarterPotions());
        character.Bag = bag.Slots;
        character.Worn = new ItemStack?[Content.Items.SlotCount];
        if (Content.StarterWeapon(character.BaseClass, character.Level) is { } weapon)
            character.Worn[Content.WeaponSlot] = Content.Make(ItemKind.Weapon, weapon.Id);
    }

    /// <summary>The character's body in the world: the one that is still there, or a new one.</summary>
    public Player Enter(CharacterData character, int viewRadius)
    {
        if (!_players.TryGetValue(character.Id, out var player))
        {
            player = new Player(NextEntityId(), character, this)
            {
                LostAt = Now,
            };
            _players.Add(character.Id, player);
            var map = Content.Maps.TryGet(character.Map, out var last) && !last.Instanced ? last : StartOf(character);
            var zone = OpenZone(map);

            // Who has left dead wakes up at the entrance.
            var (x, y) = map == last && character.Hp > 0 && zone.IsWalkable(character.X, character.Y)
                ? (character.X, character.Y)
                : map.EntryPoint;
            (x, y) = zone.FreeSpotNear(x, y);
            zone.Add(player, x, y);
        }

        player.ViewRadius = Math.Clamp(viewRadius, MinViewRadius, MaxViewRadius);
        return player;
    }

    /// <summary>Gives the player a connection and tells it everything, as on a first entry.</summary>
    public void Attach(Player player, Connection connection)
    {
        player.Connection = connection;
        player.Leaving = false;
        player.Seen.Clear();
        ShowSelf(player);
        Each(feature => feature.Enter(player));
        player.Zone.RefreshView(player);
    }

    /// <summary>The connection is gone; the character keeps its place for a while.</summary>
    public void Lose(Player player, double now)
    {
        player.Connection = null;
        player.LostAt = now;
    }

    /// <summary>Nobody leaves a fight by leaving the game: the character stays until it is over.</summary>
    public void Leave(Player player)
    {
        player.Leaving = true;
        player.LockBag();
        if (Roads.IsFighting(player)) Lose(player, Now);
        else Remove(player);
    }

    public void Remove(Player player)
    {
        if (!_players.Remove(player.Data.Id)) return;
        Each(feature => feature.Leave(player));
        Keep(player);
        player.Zone.Remove(player, DespawnReason.LeftWorld);
    }

    public void Travel(Player player, Zone zone, float x, float y)
    {
        Each(feature => feature.Depart(player));
        player.Zone.Remove(player, DespawnReason.OutOfRange);
        zone.Add(player, x, y);
        player.Send(new ZoneChangedPacket
        {
            MapKey = zone.Map.Key,
            MapDisplayName = zone.Map.DisplayName,
            ZoneIndex = (ushort)zone.Index,
            X = x,
            Y = y,
        });

        // The client has emptied its world and waits for everything again.
        ShowSelf(player);
        Each(feature => feature.Arrive(player));
        zone.RefreshView(player);
    }

    /// <summary>To a free place in a zone of the map with room; on a dungeon's floors in the player's own copy.</summary>
    public void Travel(Player player, MapDefinition map, float x, float y)
    {
        var zone = map.Instanced ? Journeys.CopyFor(player, map) : OpenZone(map);
        (x, y) = zone.FreeSpotNear(x, y);
        Travel(player, zone, x, y);
    }

    /// <summary>The zones of a map that are open to everybody; there are always some to choose from.</summary>
    public List<Zone> ZonesOf(MapDefinition map)
    {
        while (!map.Instanced && CopiesOf(map).Count(zone => zone.Owner == null) < ZonesToChoose) Open(map, null, null);
        return CopiesOf(map).FindAll(zone => zone.Owner == null);
    }

    /// <summary>The first zone with room, or a new one.</summary>
    public Zone OpenZone(MapDefinition map) =>
        ZonesOf(map).Find(zone => zone.Players.Count < map.ZoneCapacity) ?? Open(map, null, null);

    /// <summary>The owner's copy of a map; <paramref name="hard"/> is the dungeon when its hard mode is played.</summary>
    public Zone CopyFor(MapDefinition map, object owner, DungeonDefinition? hard) =>
        CopiesOf(map).Find(zone => zone.Owner == owner) ?? Open(map, owner, hard);

    List<Zone> CopiesOf(MapDefinition map)
    {
        if (!_zones.TryGetValue(map.Key, out var zones)) _zones[map.Key] = zones = [];
        return zones;
    }

    Zone Open(MapDefinition map, object? owner, DungeonDefinition? hard)
    {
        var zones = CopiesOf(map);
        var index = Enumerable.Range(1, zones.Count + 1).First(i => zones.All(zone => zone.Index != i));
        var zone = new Zone(this, map, index) { Owner = owner, HardOf = hard, UsedAt = Now };
        zones.Add(zone);
        Monsters.Populate(zone);
        return zone;
    }

    /// <summary>Whether the player stands so near an NPC that his windows are open.</summary>
    public bool IsNear(Player player, string npcKey) =>
        Content.Npcs.TryGet(npcKey, out var npc)
        && npc.MapKey == player.Zone.Map.Key
        && player.DistanceTo(npc.X, npc.Y) <= NpcRules.ServiceRange;

    public bool IsNearFunction(Player player, NpcFunction function) => Content.Npcs.NearestOffering(
        player.Zone.Map.Key, player.X, player.Y, function, NpcRules.ServiceRange) != null;

    /// <summary>What follows from a death, once those in view have been told of the blow.</summary>
    public void Bury(Entity victim, Entity? killer)
    {
        // Who loses a duel gets up again: to everybody else nobody has died.
        if (Duels.IsDecided(victim, killer)) return;
        Each(feature => feature.Killed(victim, killer));
        if (victim is not Player && victim.Cell >= 0) victim.Zone.Remove(victim, DespawnReason.Died);
    }

    public void Renamed(Player player) => Each(feature => feature.Renamed(player));

    /// <summary>Sends what the last message or tick has changed of the player's own things.</summary>
    public void Settle(Player player)
    {
        if (player.BagChanged)
        {
            Quests.CountBag(player);
            Pets.CountBag(player);
            Trades.CountBag(player);
            Bag.SendInventory(player);
        }

        if (player.SheetChanged)
        {
            player.SheetChanged = false;
            player.Data.CombatPower = player.CombatPower;
            player.Send(player.Sheet());
        }

        if (player.LookChanged)
        {
            player.LookChanged = false;
            player.Zone.SendToViewers(player, player.Spawn());
        }
    }

    public void Tick(double now)
    {
        Now = now;
        _tick++;
        Each(feature => feature.Tick(now));
        foreach (var player in Players) Settle(player);

        foreach (var zones in _zones.Values)
        {
            foreach (var zone in zones)
                if (zone.Players.Count > 0)
                {
                    zone.UsedAt = now;
                    zone.Tell(_tick);
                }

            zones.RemoveAll(zone => zone.Owner != null && now - zone.UsedAt > EmptyCopySeconds);
        }

        foreach (var player in Players.ToArray())
            if (player.Connection == null
                && (now - player.LostAt > Options.ReconnectGrace.TotalSeconds || (player.Leaving && !Roads.IsFighting(player))))
                Remove(player);
    }

    /// <summary>Whether somebody waits for the next save.</summary>
    public bool SaveWanted => _saveAt == 0;

    /// <summary>Whether everything that has happened up to now is on the disk, once that is known.</summary>
    public Task<bool> Saved()
    {
        _saveAt = 0;
        return _stores.NextSave;
    }

    /// <summary>Takes what has changed since the last save, at most once a second unless somebody waits for it.</summary>
    public void SaveWhenDue(double now)
    {
        if (now < _saveAt || !_stores.CanSave) return;
        _saveAt = now + SaveSeconds;
        foreach (var player in Players) Keep(player);
        _stores.Save();
    }

    /// <summary>For the end: nobody has left, so all goes on in the next realm as after a crash, and the disk is waited for.</summary>
    public void Close()
    {
        Duels.CallOff();
        foreach (var player in Players) Keep(player);
        _stores.Close();
    }

    /// <summary>The helpers of the realm are made anew each time.</summary>
    void Keep(Player player)
    {
        if (player.Data.Id > 0) Characters.HandOut(player.Snapshot());
    }

    public MapDefinition StartOf(CharacterData character) =>
        Content.Maps.StartFor(character.Faction) ?? Content.Maps.HomeFor(character.Faction) ?? Content.Maps.All[0];

    static void ShowSelf(Player player)
    {
        player.Seen.Add(player);
        player.Send(player.Spawn());
    }

    /// <summary>A feature that fails must not keep the others from their part.</summary>
    void Each(Action<Feature> act)
    {
        foreach (var feature in _features)
        {
            try
            {
                act(feature);
            }
            catch (Exception e)
            {
                Options.Faults.Note(feature.GetType().Name, e);
            }
        }
    }
}
