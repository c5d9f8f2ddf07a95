/*
 * Answers a dead player's choice between rising on the spot and rising in town. The handler works
 * out an outcome, paying for it where needed, reports it, and only on Revived restores the player
 * and perhaps moves him. Raise is also open to other features, such as skills that revive.
 */
using Zor.Shared;

namespace Zor.Realm;

/// <summary>Dying and coming back.</summary>
sealed class ReviveFeature(GameWorld world) : Feature(world)
{
    const string FreeRevives = "revive";

    public override void Register(Handlers on) => on.On<ReviveIntentPacket>((player, intent) =>
    {
        var outcome = player.Alive ? ReviveOutcome.NotDead : intent.Choice switch
        {
            ReviveChoice.InPlace => InPlace(player),
            ReviveChoice.Town => ReviveOutcome.Revived,
            _ => ReviveOutcome.Waiting,
        };
        // The price is read after InPlace has counted a free revive, so it is that of the next
        // one: whoever has just used his last free revive sees the gem cost here.
        player.Send(new ReviveResultPacket
        {
            Choice = intent.Choice,
            Outcome = outcome,
            InPlaceGemCost = FreeRevivesLeft(player) > 0 ? 0 : ReviveRules.InPlaceGemCost,
        });
        if (outcome != ReviveOutcome.Revived) return;
        Raise(player, 1);
        if (intent.Choice == ReviveChoice.Town) ToTown(player);
    });

    public static int FreeRevivesLeft(Player player) =>
        Math.Max(0, VipPerks.RevivesInPlacePerDay(player.VipLevel) - player.Data.Today.Of(FreeRevives));

    ReviveOutcome InPlace(Player player)
    {
        if (player.Zone.Owner is GuildWarMatch)
        {
            // The way home stays open: any other answer would close the question.
            ChatFeature.Tell(player, "Giữa bang chiến không hồi sinh tại chỗ được.");
            return ReviveOutcome.Waiting;
        }

        // Free revives go before gems, and the day's count rises only when one is used.
        if (FreeRevivesLeft(player) > 0)
        {
            player.Data.Today.Add(FreeRevives);
            World.Vip.SendState(player);
            return ReviveOutcome.Revived;
        }

        return player.TrySpendGems(ReviveRules.InPlaceGemCost) ? ReviveOutcome.Revived : ReviveOutcome.NotEnoughGems;
    }

    public void Raise(Player player, double part)
    {
        // At least one point of health, or the raised player would still have none: a tenth of 5
        // is cut to 0 and becomes 1. Mana is only ever lifted here, so what was left at death
        // isn't lost.
        player.Hp = Math.Max(1, (int)(player.MaxHp * part));
        player.Mp = Math.Max(player.Mp, (int)(player.MaxMp * part));
        player.Show(CharacterState.Idle);
        player.Zone.SendToViewers(player, player.Vitals());
    }

    /// <summary>To the camp of a land that nobody fights about, or else to the nearest town of the own people.</summary>
    public void ToTown(Player player)
    {
        var content = World.Content;
        // A dungeon may name another map to start the search from; without one the map of the
        // present zone counts.
        var land = content.Dungeons.TryGetByMap(player.Zone.Map.Key, out var dungeon) && content.Maps.TryGet(dungeon.ReviveMap, out var map)
            ? map
            : player.Zone.Map;
        var town = TownFinder.IsCampLand(land, content.Npcs)
            ? land
            : TownFinder.Nearest(content.Maps, content.Npcs, land, player.Data.Faction, player.Level) ?? land;
        (town, var x, var y) = World.Roads.Outside(player, town, town.EntryPoint.X, town.EntryPoint.Y);
        World.Travel(player, town, x, y);
    }
}
