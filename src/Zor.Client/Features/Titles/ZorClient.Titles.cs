namespace Zor.Client;

/// <summary>The titles that the character owns, as the server last told them.</summary>
public sealed partial class ZorClient
{
    OwnedTitle[] _titles = [];

    /// <summary>The title worn; 0 for none.</summary>
    ushort _titleActive;

    void TickTitlePanel()
    {
        if (!_titlePanel.Visible) return;
        _titlePanel.Bind(_titles, _titleActive);
        if (_titlePanel.TakeRequest(out var asked)) SendTitleIntent(asked.Action, asked.Title, asked.Picks);
    }

    void SendTitleIntent(TitleAction action, ushort title, byte[] picks) =>
        Send(new TitleIntentPacket { Action = action, Title = title, Picks = picks });

    void ClearTitles() => (_titles, _titleActive) = ([], 0);

    static string TitleRejectionText(TitleRejection reason) => reason switch
    {
        TitleRejection.NotOwned => Loc.T("Danh hiệu này đã hết hạn."),
        TitleRejection.BadPicks => Loc.T("Phải chọn đúng 3 chỉ số khác nhau."),
        _ => "",
    };
}
