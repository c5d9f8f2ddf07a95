/*
 * Builds and places the picker whose cells append an emote's token to the draft. BuildEmotes has
 * to run first, since the layout methods use the nodes that it makes. After that _emotesOpen alone
 * decides what shows: clicks only change the flag, and the next LayOutEmotes turns the picker and
 * its dismiss area on or off. The typed text is never touched directly; PickEmote changes _draft,
 * and Sync copies that into the field.
 */
namespace Zor.Client;

/// <summary>The button beside the input line and the little faces that it opens.</summary>
public sealed partial class ChatPanel
{
    const int EmoteColumns = 8;

    UiButtonParts _emoteButton;
    ImageNode _emoteIcon = null!, _emotes = null!;
    Node _emoteDismiss = null!;
    (Node Cell, ImageNode Icon)[] _emoteCells = [];
    bool _emotesOpen;

    static float EmoteButtonWidth => Sized(32);

    static float EmoteCell => Big ? 48 : 26;

    void BuildEmotes(Node parent)
    {
        _emoteButton = UiControls.Button(parent, "Emotes", "", 12, ToggleEmotes);
        _emoteIcon = Icon(_emoteButton.Root, 1);
        _emoteDismiss = UiControls.HitArea(parent, "Dismiss", ToggleEmotes).Node;
        _emotes = UiControls.Panel(parent, "Picker", UiSprites.Box, Color.White, true);
        // Twice, since one box lets the chat below shine through.
        UiControls.Panel(_emotes, "Back", UiSprites.Box, Color.White, true);
        _emoteCells = [.. Enumerable.Range(1, ChatEmotes.Count).Select(MakeCell)];

        (Node, ImageNode) MakeCell(int emote)
        {
            var cell = UiControls.Button(_emotes, "Emote" + emote, "", 12, () => PickEmote(emote));
            cell.Button.Repeats = true;
            return (cell.Root, Icon(cell.Root, emote));
        }

        static ImageNode Icon(Node parent, int emote)
        {
            var sprite = ChatEmotes.Icon(emote);
            return new ImageNode("Icon", parent) { Sprite = sprite, Visible = sprite != null, KeepAspect = true };
        }
    }

    void LayOutEmoteButton(Rect place)
    {
        UiPlace.At(_emoteButton.Root, place);
        Centre(_emoteIcon, place.Size, Sized(16));
    }

    void LayOutEmotes(Rect input, bool body)
    {
        _emoteButton.Root.Active = body;
        _emotes.Active = _emoteDismiss.Active = body && _emotesOpen;
        if (!_emotes.Active) return;
        // Cells shrink when eight of them don't fit beside the border of 4 on either side: an
        // input row 200 wide gives 24 instead of 26.
        var cell = Math.Min(EmoteCell, MathF.Floor((input.Width - 8) / EmoteColumns));
        var size = new Vector2(EmoteColumns, ChatEmotes.Count / EmoteColumns) * cell + new Vector2(8);
        UiPlace.At(_emotes, new Rect(new Vector2(input.Right - size.X, input.Y - 2 - size.Y), size));
        for (var i = 0; i < _emoteCells.Length; i++)
        {
            // Emotes count from 1 but cells from 0: emote 10 has index 9, so with cells of 26 it
            // lies in column 1 of row 1, at (30, 30).
            UiPlace.At(_emoteCells[i].Cell, new Rect(cell * (i % EmoteColumns) + 4, cell * (i / EmoteColumns) + 4, cell - 2, cell - 2));
            Centre(_emoteCells[i].Icon, new Vector2(cell - 2), MathF.Round((cell - 2) * 0.75f));
        }
    }

    void ToggleEmotes()
    {
        _emotesOpen = !_emotesOpen;
        // Opening the faces closes the list of targets; closing them leaves that list as it is.
        _targetsOpen &= !_emotesOpen;
    }

    void PickEmote(int emote)
    {
        var token = ChatEmotes.Token(emote);
        // A token goes in whole or not at all, as a cut one would no longer be the emote's token.
        // The picker closes in either case.
        if (_draft.Length + token.Length <= ChatMessagePacket.MaxTypedLength) _draft += token;
        _emotesOpen = false;
        // On touch screens the keyboard would jump up.
        _wantsInput |= !Big;
    }

    static void Centre(Node node, Vector2 room, float side) => UiPlace.At(node, new Rect((room - new Vector2(side)) / 2, new Vector2(side)));
}
