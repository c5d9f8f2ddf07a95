using System.Text;
using Zor.Shared;

namespace Zor.Realm.Tests;

/// <summary>A world without a network, whose clock the test moves.</summary>
public abstract class WorldTests : IDisposable
{
    readonly string _folder = Directory.CreateTempSubdirectory("zor-realm").FullName;
    private protected readonly RealmDatabase _database;
    private protected readonly GameWorld _world;
    private protected readonly List<string> _log = [];
    readonly List<byte[]> _told = [];
    private protected double _now = 1e6;

    private protected WorldTests()
    {
        var options = new RealmOptions { ContentFolder = TestRealm.Content.Value, DataFolder = _folder, Log = _log.Add };
        options.Switches.Withhold = message =>
        {
            _told.Add([.. message]);
            return true;
        };
        _database = new RealmDatabase(_folder);
        _world = new GameWorld(options, new RealmContent(options), new Stores(_database, new AccountStore(_database), _log.Add));
    }

    public void Dispose()
    {
        _database.Dispose();
        Directory.Delete(_folder, recursive: true);
        Assert.Empty(_log);
    }

    private protected CharacterData NewCharacter(string faction = "Long", string baseClass = "Martial")
    {
        var number = _world.Characters.Read(_ => 0).Count() + 1;
        var character = new CharacterData { AccountId = number, ServerId = "s1", Name = $"Người {number}", Faction = faction, BaseClass = baseClass };
        _world.PrepareNewCharacter(character);
        Assert.Null(_world.Characters.TryAdd(character));
        return character;
    }

    private protected Player Enter(CharacterData character)
    {
        var player = _world.Enter(character, 22);
        _world.Attach(player, new Connection(null!, _now));
        return player;
    }

    /// <summary>One that comes only when it is provoked, right beside the player.</summary>
    private protected Monster NewMonster(Player player)
    {
        var kind = _world.Content.Monsters.All.First(kind => kind.Behavior != MonsterBehavior.Aggressive);
        return _world.Monsters.Spawn(player.Zone, new SpawnPoint(player.Zone.Map, kind, player.X, player.Y, 0, SpawnPoint.Once));
    }

    /// <summary>Twelve seconds at once: every cooldown is over, but nobody gets further than one step.</summary>
    private protected void Tick() => _world.Tick(_now += 12);

    private protected void Send<T>(Player player, T packet)
        where T : struct, IClientPacket
    {
        var writer = new PacketWriter(new byte[ProtocolInfo.MaxPacketSize]);
        packet.Write(ref writer);
        Take(player, writer.Written);
    }

    private protected void Send(Player player, ClientOpcode opcode) => Take(player, new([(byte)opcode]));

    void Take(Player player, ArraySegment<byte> message)
    {
        _world.Handlers.Handle(player, message);
        _world.Settle(player);
    }

    /// <summary>The last message of that kind to anybody.</summary>
    private protected T Told<T>()
        where T : struct, IServerPacket => AllTold<T>().Last();

    /// <summary>These kinds of messages in the order in which they were told last.</summary>
    private protected IEnumerable<ServerOpcode> InOrder(params ServerOpcode[] kinds) =>
        kinds.OrderBy(kind => _told.FindLastIndex(message => message[0] == (byte)kind));

    /// <summary>Whether anybody was sent a list of that kind with that name on it.</summary>
    private protected bool HasRead(ServerOpcode list, string name) =>
        _told.Exists(message => message[0] == (byte)list && message.AsSpan().IndexOf(Encoding.UTF8.GetBytes(name)) >= 0);

    /// <summary>The last message of that kind to anybody, up to its header.</summary>
    private protected PacketReader LastList(ServerOpcode list)
    {
        var message = _told.Last(message => message[0] == (byte)list);
        return new PacketReader(message, 1, message.Length - 1);
    }

    private protected IEnumerable<T> AllTold<T>()
        where T : struct, IServerPacket => _told.Where(message => message[0] == (byte)T.Opcode).Select(message =>
    {
        var reader = new PacketReader(message, 1, message.Length - 1);
        return PacketPart.Read<T>(ref reader);
    });
}
