namespace Zor.Client;

/// <summary>The chaos void as the server last told it, and the round button that leads there.</summary>
public sealed partial class ZorClient
{
    partial class CharacterScope
    {
        public readonly Chaos Chaos = new();
    }

    /// <summary>The chaos void.</summary>
    internal sealed class Chaos
    {
        /// <summary>None until the server has told it.</summary>
        public ChaosStatePacket? State;

        /// <summary>Turns wait, and the player hasn't looked since.</summary>
        public bool Glows;
        public readonly ChaosPanel Panel = new();
    }

    const int ChaosIcon = 115;

    UiRoundButton? _chaosButton;
    WorldBand? _chaosSparks;

    bool ChaosButtonShowing =>
        MyEntityId != 0 && _character.Chaos.State is { TurnsTotal: > 0 } && !_character.WorldMap.Visible && !(TouchMenu.Wanted && _topCollapsed);

    /// <summary>Left of the buttons of mount and windows; on touch screens too, with the daily gifts to its left.</summary>
    Rect ChaosButtonRect
    {
        get
        {
            if (TouchMenu.Wanted)
            {
                var next = TouchMenu.FirstInRow;
                return next with { X = next.X - next.Width - 6 };
            }

            var (row, size) = (TouchMenu.RowRect, TouchMenu.RowButtonSize);
            return new Rect((MountHudShowing ? MountButtonRect.X : row.X) - 6 - size, row.Y, size, size);
        }
    }

    void BuildChaosHud(Node layer)
    {
        var root = UiPlace.Child(layer, "Chaos");
        _chaosSparks = new WorldBand(UiPlace.Child(root, "Sparks"));
        _chaosButton = UiRoundButton.Create(root, "ChaosButton");
        _chaosButton.Clicked = ToggleChaosPanel;
    }

    void TickChaosHud(bool hud)
    {
        if (_chaosButton is not { } button || _chaosSparks is not { } sparks) return;
        button.Root.Active = hud && ChaosButtonShowing;
        sparks.Begin();
        if (button.Root.Active)
        {
            var place = ChaosButtonRect;
            button.Show(place, ArtLibrary.Sprite(ArtFolder.IconItem, ChaosIcon), Loc.T("Hỗn Độn"), TouchMenu.Wanted ? null : "N", badge: false);
            if (_character.Chaos.Glows) _giftSparks.Draw(sparks, place);
        }

        sparks.End();
    }

    void TickChaosPanel()
    {
        var chaos = _character.Chaos;
        if (MyEntityId != 0 && !TouchMenu.Wanted && ZorInput.KeyDown(Key.N)) ToggleChaosPanel();
        if (!chaos.Panel.Visible) return;
        chaos.Panel.Bind(chaos.State, _character.Social.Friends);
        if (!chaos.Panel.TakeRequest(out var asked)) return;
        SendOnce(
            new ChaosIntentPacket { Action = asked.Action, Names = asked.Names }, ServerOpcode.ChaosState,
            asked.Action == ChaosAction.Buy ? () => chaos.State?.NextBuyPrice ?? 0 : null);
    }

    void ToggleChaosPanel()
    {
        var chaos = _character.Chaos;
        chaos.Glows = false;
        // Friends may have come and gone since the list was told.
        if (!chaos.Panel.Visible) SendFriendIntent(FriendAction.RequestList);
        Turn(chaos.Panel, chaos.Panel.Toggle);
    }

    void ApplyChaosState(ChaosStatePacket state)
    {
        _character.Chaos.State = state;
        _character.Chaos.Glows |= state.Fresh && !_character.Chaos.Panel.Visible;
        ShowNoticeUnlessEmpty(
            state.Invited > 0
                ? Loc.T("Đã mời ") + state.Invited + Loc.T(" bạn cùng thu thập — phần thưởng tới họ qua thư.")
                : ChaosText.Rejection(state.Rejection));
    }
}
