/*
 * Lists the offers of the guild's shop, each with its price, a field for the quantity and a button
 * to buy. DrawShop places the rows; DrawOffer keeps the typed text in _quantities and sends the
 * purchase through Ask.
 */
namespace Zor.Client;

/// <summary>The guild's shop, where members spend the points that they got for what they gave.</summary>
public sealed partial class GuildPanel
{
    /// <summary>
    /// Held by goods and not by row, so a typed quantity stays with its goods if the offers change
    /// places.
    /// </summary>
    readonly Dictionary<ushort, string> _quantities = [];
    readonly Wording<long> _pointsText = new(points => Loc.T("Điểm cống hiến: ") + Money.Format(points) + Loc.T(" — góp vàng ở tab Nhật ký để có thêm."));
    readonly Wordings<(GuildShopEntry Offer, int Level, int Quantity)> _prices = new(told => GuildText.Price(told.Offer, told.Level, told.Quantity));
    Vector2 _shopScroll;

    void DrawShop(Rect area, SocialState social)
    {
        Gui.Label(area with { Height = Row }, _pointsText.For(social.MyContribution), _lineDim);
        var (offers, inner) = (social.GuildShop, area.Width - BarRoom);
        var view = Rect.FromEdges(area.X, area.Y + 30, area.Right, area.Bottom);
        _shopScroll = TouchScroll.Begin(view, _shopScroll, new Rect(0, 0, inner, Math.Max(view.Height, Pitch * offers.Count)));
        if (offers.Count == 0) Gui.Label(new Rect(2, 0, inner, Row), Loc.T("Đang tải hàng…"), _lineDim);
        for (var i = 0; i < offers.Count; i++) DrawOffer(i, offers[i], new Rect(2, Pitch * i + 5, inner - 2, Row), social);
        TouchScroll.End(true);
    }

    void DrawOffer(int index, GuildShopEntry offer, Rect row, SocialState social)
    {
        var typed = _quantities.GetValueOrDefault(offer.GoodsId, "1");
        // Text that is no number, or one out of range, shows the price of a single piece and
        // closes the button.
        var isNumber = int.TryParse(typed, out var quantity) && quantity is > 0 and <= GuildRules.MaxShopQuantity;
        var name = 0.38f * row.Width;
        PanelText.Line(row with { Width = name - 6 }, ItemView.FullName(new SlotView(ItemKind.Goods, offer.GoodsId, 1, 0, 0)), UiInk.Text);
        Gui.Label(
            row with { X = name, Width = row.Width - 124 - name }, _prices.For(index, (offer, social.GuildLevel, isNumber ? quantity : 1)), _lineDim);
        _quantities[offer.GoodsId] = UiInput.Digits(row with { X = row.Right - 118, Width = 52 }, typed, 3);
        // The product is worked out as long, since quantity times price could overflow an int.
        var affordable = isNumber && social.GuildLevel >= offer.NeedGuildLevel && social.MyContribution >= (long)quantity * offer.Price;
        // Goods and quantity go as one text: three pieces of goods 12 become "12:3".
        if (UiButton.Field(row with { X = row.Right - 62, Width = 60 }, Loc.T("Mua"), affordable)) Ask(GuildAction.BuyShop, offer.GoodsId + ":" + quantity);
    }
}
