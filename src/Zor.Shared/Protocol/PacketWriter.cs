/*
 * Encodes a message front to back into a fixed buffer. The typed writes all end in Take, which
 * reserves the next bytes and moves the position on, so the call order is the wire order that
 * PacketReader must repeat. The buffer doesn't grow: a write past its end throws.
 */
using System.Buffers.Binary;
using System.Text;

namespace Zor.Shared;

/// <summary>Writes one little-endian message into a buffer of the caller. A value: pass it by reference.</summary>
public struct PacketWriter(byte[] buffer)
{
    readonly byte[] _buffer = buffer;
    int _position;

    public readonly int Position => _position;

    public readonly byte[] Buffer => _buffer;

    /// <summary>The message so far; valid until the buffer is used again.</summary>
    public readonly ArraySegment<byte> Written => new(_buffer, 0, _position);

    public void WriteByte(byte value) => Take(1)[0] = value;

    public void WriteSByte(sbyte value) => WriteByte((byte)value);

    public void WriteBool(bool value) => WriteByte(value ? (byte)1 : (byte)0);

    public void WriteUShort(ushort value) => BinaryPrimitives.WriteUInt16LittleEndian(Take(2), value);

    public void WriteShort(short value) => WriteUShort((ushort)value);

    public void WriteUInt(uint value) => BinaryPrimitives.WriteUInt32LittleEndian(Take(4), value);

    public void WriteInt(int value) => WriteUInt((uint)value);

    public void WriteULong(ulong value) => BinaryPrimitives.WriteUInt64LittleEndian(Take(8), value);

    public void WriteLong(long value) => WriteULong((ulong)value);

    public void WriteFixed16(float value, float scale) => WriteShort(Fixed16(value, scale));

    /// <summary>The product is rounded in single precision first, so 12.345 at scale 100 is 1234, not 1235.</summary>
    public static short Fixed16(float value, float scale)
    {
        var rounded = (int)Math.Round((double)(value * scale), MidpointRounding.ToEven);
        // Out-of-range values stick to the limits instead of wrapping: at scale 100, 400 becomes
        // 40000 and travels as 32767, which reads back as 327.67.
        return rounded > short.MaxValue ? short.MaxValue
            : rounded < -short.MaxValue ? short.MinValue
            : (short)rounded;
    }

    public void WriteString(string? value)
    {
        var count = string.IsNullOrEmpty(value) ? 0 : Encoding.UTF8.GetByteCount(value);
        // The length prefix counts UTF-8 bytes, not characters, and holds at most 65535. The check
        // comes before anything is written, so a refused string leaves the position unchanged.
        if (count > ushort.MaxValue) throw new ArgumentException("String too long for packet", nameof(value));
        WriteUShort((ushort)count);
        if (count > 0) Encoding.UTF8.GetBytes(value, Take(count));
    }

    public void WriteBytes(byte[] bytes, int offset, int count) => bytes.AsSpan(offset, count).CopyTo(Take(count));

    Span<byte> Take(int count)
    {
        // AsSpan throws before the position moves when the buffer has too little room left.
        var span = _buffer.AsSpan(_position, count);
        _position += count;
        return span;
    }
}
