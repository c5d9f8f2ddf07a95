/*
 * Decodes one message front to back. The typed reads all end in Take, which checks the remaining
 * length through Need, cuts a span from the buffer and moves the position on. The position lives
 * in the struct, so reading from a copy leaves the caller's reader where it was.
 */
using System.Buffers.Binary;
using System.Text;

namespace Zor.Shared;

/// <summary>Reads one little-endian message from a slice of a received buffer. A value: pass it by reference.</summary>
public struct PacketReader(byte[] buffer, int offset, int count)
{
    readonly byte[] _buffer = buffer;
    readonly int _start = offset;
    readonly int _end = offset + count;
    int _position = offset;

    /// <summary>
    /// A default segment has no array; it becomes an empty message, on which the first read fails
    /// in Need.
    /// </summary>
    public PacketReader(ArraySegment<byte> message) : this(message.Array ?? [], message.Offset, message.Count)
    {
    }

    /// <summary>Whether a player has written the texts in it.</summary>
    public bool FromPlayer { get; init; }

    public readonly int Remaining => _end - _position;

    public readonly int Consumed => _position - _start;

    /// <summary>Fails, without consuming anything, when fewer bytes than that are left.</summary>
    public readonly void Need(int count)
    {
        if (Remaining < count) throw new InvalidOperationException("Packet underflow");
    }

    public byte ReadByte() => Take(1)[0];

    public sbyte ReadSByte() => (sbyte)ReadByte();

    public bool ReadBool() => ReadByte() != 0;

    public ushort ReadUShort() => BinaryPrimitives.ReadUInt16LittleEndian(Take(2));

    public short ReadShort() => (short)ReadUShort();

    public uint ReadUInt() => BinaryPrimitives.ReadUInt32LittleEndian(Take(4));

    public int ReadInt() => (int)ReadUInt();

    public ulong ReadULong() => BinaryPrimitives.ReadUInt64LittleEndian(Take(8));

    public long ReadLong() => (long)ReadULong();

    public float ReadFixed16(float scale) => ReadShort() / scale;

    public string ReadString()
    {
        var count = ReadUShort();
        // Null and empty strings both travel as length 0, so null comes back as "".
        if (count == 0) return "";
        var text = Encoding.UTF8.GetString(Take(count));
        return FromPlayer ? TypedText.Tidy(text) : text;
    }

    public byte[] ReadBytes(int count) => Take(count).ToArray();

    ReadOnlySpan<byte> Take(int count)
    {
        // Measured against the end of the message: the array may go on behind it, and AsSpan alone
        // would hand out those bytes.
        Need(count);
        var span = _buffer.AsSpan(_position, count);
        _position += count;
        return span;
    }
}
