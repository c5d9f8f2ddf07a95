/*
 * Redraws the party cards on each Tick into two bands, boxes and buttons behind, text and bars in
 * front, and registers the areas that can be pressed. Tick refills the mates and their card areas
 * in the same order, so one index serves both lists and the hit codes. Press turns a code into a
 * waiting request or folds the list, and the Take methods hand the requests to the caller. Build
 * has to run before the first Tick, since it creates the bands and the hits.
 */
namespace Zor.Client;

/// <summary>
/// The party under the own plate: a card for each mate with health and mana, dimmed for those who are elsewhere, and the
/// button that follows the leader. The core takes what was pressed.
/// </summary>
public sealed class PartyHud
{
    /// <summary>
    /// Cards take the codes from 10 upwards, the fourth one 13, so codes for further fixed buttons
    /// must stay below 10.
    /// </summary>
    const int HeaderHit = 0, FoldHit = 1, FollowHit = 2, FirstRowHit = 10;
    const float FontSize = 14, SmallFontSize = 10;

    static readonly Color BarBack = new(0, 0, 0, 0.55f), AwayTint = Color.White.WithAlpha(0.45f), FollowTint = new(0.55f, 1, 0.55f);

    readonly List<PartyMemberView> _mates = [];
    /// <summary>
    /// Holds areas of drawn cards alone, so it is empty while the party is folded or hidden, even
    /// though _mates is filled.
    /// </summary>
    readonly List<Rect> _rows = [];

    /// <summary>The names on the cards, by their places.</summary>
    readonly List<Wording<(string Name, int Level)>> _names = [];
    readonly Wording<int> _title = new(members => Loc.T("Tổ đội  ") + members + "/" + PartyRules.MaxMembers + "  ▸");
    /// <summary>
    /// The note appears only while following and only if it isn't empty, set off by a dot after the
    /// label.
    /// </summary>
    readonly Wording<(bool Following, string Note)> _followText = new(told =>
        !told.Following ? Loc.T("Theo đội trưởng") : Loc.T("✔ Theo đội trưởng") + (told.Note.Length > 0 ? " · " + told.Note : ""));

    WorldBand _back = null!, _front = null!;
    UiHits _hits = null!;
    Request _header, _follow;
    Request<(string Name, PartyRank Rank, Rect Row)> _pressed;

    /// <summary>Only the header shows.</summary>
    public bool Collapsed { get; set; }

    /// <summary>In a party, and not its leader.</summary>
    public static bool CanFollow(SocialState social, string myName)
    {
        // The own entry is sought by name. A name that isn't in the list can't follow, the same as
        // a leader.
        for (var i = 0; i < social.Party.Count; i++)
            if (social.Party[i].Name == myName) return social.InParty && social.Party[i].Rank != PartyRank.Leader;
        return false;
    }

    public bool TakeHeaderPressed() => _header.Take();
    public bool TakeFollowPressed() => _follow.Take();

    public bool TakePressed(out string name, out PartyRank rank, out Rect row)
    {
        // With nothing pressed the tuple is at its default and its name is null, which the next
        // line turns into an empty string.
        var taken = _pressed.Take(out var pressed);
        (name, rank, row) = (pressed.Name ?? "", pressed.Rank, pressed.Row);
        return taken;
    }

    public void Build(Node parent)
    {
        var root = UiPlace.Child(parent, "PartyHud");
        _back = new WorldBand(UiPlace.Child(root, "Back"));
        _front = new WorldBand(UiPlace.Child(root, "Front"));
        _hits = new UiHits(root, "Hits", Press);
    }

    /// <param name="playerLines">How many lines stand between the own plate and the party.</param>
    /// <param name="note">What holds the follower up.</param>
    public void Tick(bool visible, SocialState social, string myName, Rect safe, int playerLines, bool following, string note)
    {
        // Begun and ended even when nothing is to be shown, so that a hidden or dissolved party
        // leaves no old cards or press areas behind.
        _back.Begin();
        _front.Begin();
        _hits.Begin();
        _rows.Clear();
        social.MatesInto(_mates, myName);
        if (visible && social.InParty && _mates.Count > 0)
        {
            DrawHeader(HudLayout.PartyHeader(safe, playerLines));
            // Folding ends the loop before the first card, so there are neither cards nor areas to
            // press; the header stays.
            for (var i = 0; i < _mates.Count && !Collapsed; i++) DrawMate(i, HudLayout.PartyRow(safe, playerLines, i));
            // Placed by the number of mates, so the button moves down as the party grows.
            if (!Collapsed && CanFollow(social, myName))
                DrawFollow(HudLayout.PartyFollowButton(safe, playerLines, _mates.Count), _followText.For((following, note)), following ? FollowTint : Color.White);
        }

        _back.End();
        _front.End();
        _hits.End();
    }

    void Press(int code)
    {
        switch (code)
        {
            case HeaderHit: _header.Ask(); break;
            case FoldHit: Collapsed = !Collapsed; break;
            case FollowHit: _follow.Ask(); break;
            default:
                var index = code - FirstRowHit;
                // _rows can be shorter than when the area was made, for instance after folding or
                // after a mate left. Code 12 means index 2 and counts only if three cards are
                // drawn.
                if (index < _rows.Count) _pressed.Ask((_mates[index].Name, _mates[index].Rank, _rows[index]));
                break;
        }
    }

    void DrawHeader(Rect header)
    {
        // A square at the right end, 2 wider than it is high. In a header of 200 by 24 it takes
        // 26, which leaves 166 for the text.
        var fold = new Rect(header.Right - header.Height - 2, header.Y, header.Height + 2, header.Height);
        _back.Sliced(header, UiSprites.Box, Color.White);
        var text = new Rect(header.X + 4, header.Y, header.Width - fold.Width - 8, header.Height);
        // _mates leaves out the player, who is added here: three mates make a party of four.
        _front.Text(text, _title.For(_mates.Count + 1), FontSize, HudPaint.SkinText, TextAnchor.MiddleLeft);
        _front.Text(fold, Collapsed ? "▾" : "▴", FontSize, HudPaint.SkinText, TextAnchor.MiddleCenter);
        // The fold area lies within the header's right end, so a press there falls into both
        // areas; keep the order in which they are added.
        _hits.Add(header, HeaderHit);
        _hits.Add(fold, FoldHit);
    }

    void DrawMate(int index, Rect card)
    {
        var mate = _mates[index];
        var tint = mate.SameZone ? Color.White : AwayTint;
        // Cards are drawn from index 0 upwards, so at most one entry is missing at a time. The
        // list doesn't shrink with the party, and its entries serve whoever takes the place next.
        if (index == _names.Count) _names.Add(new(told => told.Name + "  " + told.Level));
        _rows.Add(card);
        _hits.Add(card, FirstRowHit + index);
        _back.Sliced(card, UiSprites.Box, tint);
        // Deep enough for the dots under vowels: without them it is another name.
        var name = new Rect(card.X + 4, card.Y + 1, card.Width - 34, 19);
        var text = _names[index].For((mate.Name, mate.Level));
        // The font may shrink from 14 to 10 to fit the width; what is still too long is clipped,
        // so it can't run into the rank mark.
        _front.Text(
            name, text, HudPaint.Fit(_front, text, FontSize, SmallFontSize, name.Width), HudPaint.SkinText * tint, TextAnchor.UpperLeft,
            clip: true);
        if (mate.Rank != PartyRank.Member)
            _front.Text(
                new Rect(card.Right - 26, card.Y + 1, 24, 14), mate.Rank == PartyRank.Leader ? "★" : "✦", FontSize, HudPaint.SkinText * tint,
                TextAnchor.UpperRight);
        // Measured from the card's top, the name ends at 20, health runs from 20 to 26 and mana
        // from 27 to 31, so a card needs a height of more than 31.
        DrawBar(new Rect(card.X + 4, card.Y + 20, card.Width - 8, 6), mate.Hp, mate.MaxHp, UiGradient.HpTexture, tint);
        DrawBar(new Rect(card.X + 4, card.Y + 27, card.Width - 8, 4), mate.Mp, mate.MaxMp, UiGradient.MpTexture, tint);
    }

    void DrawBar(Rect bar, int value, int max, Texture ramp, Color tint)
    {
        _front.Fill(bar, BarBack);
        // A maximum of 0 can't be divided by and leaves the bare background. 30 of 120 fills a
        // quarter.
        if (max > 0) HudPaint.Gradient(_front, bar, (float)value / max, ramp, tint);
    }

    void DrawFollow(Rect button, string text, Color tint)
    {
        _back.Sliced(button, UiSprites.Button, tint);
        var room = button with { X = button.X + 2, Width = button.Width - 4 };
        // The name of the leader's map may need a second line.
        var fits = _front.Width(text, FontSize) <= room.Width;
        // Text too wide at size 14 drops to size 10 and wraps; otherwise it stays on one line.
        _front.Text(room, text, fits ? FontSize : SmallFontSize, UiSkin.Cream * tint, TextAnchor.MiddleCenter, wrap: !fits);
        _hits.Add(button, FollowHit);
    }
}
