/*
 * Draws the guild's log below a row for giving gold to the fund. The typed amount goes out as text
 * through Ask, while the log and the sum given today are read from the social state.
 */
namespace Zor.Client;

/// <summary>What happened in the guild, and what its members give.</summary>
public sealed partial class GuildPanel
{
    const string FirstDonation = "10000";

    readonly Wording<long> _donatedText = new(today => Loc.T("Góp vàng vào quỹ: ") + GuildRules.GoldPerContribution
        + Loc.T(" vàng = 1 điểm cống hiến · hôm nay đã góp ") + Money.Format(today));
    readonly Wordings<GuildLogView> _logTexts = new(GuildText.Describe);
    readonly Wordings<int> _logAges = new(GuildText.Age);

    string _donation = FirstDonation;
    Vector2 _logScroll;

    void DrawLog(Rect area, SocialState social)
    {
        Gui.Label(area with { Height = Row }, _donatedText.For(social.MyDonatedToday), _lineDim);
        var row = area with { Y = area.Y + Row + 2, Height = UiInput.Height };
        _donation = UiInput.Number(row with { Width = row.Width - 100 }, _donation, 12);
        if (UiButton.Field(row with { X = row.Right - 94, Width = 94 }, Loc.T("Góp")))
        {
            // Dots and commas are taken as group marks, so "10.000" is sent as "10000". If nothing
            // is left, nothing is sent.
            var amount = _donation.Replace(".", "").Replace(",", "").Trim();
            if (amount.Length > 0) Ask(GuildAction.Donate, amount);
            // The field is emptied after each press, sent or not; the first suggestion does not
            // come back, so a second press gives nothing by accident.
            _donation = "";
        }

        var (rows, inner) = (social.GuildLog, area.Width - BarRoom);
        var view = Rect.FromEdges(area.X, row.Bottom + 8, area.Right, area.Bottom);
        UiRule.Horizontal(area.X, view.Y - 3, area.Width);
        // The content is never lower than the view, even with few or no rows.
        _logScroll = TouchScroll.Begin(view, _logScroll, new Rect(0, 0, inner, Math.Max(view.Height, Pitch * rows.Count)));
        if (rows.Count == 0) Gui.Label(new Rect(2, 0, inner, Row), Loc.T("Chưa có gì trong nhật ký."), _lineDim);
        for (var i = 0; i < rows.Count; i++)
        {
            PanelText.Line(new Rect(2, Pitch * i, inner - 110, Row), _logTexts.For(i, rows[i]), UiInk.Text);
            Gui.Label(new Rect(inner - 106, Pitch * i, 106, Row), _logAges.For(i, rows[i].MinutesAgo), _lineDim);
        }

        TouchScroll.End(true);
    }
}
