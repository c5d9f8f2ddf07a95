/*
 * Builds one full batch of made-up states and has Measure time its round trip through a single
 * buffer. The states are read back into the array they came from, so each run writes what the last
 * one read. Array and buffer are made before the timing, which keeps them out of the allocated
 * bytes.
 */
using Zor.Shared;

namespace Zor.Bench;

/// <summary>A full batch of entity states, written and read as in every frame of a crowded place.</summary>
static class PacketBench
{
    const int Entities = EntityStateBatchPacket.MaxEntitiesPerPacket;

    public static void Run()
    {
        var states = new EntityStatePacket[Entities];
        for (var i = 0; i < Entities; i++)
            states[i] = new EntityStatePacket { EntityId = i, X = i, Y = 2 * i, Direction = (Direction8)(i % 8), StateId = CharacterState.Run };
        var buffer = new byte[ProtocolInfo.MaxPacketSize];
        var (time, bytes) = Measure.Median(() => WriteAndRead(states, buffer));
        Console.WriteLine($"packets: {1000 * time:0.0} µs to write and read {Entities} entity states, {bytes} bytes allocated");
    }

    static void WriteAndRead(EntityStatePacket[] states, byte[] buffer)
    {
        var writer = new PacketWriter(buffer);
        new EntityStateBatchPacket { Tick = 1, Count = Entities }.WriteHeader(ref writer);
        foreach (var state in states) EntityStateBatchPacket.WriteEntity(ref writer, state);

        var reader = new PacketReader(writer.Written);
        // ReadHeader starts behind the first byte, so that byte has to be taken off here.
        reader.ReadByte();
        var header = EntityStateBatchPacket.ReadHeader(ref reader);
        for (var i = 0; i < header.Count; i++) states[i] = EntityStateBatchPacket.ReadEntity(ref reader, header.Tick);
    }
}
