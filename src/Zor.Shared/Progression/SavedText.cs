using System.Globalization;
using System.Numerics;

namespace Zor.Shared;

/// <summary>Numbers of the saved text forms: digits only, without sign or blanks.</summary>
static class SavedText
{
    public static bool TryParse<T>(string text, out T number) where T : struct, INumber<T> =>
        T.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out number);
}
