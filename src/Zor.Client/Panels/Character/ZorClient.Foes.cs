/*
 * Decides who may be attacked: the duel opponent or a monster, but not id 0 or the player's own
 * entity.
 */
namespace Zor.Client;

public sealed partial class ZorClient
{
    /// <summary>The entity may be attacked.</summary>
    bool IsDuelOpponent(int entityId) =>
        entityId != 0 && entityId != _myEntityId && (entityId == _duelOpponentId || _world?.Get(entityId) is { Kind: EntityKind.Monster });

    Rect MobileSlotRect(int position) => default;
}
