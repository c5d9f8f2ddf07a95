namespace Zor.Client;

public sealed partial class ZorClient
{
    void TickAutoFight()
    {
    }

    void NoteAutoFightHit(int attackerId, int targetId, AttackFlags flags)
    {
    }

    void NoteHitBy(int attackerId)
    {
    }
}
