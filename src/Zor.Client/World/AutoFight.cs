namespace Zor.Client;

/// <summary>The state of automatic fighting.</summary>
public sealed class AutoFight
{
    public bool Active { get; private set; }

    public void Stop() => Active = false;

    /// <summary>The skill rests for a moment after the server refused it.</summary>
    public void NoteRejected(int skillId, double now)
    {
    }

    public bool SentByAuto(int skillId, double now) => false;

    public void SetPotionThresholds(int hpPercent, int mpPercent)
    {
    }
}
