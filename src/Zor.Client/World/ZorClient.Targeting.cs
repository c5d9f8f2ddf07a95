namespace Zor.Client;

public sealed partial class ZorClient
{
    void HandleTargeting()
    {
    }

    void TickFocus()
    {
    }

    /// <summary>The entity whose sprite is under a screen point, the own one left out.</summary>
    bool SpriteAt(Vector2 screen, out int entityId)
    {
        entityId = 0;
        return false;
    }

    void OpenPlayerMenu(int entityId, string name)
    {
    }

    void ChaseDuelOpponentIfIdle()
    {
    }

    void SendUseSkill(int skillId, int targetEntityId) =>
        Send(new UseSkillIntentPacket { SkillId = skillId, TargetEntityId = targetEntityId });

    void SendBlacksmithIntent(BlacksmithIntentPacket intent) => Send(intent);
}
