namespace Zor.Client;

public sealed partial class ZorClient
{
    partial class ConnectionScope
    {
        public readonly Lines Lines = new();
    }

    /// <summary>What is told to the player for a moment.</summary>
    internal sealed class Lines
    {
        public string Notice = "";
        public double NoticeUntil;
        public string Combat = "";
        public double CombatUntil;
    }

    const double NoticeSeconds = 3;

    /// <summary>The line in the middle of the screen; a newer one replaces it.</summary>
    void ShowNotice(string message) => ShowNotice(message, NoticeSeconds);

    void ShowNotice(string message, double seconds) => (_connection.Lines.Notice, _connection.Lines.NoticeUntil) = (message, Clock.Now + seconds);

    void ShowNoticeUnlessEmpty(string message)
    {
        if (message.Length > 0) ShowNotice(message);
    }

    /// <summary>The line about the own character's fight.</summary>
    void ShowCombatLine(string text, double seconds) => (_connection.Lines.Combat, _connection.Lines.CombatUntil) = (text, Clock.Now + seconds);
}
