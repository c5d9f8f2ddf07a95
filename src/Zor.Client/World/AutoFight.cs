namespace Zor.Client;

/// <summary>The state of automatic fighting: plain blows go on by themselves while it is active.</summary>
public sealed class AutoFight
{
    public bool Active { get; private set; }

    /// <summary>The player that is fought back; 0 = none.</summary>
    public int AvengeId { get; private set; }

    /// <summary>Fights monsters.</summary>
    public void Start() => (Active, AvengeId) = (true, 0);

    public void StartOnPlayer(int entityId) => (Active, AvengeId) = (true, entityId);

    public void Stop() => (Active, AvengeId) = (false, 0);

    /// <summary>The skill rests for a moment after the server refused it.</summary>
    public void NoteRejected(int skillId, double now)
    {
    }

    public bool SentByAuto(int skillId, double now) => false;

    public void SetPotionThresholds(int hpPercent, int mpPercent)
    {
    }
}
