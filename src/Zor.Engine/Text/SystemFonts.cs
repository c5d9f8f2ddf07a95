/*
 * Finds the file and face number for a family name, regular or bold. The first Find runs Scan over
 * Folders, and the result is kept, so fonts installed later stay unseen until the program
 * restarts. Read opens each font file and Names takes the family and style of one face. Only names
 * are read here; Font.FromSystem hands the path and face number to FileFace.FromFile, which loads
 * the outlines.
 */
using System.Buffers.Binary;
using System.Text;

namespace Zor.Engine;

/// <summary>The families installed on this machine, read from the name tables of the font files when first asked for.</summary>
static class SystemFonts
{
    static readonly Lazy<Dictionary<(string Family, bool Bold), (string Path, int Face)>> Installed = new(Scan);

    public static (string Path, int Face)? Find(string family, bool bold)
        => Installed.Value.TryGetValue((family.ToLowerInvariant(), bold), out var file) ? file : null;

    /// <summary>
    /// The order counts: the first face found for a family and weight is kept, so folders of the
    /// system win over those of the user.
    /// </summary>
    static IEnumerable<string> Folders()
    {
        static string In(Environment.SpecialFolder folder, string below) => Path.Combine(Environment.GetFolderPath(folder), below);
        if (OperatingSystem.IsWindows())
            return [Environment.GetFolderPath(Environment.SpecialFolder.Fonts), In(Environment.SpecialFolder.LocalApplicationData, @"Microsoft\Windows\Fonts")];
        var home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);
        return OperatingSystem.IsMacOS()
            ? ["/System/Library/Fonts", "/Library/Fonts", Path.Combine(home, "Library/Fonts")]
            : ["/usr/share/fonts", "/usr/local/share/fonts", Path.Combine(home, ".local/share/fonts"), Path.Combine(home, ".fonts")];
    }

    static Dictionary<(string, bool), (string, int)> Scan()
    {
        var found = new Dictionary<(string, bool), (string, int)>();
        var options = new EnumerationOptions { RecurseSubdirectories = true, IgnoreInaccessible = true };
        // Sorted by path, so that the choice between duplicates does not hang on the order in
        // which the file system lists them.
        foreach (var folder in Folders().Where(Directory.Exists))
            foreach (var path in Directory.EnumerateFiles(folder, "*.*", options).Order(StringComparer.Ordinal))
                if (Path.GetExtension(path).ToLowerInvariant() is ".ttf" or ".otf" or ".ttc" or ".otc") Read(path, found);
        return found;
    }

    static void Read(string path, Dictionary<(string, bool), (string, int)> found)
    {
        try
        {
            using var file = new BinaryReader(File.OpenRead(path));
            // A plain font file has one face, whose table directory starts at byte 0.
            uint[] faces = [0];
            if (Big32(file) == 0x74746366) // "ttcf": a collection of faces
            {
                Big32(file);
                // The limit keeps a damaged count from asking for a huge array; faces after the
                // 64th are not listed.
                faces = new uint[Math.Min(Big32(file), 64)];
                for (var i = 0; i < faces.Length; i++) faces[i] = Big32(file);
            }

            for (var i = 0; i < faces.Length; i++)
                if (Names(file, faces[i]) is (string family, string style))
                {
                    var bold = style.Equals("Bold", StringComparison.OrdinalIgnoreCase);
                    // Other styles, such as "Italic" or "Bold Italic", are passed over. The index
                    // i is the face number within the collection that FileFace later needs.
                    if (bold || style is "Regular" or "Book" or "Roman" or "Medium" or "Normal") found.TryAdd((family.ToLowerInvariant(), bold), (path, i));
                }
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or ArgumentException)
        {
            // A font that can't be read is as good as not installed.
        }
    }

    /// <summary>
    /// Walks the table directory of the face at this offset to its name table. Null when there is
    /// no such table or it holds no fitting family name.
    /// </summary>
    static (string Family, string Style)? Names(BinaryReader file, uint start)
    {
        file.BaseStream.Position = start + 4;
        int tables = Big16(file);
        // Skips three search fields. With start 0 this leads to byte 12, where the 16-byte
        // directory entries begin.
        file.BaseStream.Position += 6;
        for (; tables > 0; tables--)
        {
            var tag = Big32(file);
            Big32(file);
            var offset = Big32(file);
            Big32(file);
            if (tag != 0x6E616D65) continue; // "name"
            // The offset counts from the start of the file, even inside a collection; the 2 skips
            // the table's version.
            file.BaseStream.Position = offset + 2;
            int count = Big16(file);
            var texts = offset + (uint)Big16(file);
            string family = "", style = "";
            for (var i = 0; i < count; i++)
            {
                // Declarators run from left to right, so these reads follow the 12-byte record.
                // The unused second field must be read too, or the rest would shift.
                int platform = Big16(file), _ = Big16(file), language = Big16(file), name = Big16(file), length = Big16(file), at = Big16(file);
                // Only Windows records in US English, whose text is big-endian UTF-16; name 1 is
                // the family and 2 the style.
                if (platform != 3 || language != 0x409 || name is not (1 or 2)) continue;
                // The texts lie apart from the records, so the place of the next record is kept
                // across the jump.
                var back = file.BaseStream.Position;
                file.BaseStream.Position = texts + at;
                var text = Encoding.BigEndianUnicode.GetString(file.ReadBytes(length));
                if (name == 1) family = text;
                else style = text;
                file.BaseStream.Position = back;
            }

            return family.Length > 0 ? (family, style) : null;
        }

        return null;
    }

    /// <summary>
    /// BinaryReader reads little-endian on every machine, while font files are big-endian. Past the
    /// end it throws EndOfStreamException, an IOException that Read catches.
    /// </summary>
    static ushort Big16(BinaryReader file) => BinaryPrimitives.ReverseEndianness(file.ReadUInt16());
    static uint Big32(BinaryReader file) => BinaryPrimitives.ReverseEndianness(file.ReadUInt32());
}
