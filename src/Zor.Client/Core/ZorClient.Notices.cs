namespace Zor.Client;

public sealed partial class ZorClient
{
    const double NoticeSeconds = 3;

    /// <summary>The line in the middle of the screen; a newer one replaces it.</summary>
    void ShowNotice(string message) => ShowNotice(message, NoticeSeconds);

    void ShowNotice(string message, double seconds) => (_noticeMessage, _noticeUntil) = (message, Clock.Now + seconds);

    void ShowNoticeUnlessEmpty(string message)
    {
        if (message.Length > 0) ShowNotice(message);
    }

    /// <summary>The line about the own character's fight.</summary>
    void ShowCombatLine(string text, double seconds) => (_lastCombatLine, _combatLineUntil) = (text, Clock.Now + seconds);
}
