using System.Buffers.Binary;
using System.Text;

namespace Zor.Shared;

/// <summary>
/// Writes what <see cref="BigEndianReader"/> reads. A value that does not fit its field is an
/// <see cref="OverflowException"/>, never a silently different file.
/// </summary>
public sealed class BigEndianWriter
{
    readonly MemoryStream _data = new();

    public void U8(int value) => _data.WriteByte(checked((byte)value));
    public void S8(int value) => _data.WriteByte((byte)checked((sbyte)value));

    public void S16(int value)
    {
        Span<byte> bytes = stackalloc byte[2];
        BinaryPrimitives.WriteInt16BigEndian(bytes, checked((short)value));
        _data.Write(bytes);
    }

    public void S32(int value)
    {
        Span<byte> bytes = stackalloc byte[4];
        BinaryPrimitives.WriteInt32BigEndian(bytes, value);
        _data.Write(bytes);
    }

    public void Bytes(ReadOnlySpan<byte> bytes) => _data.Write(bytes);

    public void Utf(string text)
    {
        var bytes = Encoding.UTF8.GetBytes(text);
        S16((short)checked((ushort)bytes.Length));
        Bytes(bytes);
    }

    public byte[] ToArray() => _data.ToArray();
}
