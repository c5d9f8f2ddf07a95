/*
 * Builds the buttons once and then only places, labels and hides them as it is told. Presses go
 * straight to the actions given to the constructor, and whether the ribbon is folded isn't
 * remembered here: the fold action has to lead to a call of SetOpen. Rectangles, icons and badges
 * come in with each Show call.
 */
namespace Zor.Client;

/// <summary>The round buttons beside the small map, and the ribbon that folds them away.</summary>
public sealed class TopButtons
{
    readonly Node _root;
    readonly RawImageNode _ribbon;
    readonly CanvasButton _fold;
    readonly TextNode _label;
    readonly UiBadge _badge;
    readonly UiRoundButton _rank, _mail, _news, _firstTopUp;
    readonly UiRoundButton[] _gifts;

    public TopButtons(Node parent, Action fold, Action rank, Action mail, Action news, Action firstTopUp, Action<DailyGiftKind> gift)
    {
        _root = UiPlace.Child(parent, "TopButtons");
        _ribbon = new RawImageNode("Ribbon", _root);
        _fold = new CanvasButton(_ribbon) { Click = fold };
        _label = UiText.Make(_ribbon, "Label", 14, RibbonButton.TextColor);
        _badge = new UiBadge(_root);
        _rank = Round("Rank", rank);
        _mail = Round("Mail", mail);
        _news = Round("News", news);
        _firstTopUp = Round("FirstTopUp", firstTopUp);
        // The order must match the indices in Gift.
        _gifts = [Round("Gift0", () => gift(DailyGiftKind.Attendance)), Round("Gift1", () => gift(DailyGiftKind.Online))];
    }

    public void ShowRibbon(Rect rect, string label, bool badge)
    {
        UiPlace.At(_ribbon, rect);
        _ribbon.Texture = RibbonButton.Texture;
        // The press is read only at this moment, so the ribbon darkens and brightens again only if
        // this method is called every frame.
        _ribbon.Color = Color.White.Shaded(_fold.IsPressed ? 0.75f : 1);
        (_label.Text, _label.Size) = (label, Math.Clamp(MathF.Round(0.46f * rect.Width), 10, 20));
        // Above the notch.
        UiPlace.At(_label, new Rect(0, 0, rect.Width, 0.892f * rect.Height));
        // The badge hangs on _root and not on the ribbon, so it takes the ribbon's own rectangle,
        // while the label inside the ribbon counts from 0, 0.
        _badge.Show(rect, badge);
    }

    /// <summary>
    /// Folds just these three; the first top-up and the gifts have their own switches and stay as
    /// they are.
    /// </summary>
    public void SetOpen(bool open) => _rank.Root.Active = _mail.Root.Active = _news.Root.Active = open;

    public void ShowWindows(Rect rank, Rect mail, bool newMail, Rect news, bool hasNews)
    {
        _rank.Show(rank, ArtLibrary.Sprite(ArtFolder.IconItem, 793), Loc.T("BXH"), "", false);
        _mail.Show(mail, ArtLibrary.Sprite(ArtFolder.IconSystem, 19), Loc.T("Thư"), "", newMail);
        _news.Show(news, ArtLibrary.Sprite(ArtFolder.IconSystem, 10), Loc.T("Tin"), "", hasNews);
    }

    public void ShowFirstTopUp(bool visible, Rect rect)
    {
        _firstTopUp.Root.Active = visible;
        if (visible) _firstTopUp.Show(rect, ArtLibrary.Sprite(ArtFolder.IconItem, 352), Loc.T("Quà"), "", false);
    }

    public void HideGift(DailyGiftKind kind) => Gift(kind).Root.Active = false;

    public void ShowGift(DailyGiftKind kind, Rect rect, Sprite? icon, string label)
    {
        Gift(kind).Root.Active = true;
        Gift(kind).Show(rect, icon, label, "", false);
    }

    /// <summary>
    /// Whatever isn't Attendance gets the second button, so a further kind would need both a button
    /// in _gifts and a case here.
    /// </summary>
    UiRoundButton Gift(DailyGiftKind kind) => _gifts[kind == DailyGiftKind.Attendance ? 0 : 1];

    UiRoundButton Round(string name, Action click)
    {
        var button = UiRoundButton.Create(_root, name);
        button.Clicked = click;
        return button;
    }
}
