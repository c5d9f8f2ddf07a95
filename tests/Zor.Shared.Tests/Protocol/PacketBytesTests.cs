namespace Zor.Shared.Tests;

/// <summary>The bytes of the layouts that a symmetrical mistake could change unseen.</summary>
public class PacketBytesTests
{
    delegate void Writes(ref PacketWriter writer);

    static readonly (string Name, string Hex, Writes Write)[] Table =
    [
        ("numbers", "FEFFFFFFFFFFFFFF 01 3930 FEFF", (ref w) =>
        {
            w.WriteLong(-2);
            w.WriteBool(true);
            w.WriteUShort(12345);
            w.WriteShort(-2);
        }),
        ("texts", "0000 0000 0300 E1BB87", (ref w) =>
        {
            w.WriteString(null);
            w.WriteString("");
            w.WriteString("ệ");
        }),
        ("rejected handshake", "01 00 05", (ref w) =>
            new HandshakeResultPacket { Rejection = DisconnectReason.AlreadyOnline }.Write(ref w)),
        ("movement", "0A 0200 03000000 1A04 4501 06", (ref w) =>
            new MoveInputPacket { Sequence = 2, Tick = 3, X = 10.5f, Y = 3.25f, Direction = Direction8.W }.Write(ref w)),
        ("batch", "0D 07000000 01 05000000 6400 C800 02 04", (ref w) =>
        {
            new EntityStateBatchPacket { Tick = 7, Count = 1 }.WriteHeader(ref w);
            EntityStateBatchPacket.WriteEntity(ref w,
                new EntityStatePacket { EntityId = 5, Tick = 99, X = 1, Y = 2, Direction = Direction8.E, StateId = 4 });
        }),
    ];

    public static TheoryData<string> Names => [.. Table.Select(row => row.Name)];

    [Theory]
    [MemberData(nameof(Names))]
    public void Layouts_keep_their_bytes(string name)
    {
        var (_, hex, write) = Table.Single(row => row.Name == name);
        var writer = new PacketWriter(new byte[ProtocolInfo.MaxPacketSize]);
        write(ref writer);
        Assert.Equal(hex.Replace(" ", ""), Convert.ToHexString(writer.Written));
    }
}
