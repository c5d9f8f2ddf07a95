/*
 * Converts a sheet to and from one sequential big-endian layout: name, animations, frames, module
 * pools, clips, then five tables whose contents are dropped. Parse walks it with a single reader
 * whose position is the only state, so each field must be consumed in file order, even one that is
 * ignored. ToBytes mirrors that order field by field, and a change to one side needs the same
 * change on the other.
 */
namespace Zor.Shared;

/// <summary>The binary sprite-sheet file, read and written.</summary>
public sealed partial class SpriteSheet
{
    /// <summary>Reads a sheet file; every malformed one is an <see cref="InvalidDataException"/>.</summary>
    public static SpriteSheet Parse(byte[] bytes)
    {
        var reader = new BigEndianReader(bytes);
        reader.S16();
        var name = reader.Utf();
        var animations = ReadList(reader, reader.U8(), r => new Animation(r.S16(), r.S16()));
        var frames = ReadList(reader, reader.S16(), ReadFrame);
        reader.S16();
        var pools = ReadList(reader, reader.S16(),
            r => ReadList(r, r.S16(), m => new Module(m.S16(), m.S16(), m.S16(), m.S8())));
        reader.S16();

        // The clips are grouped by image, but all of them address the one sheet image.
        var clips = new List<Clip>();
        // A zero or negative clip count adds nothing here, whereas ReadList throws on a negative
        // one.
        for (int images = reader.U8(); images > 0; images--)
            for (int count = reader.S16(); count > 0; count--)
                clips.Add(new(reader.S16(), reader.S16(), reader.S16(), reader.S16()));

        SkipTable(reader, shorts: 4, hasInt: true);
        SkipTable(reader, shorts: 2, hasInt: true);
        SkipTable(reader, shorts: 2, hasInt: true);
        SkipTable(reader, shorts: 4, hasInt: true);
        SkipTable(reader, shorts: 2, hasInt: false);
        // Leftover bytes mean that some count or entry size was misread, so the tables before them
        // can't be relied on either.
        if (reader.Remaining > 0) throw new InvalidDataException($"còn thừa {reader.Remaining} byte sau bảng cuối");
        // Indices are checked only now, by the constructor, because modules come before the clips
        // they point to.
        return new(name, animations, frames, pools, clips);
    }

    /// <summary>The sheet as a file. Fields that nobody reads are zero.</summary>
    public byte[] ToBytes()
    {
        var writer = new BigEndianWriter();
        writer.S16(0);
        writer.Utf(Name);
        writer.U8(Animations.Count);
        foreach (var (first, last) in Animations)
        {
            writer.S16(first);
            writer.S16(last);
        }

        writer.S16(Frames.Count);
        foreach (var (pool, delay) in Frames)
        {
            writer.S16(pool);
            writer.S8(delay);
            // Fills the four bytes that ReadFrame skips as two shorts, which makes a frame 2 + 1 +
            // 4 = 7 bytes.
            writer.S32(0);
        }

        writer.S16(0);
        writer.S16(Pools.Count);
        foreach (var pool in Pools)
        {
            writer.S16(pool.Length);
            foreach (var module in pool)
            {
                writer.S16(module.Clip);
                writer.S16(module.X);
                writer.S16(module.Y);
                writer.S8(module.Flag);
            }
        }

        writer.S16(0);
        // One image group holds all the clips, as Parse flattens the groups anyway.
        writer.U8(1);
        writer.S16(Clips.Count);
        foreach (var clip in Clips)
        {
            writer.S16(clip.X);
            writer.S16(clip.Y);
            writer.S16(clip.Width);
            writer.S16(clip.Height);
        }

        // Five zero counts, one for each SkipTable call in Parse.
        for (var table = 0; table < 5; table++) writer.S16(0);
        return writer.ToArray();
    }

    static Frame ReadFrame(BigEndianReader reader)
    {
        var frame = new Frame(reader.S16(), reader.S8());
        reader.S16();
        reader.S16();
        return frame;
    }

    static T[] ReadList<T>(BigEndianReader reader, int count, Func<BigEndianReader, T> read)
    {
        // The count has just been read as two bytes, so Position − 2 is where it starts; a
        // one-byte count can't be negative.
        if (count < 0) throw new InvalidDataException($"số mục âm ở byte {reader.Position - 2}");
        var list = new T[count];
        for (var i = 0; i < count; i++) list[i] = read(reader);
        return list;
    }

    /// <summary>
    /// Steps over count entries of fixed size: four shorts and an int make 12 bytes each.
    /// </summary>
    static void SkipTable(BigEndianReader reader, int shorts, bool hasInt)
    {
        for (int count = reader.S16(); count > 0; count--)
        {
            for (var i = 0; i < shorts; i++) reader.S16();
            if (hasInt) reader.S32();
        }
    }
}
