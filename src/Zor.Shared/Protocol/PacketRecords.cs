namespace Zor.Shared;

/// <summary>
/// A piece of a message: its <see cref="Map"/> names the fields in wire order, once for writing and reading.
/// Everything that has one can be written with <c>WriteBody</c> and read with <c>Read</c>.
/// </summary>
public interface IPacketPart
{
    void Map(PacketCursor io);
}

/// <summary>A message of the client. <c>Write</c> puts the opcode first; <c>Read</c> starts behind it.</summary>
public interface IClientPacket : IPacketPart
{
    static abstract ClientOpcode Opcode { get; }
}

/// <summary>A message of the server. <c>Write</c> puts the opcode first; <c>Read</c> starts behind it.</summary>
public interface IServerPacket : IPacketPart
{
    static abstract ServerOpcode Opcode { get; }
}

/// <summary>
/// The header of a message whose rows are written and read one at a time behind it, with the pieces that the record
/// names (<c>WriteRow</c>, <c>ReadMember</c>...). The header holds their number.
/// </summary>
public interface IServerHeader : IPacketPart
{
    static abstract ServerOpcode Opcode { get; }
}

public static class PacketPart
{
    extension<T>(T part) where T : struct, IPacketPart
    {
        public void WriteBody(ref PacketWriter writer) => part.Map(new PacketCursor(ref writer));

        public static T Read(ref PacketReader reader)
        {
            var read = new T();
            read.Map(new PacketCursor(ref reader));
            return read;
        }
    }
}

public static class ClientPacket
{
    extension<T>(T packet) where T : struct, IClientPacket
    {
        public void Write(ref PacketWriter writer)
        {
            writer.WriteByte((byte)T.Opcode);
            packet.Map(new PacketCursor(ref writer));
        }
    }
}

public static class ServerPacket
{
    extension<T>(T packet) where T : struct, IServerPacket
    {
        public void Write(ref PacketWriter writer)
        {
            writer.WriteByte((byte)T.Opcode);
            packet.Map(new PacketCursor(ref writer));
        }
    }
}

public static class ServerHeader
{
    extension<T>(T header) where T : struct, IServerHeader
    {
        public void WriteHeader(ref PacketWriter writer)
        {
            writer.WriteByte((byte)T.Opcode);
            header.Map(new PacketCursor(ref writer));
        }

        public static T ReadHeader(ref PacketReader reader) => PacketPart.Read<T>(ref reader);
    }
}
