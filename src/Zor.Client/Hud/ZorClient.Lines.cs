namespace Zor.Client;

/// <summary>What is told to the player for a moment.</summary>
public sealed partial class ZorClient
{
    partial class ConnectionScope
    {
        public readonly NoticeLine Notice = new();
        public readonly Lines Lines = new();
    }

    /// <summary>The line about the own character's fight, under its plate.</summary>
    internal sealed class Lines
    {
        public string Combat = "";
        public double CombatUntil;
    }

    const double NoticeSeconds = 3;

    Func<float, float>? _noticeTop;

    void ShowNotice(string message) => ShowNotice(message, NoticeSeconds);

    void ShowNotice(string message, double seconds) => _connection.Notice.Show(message, seconds);

    void ShowNoticeUnlessEmpty(string message)
    {
        if (message.Length > 0) ShowNotice(message);
    }

    void ShowCombatLine(string text, double seconds) => (_connection.Lines.Combat, _connection.Lines.CombatUntil) = (text, Clock.Now + seconds);

    void DrawNoticeLayer() => _connection.Notice.Draw(_noticeTop ??= NoticeTop);

    /// <summary>
    /// Under the lines about the own character, the target's effects, what tells of a duel, a war or an escort, and the buttons at the top where they
    /// reach so far.
    /// Below two rows of buttons it would hide a question's title.
    /// </summary>
    float NoticeTop(float right)
    {
        var safe = HudLayout.Safe;
        var top = Math.Max(HudLayout.PlayerLine(safe, PlayerHudLines).Y, _connection.Duel.Running ? DuelBar.Bounds.Bottom + 4 : 0);
        if (_connection.GuildWar.Score != null) top = Math.Max(top, WarScoreRect(safe).Bottom + 4);
        if (EscortShowing) top = Math.Max(top, EscortRect(safe).Bottom + 4);
        if (_connection.TargetEffects.HasAny && _world?.Get(TargetId) != null) top = Math.Max(top, TargetEffectLine(safe).Bottom + 8);
        return _topCollapsed || PromptOpen ? top : Math.Max(top, BottomOfTopButtons(right));
    }

    /// <summary>On touch screens and in narrow windows the buttons at the top reach into the middle. 0 left of all of them.</summary>
    float BottomOfTopButtons(float x) =>
        x > _secondRowPlace.X ? _secondRowPlace.Bottom : x > _topRowPlace.X ? _topRowPlace.Bottom : 0;
}
