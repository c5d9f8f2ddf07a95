/*
 * Holds the character's titles, their end times, the picks and the active title, which ClearTitles
 * wipes together, and words title refusals.
 */
namespace Zor.Client;

public sealed partial class ZorClient
{
    readonly List<ushort> _titleIds = [];

    /// <summary>Real time; 0 for never.</summary>
    readonly List<double> _titleEndsAt = [];
    readonly List<byte> _titlePicks = [];
    ushort _titleActive;

    void TickTitlePanel()
    {
    }

    void ClearTitles()
    {
        _titleActive = 0;
        _titleIds.Clear();
        _titleEndsAt.Clear();
        _titlePicks.Clear();
    }

    /// <summary>
    /// An empty text means that the reason has no message.
    /// </summary>
    static string TitleRejectionText(TitleRejection reason) => reason switch
    {
        TitleRejection.NotOwned => Loc.T("Danh hiệu này đã hết hạn."),
        TitleRejection.BadPicks => Loc.T("Phải chọn đúng 3 chỉ số khác nhau."),
        _ => "",
    };
}
