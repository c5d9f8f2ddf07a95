using System.Globalization;

namespace Zor.Client;

/// <summary>What the bars of both layouts share: the buttons of the windows, the word for automatic fighting, and the numbers on slots.</summary>
public abstract class ActionBar
{
    /// <summary>The seconds of a potion's rest that shade its whole slot.</summary>
    protected const float LongestPotionRest = 15;

    TextNode _autoFight = null!;
    UiRoundButton[] _row = [];

    protected ActionBar(Node layer, string name) => Root = UiPlace.Child(layer, name);

    protected Node Root { get; }

    /// <summary>Called after all else is made: in a narrow window slots reach under the row of buttons.</summary>
    protected void BuildTop(Action<TouchAction> rowAction)
    {
        _autoFight = UiText.Make(Root, "AutoFight", 14, Color.White);
        _autoFight.Outline = HudPaint.TextRim;
        _autoFight.ClickTarget = true;
        _row = [.. TouchMenu.Entries.Select((entry, index) => Round("Row" + index, () => rowAction(entry.Action)))];
    }

    public void SetVisible(bool visible) => Root.Active = visible;

    public void ShowAutoFight(bool visible, Rect rect)
    {
        _autoFight.Active = visible;
        if (!visible) return;
        UiPlace.At(_autoFight, rect);
        _autoFight.Text = Loc.T("TỰ ĐÁNH");
    }

    public void ShowRow(bool visible, Rect row, float size, float gap, bool friendBadge, bool guildBadge)
    {
        for (var i = 0; i < _row.Length; i++)
        {
            var entry = TouchMenu.Entries[i];
            var badge = entry.Action == TouchAction.ToggleFriends && friendBadge || entry.Action == TouchAction.ToggleGuild && guildBadge;
            var place = new Rect(row.X + (size + gap) * i, row.Y, size, size);
            Show(_row[i], visible, place, ArtLibrary.Sprite(ArtFolder.IconSystem, entry.Icon), Loc.T(entry.Label), entry.Key, badge);
        }
    }

    protected static void Show(UiRoundButton button, bool visible, Rect rect, Sprite? icon, string label, string key, bool badge)
    {
        button.Root.Active = visible;
        if (visible) button.Show(rect, icon, label, key, badge);
    }

    protected UiRoundButton Round(string name, Action click)
    {
        var button = UiRoundButton.Create(Root, name);
        button.Clicked = click;
        return button;
    }

    /// <summary>Seconds with one decimal, told as tenths.</summary>
    protected static Wording<int> Tenths() => new(tenths => (tenths / 10f).ToString("0.0", CultureInfo.InvariantCulture));

    protected static Wording<int> Number() => new(number => number.ToString(CultureInfo.InvariantCulture));
}
