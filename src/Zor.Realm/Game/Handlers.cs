using Zor.Shared;

namespace Zor.Realm;

/// <summary>What to do with each message of a client. Every feature adds its own.</summary>
sealed class Handlers
{
    public delegate void Handler(Player player, ref PacketReader reader);

    readonly Handler?[] _byOpcode = new Handler?[256];

    public void On<T>(Action<Player, T> handle)
        where T : struct, IClientPacket =>
        Add(T.Opcode, (Player player, ref PacketReader reader) => handle(player, PacketPart.Read<T>(ref reader)));

    /// <summary>For messages without a body.</summary>
    public void On(ClientOpcode opcode, Action<Player> handle) =>
        Add(opcode, (Player player, ref PacketReader _) => handle(player));

    public void Handle(Player player, ArraySegment<byte> message)
    {
        var reader = new PacketReader(message) { FromPlayer = true };
        _byOpcode[reader.ReadByte()]?.Invoke(player, ref reader);
    }

    /// <summary>For messages that have no record.</summary>
    public void On(ClientOpcode opcode, Handler handle) => Add(opcode, handle);

    void Add(ClientOpcode opcode, Handler handler) => _byOpcode[(int)opcode] = _byOpcode[(int)opcode] == null
        ? handler
        : throw new InvalidOperationException($"{opcode} has two handlers");
}
