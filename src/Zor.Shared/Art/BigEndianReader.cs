using System.Buffers.Binary;
using System.Text;

namespace Zor.Shared;

/// <summary>
/// Reads the binary art and map files. Every read past the end is an <see cref="InvalidDataException"/>
/// that names the place.
/// </summary>
public sealed class BigEndianReader
{
    readonly byte[] _data;

    public BigEndianReader(byte[] data)
    {
        ArgumentNullException.ThrowIfNull(data);
        _data = data;
    }

    public int Position { get; set; }
    public int Remaining => _data.Length - Position;

    public void Need(int count)
    {
        if (Position < 0 || count > Remaining)
            throw new InvalidDataException($"hết dữ liệu ở byte {Position} (cần {count})");
    }

    public byte U8() => Take(1)[0];
    public sbyte S8() => (sbyte)U8();
    public short S16() => BinaryPrimitives.ReadInt16BigEndian(Take(2));
    public int S32() => BinaryPrimitives.ReadInt32BigEndian(Take(4));

    public byte[] Bytes(int count) => count >= 0
        ? Take(count).ToArray()
        : throw new InvalidDataException($"độ dài âm ở byte {Position}");

    /// <summary>A text behind its length in bytes.</summary>
    public string Utf()
    {
        int length = (ushort)S16();
        return Encoding.UTF8.GetString(Take(length));
    }

    ReadOnlySpan<byte> Take(int count)
    {
        Need(count);
        Position += count;
        return _data.AsSpan(Position - count, count);
    }
}
