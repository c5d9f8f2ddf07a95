namespace Zor.Client;

/// <summary>The titles that the character owns, as the server last told them.</summary>
public sealed partial class ZorClient
{
    partial class CharacterScope
    {
        public readonly Titles Titles = new();
    }

    /// <summary>The titles that the character owns, as the server last told them.</summary>
    internal sealed class Titles
    {
        public OwnedTitle[] Owned = [];

        /// <summary>The title worn; 0 for none.</summary>
        public ushort Active;
        public readonly TitlePanel Panel = new();
    }

    void TickTitlePanel()
    {
        var titles = _character.Titles;
        if (!titles.Panel.Visible) return;
        titles.Panel.Bind(titles.Owned, titles.Active);
        if (titles.Panel.TakeRequest(out var asked)) SendTitleIntent(asked.Action, asked.Title, asked.Picks);
    }

    void SendTitleIntent(TitleAction action, ushort title, byte[] picks) =>
        Send(new TitleIntentPacket { Action = action, Title = title, Picks = picks });

    static string TitleRejectionText(TitleRejection reason) => reason switch
    {
        TitleRejection.NotOwned => Loc.T("Danh hiệu này đã hết hạn."),
        TitleRejection.BadPicks => Loc.T("Phải chọn đúng 3 chỉ số khác nhau."),
        _ => "",
    };

    void ApplyTitleState(TitleStatePacket state)
    {
        (_character.Titles.Owned, _character.Titles.Active) = (OwnedTitle.Read(state, Clock.RealTime), state.Active);
        _world?.SetTitle(MyEntityId, state.Active);
        ShowNoticeUnlessEmpty(TitleRejectionText(state.Rejection));
    }
}
