/*
 * Checks, relation by relation, who may hurt or help whom, and who loses sight of a hidden player.
 * A table gives for each relation the refusal and the deeds that must work; small helpers such as
 * Meet, Join and Duel build the relation between one and a target. The relation is built anew for
 * the refusal and for each deed, after Calm has wiped what the last one left. Whether a deed
 * reached its target is mostly read from FoughtAt, so the world's clock has to be moved on after
 * it.
 */
using Zor.Shared;

namespace Zor.Realm.Tests;

public sealed class RelationTests : WorldTests
{
    /// <summary>
    /// Ids in the sample content. NewPriest teaches the first four as skills; the last three are
    /// put on somebody directly as effects.
    /// </summary>
    const int Ray = 1401, Heal = 1402, Raise = 1406, RingOfFire = 1444, Bleeding = 1525, PoisonousSkin = 2665, Hiding = 3045;
    const string Town = "LongThanh", Contested = "HapCocPhongLoi", Battlefield = "ChienTruongCoThanh";
    /// <summary>
    /// The words are the names in the table of Deeds, in the same order. They are compared as one
    /// text, so a deed added or moved there must be changed here and in the rows as well.
    /// </summary>
    const string Strikes = "blow skill area pet poison sting", Help = "help";

    readonly Party _party = new(1);
    readonly Guild _guild = new() { Name = "Bang Một" }, _rivals = new() { Name = "Bang Hai" };

    /// <summary>What one can do to another, by what they are to each other.</summary>
    [Fact]
    public void WhateverHurtsOrHelpsAsksWhoTheTwoAre()
    {
        // Two of one faction and one of the other: other is a fellow of one, enemy is a foe.
        var (one, other, enemy) = (NewPriest("Long"), NewPriest("Long"), NewPriest("Ma"));
        (string Who, Func<Entity> Meet, PkRejection Refusal, string Deeds)[] table =
        [
            ("own faction in a town", () => Meet(other, Town), PkRejection.SameFaction, Help),
            ("other faction in a town", () => Meet(enemy, Town), PkRejection.ForbiddenHere, Help),
            ("own faction on contested land", () => Meet(other, Contested), PkRejection.SameFaction, Help),
            ("other faction on contested land", () => Meet(enemy, Contested), PkRejection.None, Strikes),
            ("party mate", () => Join(Meet(other, Town)), PkRejection.SameFaction, Help),
            ("opponent in a duel", () => Duel(Meet(other, Town)), PkRejection.None, Strikes),
            ("mate who duels with somebody else", () => Occupy(Join(Meet(other, Town))), PkRejection.SameFaction, ""),
            ("mate and opponent in a duel", () => Duel(Join(Meet(other, Town))), PkRejection.None, Strikes),

            // Everybody may lay hands on them, but not by chance, and they only strike back.
            ("who escorts somebody", () => Escort(Meet(other, Town)).Owner, PkRejection.None, "blow skill pet poison sting help"),
            ("somebody escorted", () => Escort(Meet(other, Town)), PkRejection.None, "blow skill pet poison sting"),
            ("mate who escorts somebody", () => Escort(Join(Meet(other, Town))).Owner, PkRejection.SameFaction, Help),
            ("somebody escorted by a mate", () => Escort(Join(Meet(other, Town))), PkRejection.OwnEscort, ""),
            ("own escort", () => Escort(Meet(one, Town)), PkRejection.OwnEscort, ""),
            ("passer-by of the own escort", () => Escort(Meet(one, Town)).Owner == one ? Meet(other, Town) : one, PkRejection.SameFaction, Help),
            ("robber of the own escort", () => Rob(Escort(Meet(one, Town)), Meet(other, Town)), PkRejection.None, Strikes),

            ("own guild at war", () => Fight(Meet(other, Battlefield), _guild), PkRejection.SameGuild, Help),
            ("other guild at war", () => Fight(Meet(other, Battlefield), _rivals), PkRejection.None, Strikes),
            ("mate of the other guild at war", () => Fight(Join(Meet(other, Battlefield)), _rivals), PkRejection.None, Strikes),
            ("other guild before the war", () => Fight(Meet(other, Battlefield), _rivals, locked: false), PkRejection.ForbiddenHere, Help),

            ("dead of the own faction", () => Kill(Meet(other, Town)), PkRejection.SameFaction, Help),
            ("dead foe", () => Kill(Meet(enemy, Contested)), PkRejection.None, ""),
        ];
        foreach (var (who, meet, refusal, deeds) in table)
            Assert.Equal($"{who}: {refusal}, {deeds}", $"{who}: {Relations.Refusal(one, Prepared(meet))}, {string.Join(' ', Deeds(meet))}");

        // The meeting is passed as a function because it is needed eight times per row: once for
        // the refusal and once for each of the seven deeds. All three are calmed, since Occupy
        // also ties enemy into a duel.
        Entity Prepared(Func<Entity> meet)
        {
            foreach (var player in new[] { one, other, enemy }) Calm(player);
            return meet();
        }

        Player Meet(Player player, string map)
        {
            // A zone already open for this map is used again, so the rows don't open a new one for
            // each meeting.
            var zone = _world.Zones.FirstOrDefault(zone => zone.Map.Key == map) ?? _world.OpenZone(_world.Content.Maps.All.First(each => each.Key == map));
            // Copied into an array first, because removing monsters changes the collection that is
            // being read. The "area" deed adds a monster each time, so this is needed on each
            // meeting.
            foreach (var monster in zone.Others.OfType<Monster>().ToArray()) zone.Remove(monster, DespawnReason.LeftWorld);
            // one comes first, and moves if it is in another zone. The other then moves if it
            // isn't exactly where one stands. When player is one itself, the second round changes
            // nothing.
            foreach (var each in new[] { one, player })
                if (each.Zone != zone || each.DistanceTo(one) > 0) _world.Travel(each, zone, 20, 20);
            return player;
        }

        // This and the helpers below return the player they change, so they can be nested:
        // Duel(Join(Meet(other, Town))) is a mate who is also an opponent.
        Player Join(Player mate) => Set(mate, () => mate.Party = one.Party = _party);
        // Without an end, the duel can't run out while the deeds move the clock on.
        Player Duel(Player opponent) => Set(opponent, () => opponent.Duel = one.Duel = new Duel(one, opponent, double.PositiveInfinity));
        Player Occupy(Player player) => Set(player, () => player.Duel = enemy.Duel = new Duel(player, enemy, double.PositiveInfinity));
        Player Kill(Player player) => Set(player, () => player.Hp = 0);
        // Arguments are evaluated from left to right, so in the table the escort is already under
        // way when the robber arrives.
        Player Rob(Escort escort, Player robber) => Set(robber, () => escort.Robbers.Add(robber));

        // one is put into _guild each time, so the guild passed decides between fellow and rival.
        // With locked false it is the time before the war, when the same two must not fight.
        Player Fight(Player player, Guild guild, bool locked = true) => Set(player, () =>
        {
            (one.Guild, player.Guild) = (_guild, guild);
            player.Zone.Owner = new GuildWarMatch(_guild, _rivals, player.Zone, 0) { Locked = locked };
        });

        // "area" aims at a new monster near one and then asks whether the target beside it was hit
        // as well. "pet" names the prey and lets the ticks do the rest. "help" counts as soon as a
        // cast on the target has begun, with Raise for the dead and Heal for the living.
        IEnumerable<string> Deeds(Func<Entity> meet)
        {
            (string Name, Func<Entity, bool> Works)[] deeds =
            [
                ("blow", target => Touches(target, () => Send(one, new AttackIntentPacket { TargetEntityId = target.Id }))),
                ("skill", target => Touches(target, () => Use(Ray, target))),
                ("area", target => Touches(target, () => Use(RingOfFire, NewMonster(one)))),
                ("pet", target => Touches(target, () => (one.Prey, one.FoughtAt) = (target, _now))),
                ("poison", target => Touches(target, () => _world.Effects.Apply(target, Bleeding, one))),
                ("sting", target => Stings(target)),
                ("help", target => Use(target.Alive ? Heal : Raise, target) && one.Casting?.Target == target),
            ];
            return deeds.Where(deed => deed.Works(Prepared(meet))).Select(deed => deed.Name);
        }

        // Returns true whatever came of it, so that "help" can join the sending and the look at
        // Casting in one expression.
        bool Use(int skill, Entity target)
        {
            Send(one, new UseSkillIntentPacket { SkillId = skill, TargetEntityId = target.Id });
            return true;
        }

        // The reverse of the other deeds: one lands a blow of 1 on the target, and it counts if
        // one itself loses health. That needs one at full health beforehand, which Calm sees to.
        bool Stings(Entity target)
        {
            _world.Effects.Apply(target, PoisonousSkin, target);
            _world.Combat.Land(one, target, new Fight.Blow(1, AttackFlags.None));
            return one.Hp < one.MaxHp;
        }
    }

    [Fact]
    public void FoesLoseSightOfTheHiddenUntilTheyStrike()
    {
        var (hidden, friend, enemy) = (NewPriest("Long"), NewPriest("Long"), NewPriest("Ma"));
        var zone = _world.OpenZone(_world.Content.Maps.All.First(map => map.Key == Contested));
        foreach (var monster in zone.Others.OfType<Monster>().ToArray()) zone.Remove(monster, DespawnReason.LeftWorld);
        foreach (var player in new[] { hidden, friend, enemy }) _world.Travel(player, zone, 20, 20);
        // A tick before the hiding, so that the hidden player is first in plain view.
        Tick();
        _world.Effects.Apply(hidden, Hiding, hidden);
        // Four ticks of a tenth of a second give the realm time to work out anew who sees whom.
        for (var i = 0; i < 4; i++) _world.Tick(_now += 0.1);
        Assert.Equal((true, false), (friend.Seen.Contains(hidden), enemy.Seen.Contains(hidden)));
        Send(enemy, new AttackIntentPacket { TargetEntityId = hidden.Id });
        // FoughtAt still has its value for somebody who never fought, so the blow at an unseen
        // target came to nothing.
        Assert.Equal(double.NegativeInfinity, hidden.FoughtAt);

        Send(hidden, new AttackIntentPacket { TargetEntityId = enemy.Id });
        // No tick is asked for in between: the strike itself must bring the hidden player back
        // into the foe's sight.
        Assert.Contains(hidden, enemy.Seen);
    }

    static Player Set(Player player, Action change)
    {
        change();
        return player;
    }

    /// <summary>Also a blow that misses counts.</summary>
    bool Touches(Entity target, Action deed)
    {
        // After the deed, three ticks of half a second give casts, pets and poison 1.5 seconds to
        // take effect.
        deed();
        for (var i = 0; i < 3; i++) _world.Tick(_now += 0.5);
        // Calm has set FoughtAt to negative infinity, so any later time means that the deed
        // reached the target.
        return target.FoughtAt > double.NegativeInfinity;
    }

    /// <summary>
    /// Skills go into the character before it enters, level and pet to the player afterwards. The
    /// pet must be grown and carried, or the "pet" deed would have nobody to do it.
    /// </summary>
    Player NewPriest(string faction)
    {
        var character = NewCharacter(faction, "Priest");
        character.Role = "LinhQuan";
        foreach (var skill in new[] { Ray, Heal, Raise, RingOfFire }) character.Skills[skill] = 1;
        var player = Enter(character);
        _world.Sheet.Reach(player, 80);
        player.Pets.Add(PetLogic.NewAdult(3, 0, _world.Content.Pets));
        player.Pets.All[0].Carried = true;
        return player;
    }

    /// <summary>
    /// Begins the first escort quest there is, then moves the escort to where its player stands, so
    /// that one has it within reach.
    /// </summary>
    Escort Escort(Player player)
    {
        _world.Escorts.Begin(player, _world.Content.Quests.All.First(quest => quest.Kind == QuestKind.Escort));
        player.Escort!.Zone.Place(player.Escort, player.X, player.Y);
        return player.Escort;
    }

    /// <summary>
    /// The order matters. A cast under way is first run to its end, or it would land in the next
    /// relation; the times of fighting are reset last, because the ticks and steps before could
    /// still change them.
    /// </summary>
    void Calm(Player player)
    {
        while (player.Casting != null) _world.Tick(_now += 1);
        _world.Escorts.End(player, EscortOutcome.Abandoned);
        (player.Duel, player.Party, player.Guild) = (null, null, null);
        // Effects such as bleeding would go on hurting, and be taken for the work of the next
        // deed.
        player.Effects.RemoveAll(_ => true);
        player.ForgetCooldowns();
        // Done for the living too, so that everybody starts the next deed alive and with health
        // restored.
        _world.Revive.Raise(player, 1);
        (player.FoughtAt, player.NextAttackAt, player.PetReadyAt) = (double.NegativeInfinity, 0, 0);
    }
}
