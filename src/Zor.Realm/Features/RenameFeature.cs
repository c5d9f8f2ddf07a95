/*
 * Checks a wished name, spends the card and carries the new name into guilds, character records
 * and the world; without an Ok result nothing is renamed.
 */
using Zor.Shared;

namespace Zor.Realm;

/// <summary>A new name for a character, by card.</summary>
sealed class RenameFeature(GameWorld world) : Feature(world)
{
    public override void Register(Handlers on) => on.On<RenameIntentPacket>((player, intent) =>
        player.Send(new RenameResultPacket { Result = Rename(player, intent.Name), Name = intent.Name }));

    RenameResult Rename(Player player, string name)
    {
        // The first failing check decides the answer. Spending the card comes last because it is
        // the one check that takes something: a taken name or an open trade costs no card.
        var result = !CharacterNameRules.IsValid(name) || !CharacterNameRules.IsLegible(name) ? RenameResult.InvalidName
            : name == player.Name ? RenameResult.SameName
            : !World.Content.AllowsName(name) ? RenameResult.NameTaken
            : World.Characters.IsReserved(name, player.Data) ? RenameResult.NameReserved
            : World.Characters.IsTaken(name, player.Data) ? RenameResult.NameTaken
            : player.Trade != null || player.Duel != null ? RenameResult.Busy
            : !player.TrySpendUse(GoodsUseKind.Rename) ? RenameResult.NoCard
            : RenameResult.Ok;
        if (result != RenameResult.Ok) return result;
        // Guilds go first, while player.Name still gives the old name.
        World.Guilds.Rename(player.Name, name);
        World.Characters.Rename(player.Data, name);
        player.LookChanged = true;
        World.Renamed(player);
        return RenameResult.Ok;
    }
}
