namespace Zor.Client;

public sealed partial class ZorClient
{
    /// <summary>After a victory the next monster around is the target; without one there is peace.</summary>
    void TickAutoFight()
    {
        if (!_autoFight.Active || HasLivingMonsterTarget) return;
        _targetEntityId = 0;
        if (_autoFight.AvengeId == 0) TargetNearestMonster();
        if (_targetEntityId == 0) _autoFight.Stop();
    }

    void NoteAutoFightHit(int attackerId, int targetId, AttackFlags flags)
    {
    }

    void NoteHitBy(int attackerId)
    {
    }
}
