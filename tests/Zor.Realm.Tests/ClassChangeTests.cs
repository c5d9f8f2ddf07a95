/*
 * Checks what happens to equipment, skill points and skill order when a character takes up another
 * role. The tests work on the sample content plus one sword without an equal, which is written
 * once and shared. Most of them run inside InWorld, which builds a GameWorld on a throwaway
 * database and calls the player or the handlers directly. The last one goes through a running
 * realm with a connected player, to see the refusal as a client gets it.
 */
using Zor.Content;
using Zor.Shared;

namespace Zor.Realm.Tests;

public class ClassChangeTests
{
    const string LoneSword = "KiemDocNhat";

    /// <summary>The sample world with one more sword, of a level that no other weapon has.</summary>
    static readonly Lazy<string> LoneSwordContent = new(() =>
    {
        var folder = Path.Combine(AppContext.BaseDirectory, "lone-sword");
        SampleConfig.WriteTo(Path.Combine(folder, "config"));
        var file = Path.Combine(folder, "config", "weapons.json");
        // Works on text, so it depends on the sample file keeping each weapon on a line of its
        // own, spelled exactly as in the replacements: a Replace that finds nothing changes
        // nothing and gives no error.
        var sword = File.ReadLines(file).First(line => line.Contains("\"KiemSat\""));
        var another = sword.Replace("KiemSat", LoneSword).Replace("\"id\": 9,", "\"id\": 9999,").Replace("\"needLevel\": 1,", "\"needLevel\": 2,");
        // The copy goes straight behind the original on the same line, which keeps the JSON valid
        // as long as that line ends with its comma.
        File.WriteAllText(file, File.ReadAllText(file).Replace(sword, sword + another));
        return folder;
    });

    /// <summary>
    /// Every piece of the sample world on the body of every role that it was made for, in every other role and back: it is
    /// always one that can be used there, of the same rank, and comes back as it went, gems and all.
    /// </summary>
    [Fact]
    public void WornPiecesFollowTheirOwnerThroughEveryRoleAndBack()
    {
        InWorld(world =>
        {
            var content = world.Content;
            var roles = content.Roles;
            var player = new Player(1, new CharacterData { Faction = "Long", BaseClass = "Martial" }, world);
            // The pieces get the holes 3 and 1 here, and the bound mark, durability 7 and 11 kills
            // below, so that a conversion which loses any of them is noticed.
            var pieces = content.Weapons.All.Select(weapon => content.Make(weapon.Key, 1, [3, 1])).Concat(content.Items.All.Select(item => content.Make(item.Key, 1, [3, 1]))).ToList();
            foreach (var piece in pieces)
            {
                (piece.Bound, piece.Durability, piece.PveKills) = (true, 7, 11);
                foreach (var from in roles.AllRoles.Where(role => MadeFor(role, piece)))
                    foreach (var to in roles.AllRoles)
                    {
                        // A fresh copy for each pair of roles, because taking up a role changes
                        // the worn piece itself. The untouched original stays as the measure for
                        // its id and rank.
                        var worn = piece.Copy(1);
                        var slot = content.ArmorOf(piece)?.Slot.Index ?? content.WeaponSlot;
                        player.TakeUp(from);
                        player.Worn[slot] = worn;
                        var way = $"{content.NameOf(piece.Kind, piece.Id)} ({piece.Kind} {piece.Id}) from {from} to {to}";

                        // Has to be asked before the role changes, since it tells which worn
                        // pieces would find no equal in the new one.
                        var stranded = player.WithoutMatch(to).Any();
                        player.TakeUp(to);
                        if (stranded)
                        {
                            // Only the added sword and weapons of the quality TruyenThuyet may be
                            // left without an equal.
                            Assert.True(content.WeaponOf(piece) is { } weapon && (weapon.Key == LoneSword || weapon.Quality.Key == "TruyenThuyet"), way);
                            Assert.Null(player.Worn[slot]);
                            // Taking the piece out also empties the bag again, which Single relies
                            // on in the next round.
                            worn = player.Bag.Take(player.Bag.Items.Single().Slot, 0)!;
                        }
                        else
                        {
                            // The piece is converted in place: the same object stays in the slot,
                            // with another id where the role needs one.
                            Assert.Same(worn, player.Worn[slot]);
                            // A role without a class line only has to be able to use the result.
                            // One with a line must also not be given a piece of another line.
                            Assert.True((LineOf(to) == null ? CanUse(to, worn) : MadeFor(to, worn)) && RankOf(worn) == RankOf(piece), way);
                            // Stands for a piece taken off in the new role. It misses the change
                            // back, so Refit has to turn it into the original by itself.
                            var takenOff = worn.Copy(1);
                            player.TakeUp(from);
                            Assert.Same(worn, player.Worn[slot]);
                            player.Refit(takenOff);
                            Assert.True(takenOff.Id == piece.Id, way + ", off and back");
                        }

                        Assert.True(worn.Id == piece.Id, way + " and back");
                        Assert.Equal((true, 7, 11, "3 1"), (worn.Bound, worn.Durability, worn.PveKills, string.Join(' ', worn.Holes)));
                        player.Worn[slot] = null;
                    }
            }

            // Armor is judged by the base classes that its type allows, and anything else by
            // whether the role can hold that type of weapon.
            bool CanUse(RoleDefinition role, ItemStack piece) =>
                content.ArmorOf(piece)?.Type.Allows(roles, role.BaseClass) ?? role.CanHold(content.WeaponOf(piece)!.Type.Type);

            // A ring made for mages follows a mage; on anybody else it is a ring like others.
            bool MadeFor(RoleDefinition role, ItemStack piece) =>
                CanUse(role, piece) && content.ArmorOf(piece)?.ClassLine is var line && (line == null || line == LineOf(role));

            string? LineOf(RoleDefinition role) => ClassLines.For(roles.BaseClasses.KeyOf(role.BaseClass));

            (int, string) RankOf(ItemStack piece) => content.ArmorOf(piece) is { } armor
                ? (armor.NeedLevel, armor.Quality.Key)
                : (content.WeaponOf(piece)!.NeedLevel, content.WeaponOf(piece)!.Quality.Key);
        });
    }

    [Fact]
    public void ASwitchWaitsForRoomForWhatHasNoEqual() => InWorld(world =>
    {
        var content = world.Content;
        var character = new CharacterData { Id = 1, Faction = "Long", BaseClass = "Martial", Role = "KiemHiep", Level = 30, Meridians = [10, 10] };
        character.Worn = new ItemStack?[content.Items.SlotCount];
        character.Worn[content.WeaponSlot] = content.Make(LoneSword);
        // Leaves no free slot, so the sword, which has no equal, can't be put away and the first
        // switch has to change nothing.
        for (var i = 0; i < character.Bag.Length; i++) character.Bag[i] = content.Make("KiemSat");
        var player = world.Enter(character, 22);

        Switch();
        Assert.Equal("KiemHiep", character.Role);
        // Slot 3 becomes the only free one, which is why the sword is looked for exactly there
        // after the second switch.
        player.Bag.Take(3, 0);
        Switch();
        Assert.NotEqual("KiemHiep", character.Role);
        Assert.Equal((LoneSword, null), (content.WeaponOf(player.Bag[3])?.Key, player.Worn[content.WeaponSlot]));

        // The wait for the next one outlasts signing in again.
        world.Remove(player);
        player = world.Enter(character, 22);
        // Asks to go home right after signing in again. The role must not go back, as the wait
        // from the switch before still runs.
        Switch(ScriptureIntentPacket.HomeClass);
        Assert.NotEqual("KiemHiep", character.Role);

        // Writes the packet to bytes and gives them to the handlers, so the switch takes the same
        // way as a client's message.
        void Switch(byte meridian = 1)
        {
            var writer = new PacketWriter(new byte[16]);
            new ScriptureIntentPacket { Action = ScriptureAction.Switch, Meridian = meridian }.Write(ref writer);
            world.Handlers.Handle(player, writer.Written);
        }
    });

    /// <summary>A warrior's hidden class learns the warrior's skills; a mage's doesn't, and has points of its own for them.</summary>
    [Theory]
    [InlineData("Martial", "KiemHiep", 17)]
    [InlineData("FanMage", "PhongVu", 29)]
    public void AHiddenClassSharesThePointsOfTheSkillsItShares(string baseClass, string role, int left) => InWorld(world =>
    {
        var character = new CharacterData { Id = 1, Faction = "Long", BaseClass = baseClass, Role = role, Level = 30, Meridians = [10, 10] };
        var player = new Player(1, character, world);
        // Puts 3 into each rank 2 skill of the first role. After the change these still count for
        // the warrior, who has 17 points left, but not for the mage, who has 29, 12 more.
        foreach (var skill in world.Content.Skills.For(player.Role, player.BaseClass).Where(skill => skill.Rank == 2)) character.Skills[skill.Id] = 3;
        world.Content.Roles.TryGetRole(world.Content.Roles.Roles.ByKey("KimCang"), out var hidden);
        character.HomeRole = role;
        player.TakeUp(hidden!);
        player.Recalculate();
        Assert.Equal(left, player.SkillPointsLeft);
    });

    /// <summary>The skill bar fills itself in the order in which they are told: what a meridian has opened isn't pushed along by what is learned later.</summary>
    [Fact]
    public void SkillsStandInTheOrderOfTheirLearning() => InWorld(world =>
    {
        var player = new Player(1, new CharacterData { Faction = "Long", BaseClass = "ChienThan", Role = "KimCang", Level = 30, Meridians = [10, 10] }, world);
        // Nothing has been learned yet, so the one skill present comes from the meridians.
        var opened = Assert.Single(player.Skills.Keys);
        // The opened skill is put first and the others follow in the order of the content.
        // Scripture skills are left out here, as they aren't learned this way.
        int[] skills = [opened, .. world.Content.Skills.For(player.Role, player.BaseClass).Where(skill => !skill.IsScripture).Select(skill => skill.Id)];
        Learn();
        // Learning again after forgetting must give the same order as the first time.
        Assert.True(player.ForgetSkills());
        Learn();
        Assert.Equal(skills, player.Skills.Keys);

        void Learn()
        {
            foreach (var id in skills) player.Data.Skills[id] = 1;
            player.Recalculate();
        }
    });

    static void InWorld(Action<GameWorld> test)
    {
        var folder = Directory.CreateTempSubdirectory("zor-class").FullName;
        var options = new RealmOptions { ContentFolder = LoneSwordContent.Value, DataFolder = folder };
        // The database is closed before its folder is deleted, since files still open can't be
        // removed on some systems.
        using (var database = new RealmDatabase(folder)) test(new GameWorld(options, new RealmContent(options), new Stores(database, new AccountStore(database), _ => { })));
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public async Task ACardIsRefusedForAPieceThatHasNoEqual()
    {
        await using var realm = new TestRealm(content: LoneSwordContent.Value);
        using var player = await realm.Enter("Người Đổi Phái");
        // Reads the same folder as the realm, so the ids looked up here by key are those that the
        // realm uses.
        var content = new RealmContent(new RealmOptions { ContentFolder = LoneSwordContent.Value, DataFolder = "." });
        var role = content.Roles.Roles.ByKey("KiemHiep");
        player.Say("/level 30");
        player.Say("/go LongThanh 23 32");
        player.Send(new ClassAdvanceIntentPacket { Role = role });
        // Waits until the player is spawned again with the new role, so that the sword and the
        // card are given to the advanced character.
        await player.Next<EntitySpawnPacket>(spawn => spawn.ArchetypeId == role.Value);
        player.Say("/give " + content.Goods.All.First(goods => goods.Use?.Kind == GoodsUseKind.ClassChange).Key);
        player.Say("/give " + LoneSword);
        content.Weapons.TryGet(LoneSword, out var sword);
        // The equip message needs a slot number, which is known only once a bag with the sword in
        // it has arrived.
        var bag = await player.Bag(bag => bag.Items.Any(item => item.Kind == ItemKind.Weapon));
        player.Send(new EquipIntentPacket { BagSlot = bag.Items.First(item => item.Kind == ItemKind.Weapon).Slot });

        var wanted = new ClassChangeIntentPacket { Role = content.Roles.Roles.ByKey("LucSi") };
        player.Send(wanted);
        var refused = await player.Next<ClassChangeResultPacket>();
        // The refusal names the piece that stands in the way, by its display name.
        Assert.Equal((ClassChangeResult.NoEquivalent, sword!.DisplayName), (refused.Result, refused.ItemName));

        // Without it the card, which is still there, works.
        player.Send(new UnequipIntentPacket { EquipSlot = (byte)content.WeaponSlot });
        // No second card is given, so an Ok here also proves that the refusal didn't use up the
        // first.
        player.Send(wanted);
        Assert.Equal(ClassChangeResult.Ok, (await player.Next<ClassChangeResultPacket>()).Result);
        Assert.Equal("", realm.Log);
    }
}
