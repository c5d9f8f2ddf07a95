/*
 * Turns gems into gold at the rate of ExchangeRules.GoldPerGem and answers each intent.
 */
using Zor.Shared;

namespace Zor.Realm;

/// <summary>Gems into gold.</summary>
sealed class ExchangeFeature(GameWorld world) : Feature(world)
{
    public override void Register(Handlers on) => on.On<ExchangeIntentPacket>(Exchange);

    static void Exchange(Player player, ExchangeIntentPacket intent)
    {
        // The order matters: TrySpendGems already takes the gems, so it must come last.
        var result = !player.Alive ? ExchangeResult.Dead
            : intent.Gems is < 1 or > ExchangeRules.MaxGemsPerExchange ? ExchangeResult.BadAmount
            : !player.TrySpendGems(intent.Gems) ? ExchangeResult.NotEnoughGems
            : ExchangeResult.Ok;
        // Widened to long before multiplying; a refusal earns 0.
        var gold = result == ExchangeResult.Ok ? (long)intent.Gems * ExchangeRules.GoldPerGem : 0;
        player.Earn(gold);
        player.Send(new ExchangeResultPacket { Result = result, Gems = intent.Gems, Gold = gold });
    }
}
