/*
 * Runs the message records of the shared assembly through writing, reading and damage, and matches
 * them against the opcode enums. Run turns a record type found by reflection into a call of a
 * generic check, which takes a filled sample from PacketSamples and its bytes from Body. A new
 * record is thus covered without a test of its own, provided PacketSamples can fill it.
 */
using System.Reflection;
using System.Text.RegularExpressions;

namespace Zor.Shared.Tests;

public class PacketRecordTests
{
    /// <summary>What a message leaves out: the reason of no rejection, the details of the own offer, empty slots.</summary>
    static readonly Regex NotSent = new(
        @"^HandshakeResultPacket\.Rejection|^TradeStatePacket\.Mine\[.\]\.(Max|Bloody|Enhance|Chipped|Success|Holes)| = 0$");

    [Fact]
    public void Every_record_reads_back_as_written() =>
        Assert.All(PacketSamples.Parts, type => Run(nameof(RoundTrip), type));

    static void RoundTrip<T>() where T : struct, IPacketPart
    {
        var sample = PacketSamples.Make<T>();
        var reader = new PacketReader(Body(sample));
        var read = PacketPart.Read<T>(ref reader);

        Assert.Equal(0, reader.Remaining);
        Assert.Equal(Described(sample), Described(read));

        // Dropping zero lines hides no mismatch in a value: if only one side is zero, the other
        // side's line remains and the sequences differ.
        static IEnumerable<string> Described(T record) =>
            PacketSamples.Describe(record, typeof(T).Name).Where(line => !NotSent.IsMatch(line));
    }

    [Fact]
    public void Damaged_messages_read_or_underflow() =>
        Assert.All(PacketSamples.Parts, type => Run(nameof(ReadDamaged), type));

    static void ReadDamaged<T>() where T : struct, IPacketPart
    {
        var random = new Random(19);
        var valid = Body(PacketSamples.Make<T>()).ToArray();
        // An empty body is skipped, since there might be no byte to change. The fixed seed above
        // makes a failing round repeatable.
        for (var round = 0; round < 60 && valid.Length > 0; round++)
        {
            var bytes = valid.Concat(new byte[random.Next(40)]).ToArray();
            for (var change = random.Next(1, 5); change > 0; change--)
                bytes[random.Next(bytes.Length)] = (byte)random.Next(3) switch { 0 => 255, 1 => 0, _ => (byte)random.Next(256) };
            var reader = new PacketReader(bytes, 0, random.Next(bytes.Length + 1));
            var before = GC.GetAllocatedBytesForCurrentThread();
            try
            {
                PacketPart.Read<T>(ref reader);
            }
            catch (InvalidOperationException e) when (e.Message == "Packet underflow")
            {
            }

            // A damaged count must not make the reader allocate a huge array before it notices
            // that the bytes are missing, so each read may use at most 1 MiB.
            Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 1 << 20);
        }
    }

    [Fact]
    public void Every_opcode_with_a_body_has_one_record()
    {
        // These opcodes have no record. A new opcode needs either a record or an entry in its
        // list.
        ClientOpcode[] clientOnly =
        [
            ClientOpcode.None, ClientOpcode.Ping, ClientOpcode.Leave, ClientOpcode.InteractIntent,
            ClientOpcode.BuyBagSlotIntent, ClientOpcode.SortBagIntent,
        ];
        ServerOpcode[] serverOnly =
            [ServerOpcode.None, ServerOpcode.Pong, ServerOpcode.JoinWorld, ServerOpcode.Error];

        Assert.Equal(Enum.GetValues<ClientOpcode>().Except(clientOnly), Opcodes<ClientOpcode>());
        Assert.Equal(Enum.GetValues<ServerOpcode>().Except(serverOnly), Opcodes<ServerOpcode>());

        // Parts without an Opcode property give null, which OfType drops along with opcodes of the
        // other direction. Duplicates stay, so two records sharing an opcode fail the comparison.
        static IEnumerable<T> Opcodes<T>() => PacketSamples.Parts
            .Select(type => type.GetProperty("Opcode")?.GetValue(null)).OfType<T>().Order();
    }

    static ArraySegment<byte> Body<T>(T part) where T : struct, IPacketPart
    {
        var writer = new PacketWriter(new byte[ProtocolInfo.MaxPacketSize]);
        part.WriteBody(ref writer);
        return writer.Written;
    }

    /// <summary>
    /// The checks must not be overloaded, or GetMethod throws. DoNotWrapExceptions lets a failed
    /// assertion surface as itself, not inside a TargetInvocationException.
    /// </summary>
    static void Run(string check, Type type) => typeof(PacketRecordTests)
        .GetMethod(check, BindingFlags.Static | BindingFlags.NonPublic)!.MakeGenericMethod(type)
        .Invoke(null, BindingFlags.DoNotWrapExceptions, null, null, null);
}
