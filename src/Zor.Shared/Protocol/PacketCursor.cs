using System.Diagnostics;
using System.Runtime.CompilerServices;

namespace Zor.Shared;

/// <summary>
/// Walks a message in either direction: <see cref="Field(ref int)"/> writes the field or fills it, in the width of its
/// type. So a record gives its layout once. Writing works on a copy of the record and may change its fields.
/// </summary>
public readonly ref struct PacketCursor
{
    const float TileScale = 100;

    readonly ref PacketWriter _writer;
    readonly ref PacketReader _reader;

    public PacketCursor(ref PacketWriter writer)
    {
        _writer = ref writer;
        _reader = ref Unsafe.NullRef<PacketReader>();
    }

    public PacketCursor(ref PacketReader reader)
    {
        _reader = ref reader;
        _writer = ref Unsafe.NullRef<PacketWriter>();
        Reading = true;
    }

    public bool Reading { get; }

    /// <summary>Bytes left to read, for the few fields that an older sender leaves out.</summary>
    public int Remaining => Reading ? _reader.Remaining : 0;

    public PacketCursor Field(ref byte value)
    {
        if (Reading) value = _reader.ReadByte();
        else _writer.WriteByte(value);
        return this;
    }

    public PacketCursor Field(ref sbyte value)
    {
        if (Reading) value = _reader.ReadSByte();
        else _writer.WriteSByte(value);
        return this;
    }

    public PacketCursor Field(ref bool value)
    {
        if (Reading) value = _reader.ReadBool();
        else _writer.WriteBool(value);
        return this;
    }

    public PacketCursor Field(ref ushort value)
    {
        if (Reading) value = _reader.ReadUShort();
        else _writer.WriteUShort(value);
        return this;
    }

    public PacketCursor Field(ref short value)
    {
        if (Reading) value = _reader.ReadShort();
        else _writer.WriteShort(value);
        return this;
    }

    public PacketCursor Field(ref uint value)
    {
        if (Reading) value = _reader.ReadUInt();
        else _writer.WriteUInt(value);
        return this;
    }

    public PacketCursor Field(ref int value)
    {
        if (Reading) value = _reader.ReadInt();
        else _writer.WriteInt(value);
        return this;
    }

    public PacketCursor Field(ref long value)
    {
        if (Reading) value = _reader.ReadLong();
        else _writer.WriteLong(value);
        return this;
    }

    public PacketCursor Field(ref string value)
    {
        if (Reading) value = _reader.ReadString();
        else _writer.WriteString(value);
        return this;
    }

    /// <summary>Every enumeration of the protocol is one byte wide.</summary>
    public PacketCursor Field<T>(ref T value) where T : unmanaged, Enum
    {
        Debug.Assert(Unsafe.SizeOf<T>() == 1);
        Field(ref Unsafe.As<T, byte>(ref value));
        return this;
    }

    public PacketCursor Field(ref FactionId value)
    {
        var id = value.Value;
        Field(ref id);
        value = new FactionId(id);
        return this;
    }

    public PacketCursor Field(ref BaseClassId value)
    {
        var id = value.Value;
        Field(ref id);
        value = new BaseClassId(id);
        return this;
    }

    public PacketCursor Field(ref RoleId value)
    {
        var id = value.Value;
        Field(ref id);
        value = new RoleId(id);
        return this;
    }

    public PacketCursor Field(ref MountTrait line)
    {
        var (attribute, quality, value) = line;
        Field(ref attribute).Field(ref quality).Field(ref value);
        line = new MountTrait(attribute, quality, value);
        return this;
    }

    /// <summary>A position or another small number in 16 bits, in hundredths.</summary>
    public PacketCursor Fixed(ref float value)
    {
        if (Reading) value = _reader.ReadFixed16(TileScale);
        else _writer.WriteFixed16(value, TileScale);
        return this;
    }

    /// <summary>A time in 16 bits, in tenths of a second.</summary>
    public PacketCursor Tenths(ref float seconds)
    {
        var tenths = ItemUsedPacket.Tenths(seconds);
        Field(ref tenths);
        if (Reading) seconds = tenths / 10f;
        return this;
    }

    /// <summary>A number that travels in two bytes: the writer takes the nearest that fits.</summary>
    public PacketCursor Clamped16(ref int value)
    {
        var wire = (ushort)Math.Clamp(value, 0, ushort.MaxValue);
        Field(ref wire);
        value = wire;
        return this;
    }

    public PacketCursor NotNegative(ref int value)
    {
        if (!Reading) value = Math.Max(value, 0);
        return Field(ref value);
    }

    /// <summary>A display name of the game data, shown in the language of the reader.</summary>
    public PacketCursor Name(ref string value, bool translated = true)
    {
        Field(ref value);
        if (Reading && translated) value = Loc.T(value);
        return this;
    }

    /// <summary>A sentence that the server composed, shown in the language of the reader.</summary>
    public PacketCursor Sentence(ref string value, int maxChars = int.MaxValue)
    {
        Clipped(ref value, maxChars);
        if (Reading) value = Loc.Server(value);
        return this;
    }

    /// <summary>A text of which the writer sends the first characters only.</summary>
    public PacketCursor Clipped(ref string value, int maxChars)
    {
        if (!Reading) value = MailRules.Clip(value, maxChars);
        Field(ref value);
        return this;
    }

    /// <summary>A part embedded in another message, without an opcode.</summary>
    public PacketCursor Part<T>(ref T part) where T : struct, IPacketPart
    {
        part.Map(this);
        return this;
    }

    /// <summary>
    /// The count byte of a list: the writer caps it at <paramref name="cap"/>, the reader makes room for what it reads.
    /// </summary>
    public int Count<T>(ref T[] items, int cap, int readCap = byte.MaxValue)
    {
        var count = (byte)Math.Min(items?.Length ?? 0, cap);
        Field(ref count);
        if (!Reading) return count;
        var read = Math.Min(count, readCap);
        items = read == 0 ? [] : new T[read];
        return read;
    }

    public PacketCursor List<T>(ref T[] rows, int cap) where T : struct, IPacketPart
    {
        var count = Count(ref rows, cap);
        for (var i = 0; i < count; i++)
        {
            var row = Reading ? new T() : rows[i];
            row.Map(this);
            if (Reading) rows[i] = row;
        }

        return this;
    }

    public PacketCursor List(ref ushort[] ids, int cap)
    {
        var count = Count(ref ids, cap);
        for (var i = 0; i < count; i++) Field(ref ids[i]);
        return this;
    }

    public PacketCursor List(ref sbyte[] values, int cap, int readCap = byte.MaxValue)
    {
        var count = Count(ref values, cap, readCap);
        for (var i = 0; i < count; i++) Field(ref values[i]);
        return this;
    }

    public PacketCursor List(ref string[] texts, int cap, int readCap = byte.MaxValue)
    {
        var count = Count(ref texts, cap, readCap);
        for (var i = 0; i < count; i++) Field(ref texts[i]);
        return this;
    }

    /// <summary>A list of fixed length, without a count; the writer adds zeros to a shorter one.</summary>
    public PacketCursor Slots(ref int[] values, int count)
    {
        Fit(ref values, count);
        for (var i = 0; i < count; i++) Field(ref values[i]);
        return this;
    }

    public PacketCursor Slots(ref ushort[] values, int count)
    {
        Fit(ref values, count);
        for (var i = 0; i < count; i++) Field(ref values[i]);
        return this;
    }

    public PacketCursor Slots(ref byte[] values, int count)
    {
        Fit(ref values, count);
        for (var i = 0; i < count; i++) Field(ref values[i]);
        return this;
    }

    /// <summary>Gives an array that length, as a copy when it had another.</summary>
    public static void Fit<T>(ref T[] values, int count)
    {
        if (values?.Length != count) Array.Resize(ref values!, count);
    }
}
