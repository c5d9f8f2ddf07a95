/*
 * Keeps what the server says about the day's gifts and asks for one on the player's behalf.
 * TakeDailyGift marks an answer as awaited and then sends the intent; ApplyDailyGifts copies the
 * state that arrives and ends the wait.
 */
namespace Zor.Client;

public sealed partial class ZorClient
{
    partial class CharacterScope
    {
        public readonly Gifts Gifts = new();
    }

    /// <summary>The gifts of the day.</summary>
    internal sealed class Gifts
    {
        public bool AttendanceReady;
        public int AttendanceDay;
        public bool OnlineReady;
        public int OnlineMinutes;
        public Awaited Answer;
    }

    const double GiftAnswerSeconds = 3;

    void TakeDailyGift(DailyGiftKind kind)
    {
        // While an answer is awaited a further press sends nothing, so a double click asks once.
        if (_character.Gifts.Answer.Waiting) return;
        _character.Gifts.Answer.Ask(GiftAnswerSeconds);
        Send(new DailyGiftIntentPacket { Kind = kind });
    }

    void ApplyDailyGifts(DailyGiftStatePacket state)
    {
        var gifts = _character.Gifts;
        (gifts.AttendanceReady, gifts.AttendanceDay) = (state.AttendanceReady, state.AttendanceDay);
        (gifts.OnlineReady, gifts.OnlineMinutes) = (state.OnlineReady, state.OnlineMinutes);
        gifts.Answer.Answered();
    }
}
