/*
 * Compares written packets with their exact bytes, because a test that writes and reads back would
 * pass if both sides shared one mistake. Each row of Table holds a name, the expected hex and a
 * delegate that writes; the theory gets only the names and looks up its row. Further tests cover
 * offsets, lists that are cut while being written, and short packets that lack their last fields.
 * A row that fails after a change means that the other end would read the packet differently too.
 */
namespace Zor.Shared.Tests;

/// <summary>The bytes of the layouts that a symmetrical mistake could change unseen.</summary>
public class PacketBytesTests
{
    /// <summary>
    /// Action cannot take a ref parameter, and the writer has to go by reference so that the caller
    /// sees its position move.
    /// </summary>
    delegate void Writes(ref PacketWriter writer);

    /// <summary>
    /// Numbers are little-endian and the spaces in the hex are only for reading. Positions are
    /// hundredths: 10.5 is 1050, or 1A04. Seconds of cool-down are tenths rounded up: 1.23 gives
    /// 13, or 0D00. Completed quests are runs of a first id and how many follow it: 1, 2, 3 become
    /// 0100 02. Numbers too great for their field stop at its maximum, as 70000 kills do at FFFF.
    /// Lists that are missing or too short are filled up, so a mount without a capacity gets 3.
    /// </summary>
    static readonly (string Name, string Hex, Writes Write)[] Table =
    [
        ("numbers", "FEFFFFFFFFFFFFFF 01 3930 FEFF", (ref w) =>
        {
            w.WriteLong(-2);
            w.WriteBool(true);
            w.WriteUShort(12345);
            w.WriteShort(-2);
        }),
        ("texts", "0000 0000 0300 E1BB87", (ref w) =>
        {
            // Null and empty text give the same two zero bytes, so a reader cannot tell them
            // apart.
            w.WriteString(null);
            w.WriteString("");
            // The length counts UTF-8 bytes, not characters: one letter, length 3.
            w.WriteString("ệ");
        }),
        ("rejected handshake", "01 00 05", (ref w) =>
            new HandshakeResultPacket { Rejection = DisconnectReason.AlreadyOnline }.Write(ref w)),
        ("movement", "0A 0200 03000000 1A04 4501 06", (ref w) =>
            new MoveInputPacket { Sequence = 2, Tick = 3, X = 10.5f, Y = 3.25f, Direction = Direction8.W }.Write(ref w)),
        ("batch", "0D 07000000 01 05000000 6400 C800 02 04", (ref w) =>
        {
            // The count is written here and the entities follow one by one, so it must match the
            // number of WriteEntity calls.
            new EntityStateBatchPacket { Tick = 7, Count = 1 }.WriteHeader(ref w);
            // The entity's own tick of 99 does not appear in the bytes; the 7 in the header holds
            // for the whole batch.
            EntityStateBatchPacket.WriteEntity(ref w,
                new EntityStatePacket { EntityId = 5, Tick = 99, X = 1, Y = 2, Direction = Direction8.E, StateId = CharacterState.Attack });
        }),
        ("skill bar never saved", "88 00" + Zeros(40), (ref w) => new SkillBarPacket().Write(ref w)),
        ("skill bar of one", "88 01 07000000" + Zeros(36), (ref w) => new SkillBarPacket { SkillIds = [7] }.Write(ref w)),
        ("item not found", "34 03 01 00 00", (ref w) => ItemDetailPacket.Empty(3, true, false).Write(ref w)),
        ("loot of a monster", "7E 00 0000 0000 00", (ref w) => new LootGainedPacket { Gold = 5 }.Write(ref w)),
        ("loot sold", "7E 02 0000 0000 01 02 0900 0300 0500000000000000", (ref w) => new LootGainedPacket
        {
            Source = LootSource.AutoSold, Gold = 5, Items = [new() { Kind = ItemKind.Goods, ItemId = 9, Count = 3 }],
        }.Write(ref w)),
        ("cool-down rounded up", "6C 05 0200 0D00", (ref w) => new ItemUseRejectedPacket
        {
            Reason = ItemUseRejection.Cooldown, GoodsId = 2, SecondsLeft = 1.23f,
        }.Write(ref w)),
        ("bag lock", "97 00 02 03 0000 00", (ref w) => new BagLockStatePacket
        {
            Action = BagLockAction.Unlock, HasPassword = true, Unlocked = true,
        }.Write(ref w)),
        ("trade offer", "4E 05 0000 0000000000000000 02 04 06 0300 0000", (ref w) =>
            new TradeIntentPacket { Action = TradeAction.SetOffer, Slots = [4, 6], Quantities = [3] }.Write(ref w)),
        ("system line", "28 04 0000 0000 0100 61 00 00 00", (ref w) =>
            new ChatBroadcastPacket { Channel = ChatChannel.System, Text = "a" }.Write(ref w)),
        ("mount with defaults", "89 0000 0000 00 01 0500 0500 07000000 03 01 00 00 00 0000", (ref w) =>
            new MountStatePacket { Mounts = [5], SecondsLeft = [7] }.Write(ref w)),
        ("mount with too many lines", "89 0000 0000 00 01 0500 0500 07000000 08 08 00" + Zeros(32), (ref w) =>
            new MountStatePacket { Mounts = [5], SecondsLeft = [7], Capacity = [12], Opened = [9] }.Write(ref w)),
        ("titles without picks", "9A 0000 00 01 0500 07000000 000000", (ref w) =>
            new TitleStatePacket { Titles = [5], SecondsLeft = [7] }.Write(ref w)),
        ("pet out of range", "92 00 00 00000000 01 00000000 00 00 00 00 0000 FF 0000 0000 0000 00 0000 00 04 00 00 00" + Zeros(8) + "00",
            (ref w) => new PetStatePacket { Pets = [new PetRecord { Level = 300, Feeding = -4, Rage = 260 }] }.Write(ref w)),
        ("completed quests", "68 00 00 00 0300 0100 02 0700 01 0A00 00 00 00000000", (ref w) =>
            new QuestStatePacket { Completed = [1, 2, 3, 7, 8, 10] }.Write(ref w)),
        ("event detail", "7F 0100000000000000 0000 0000 0000 0000 0000 09000000 00 00 00 00", (ref w) =>
            new EventDetailPacket { Id = 1, MyBoxes = 9 }.Write(ref w)),
        ("item of many kills", "01 00 0000 0000 0000 0000 FFFF 0000 000000000000 000000 00", (ref w) =>
            new TradeEntry { BagSlot = 1, BloodyPveKills = 70000 }.WriteBody(ref w)),
        ("friend long gone", "0100 61 0000 0000 00 FFFF", (ref w) =>
            FriendListPacket.WriteFriend(ref w, new FriendEntry { Name = "a", OfflineMinutes = 100000 })),
    ];

    /// <summary>
    /// Takes a number of bytes, each of which is two hex digits: Zeros(40) is ten empty four-byte
    /// ids.
    /// </summary>
    static string Zeros(int count) => new('0', 2 * count);

    /// <summary>
    /// Names alone are handed to xUnit, so every row shows up as a readable case of its own.
    /// </summary>
    public static TheoryData<string> Names => [.. Table.Select(row => row.Name)];

    [Theory]
    [MemberData(nameof(Names))]
    public void Layouts_keep_their_bytes(string name)
    {
        // Single throws if two rows share a name, so names in Table must be unique.
        var (_, hex, write) = Table.Single(row => row.Name == name);
        var writer = new PacketWriter(new byte[ProtocolInfo.MaxPacketSize]);
        write(ref writer);
        // ToHexString gives capital letters and the comparison is exact, so the hex in Table must
        // be in capitals.
        Assert.Equal(hex.Replace(" ", ""), Convert.ToHexString(writer.Written));
    }

    [Fact]
    public void Character_stats_end_with_what_was_added_last()
    {
        var writer = new PacketWriter(new byte[ProtocolInfo.MaxPacketSize]);
        new CharacterStatsPacket { MaxHp = 1, MaxMp = 2 }.Write(ref writer);
        Assert.Equal(CharacterStatsPacket.Size, writer.Position);
        // One byte for the packet's id and 21 fields of four bytes come before MaxHp, which puts
        // it at 85 and MaxMp at 89. A field inserted before them would move both and fail here.
        Assert.Equal((1, 2), (writer.Buffer[1 + 4 * 21], writer.Buffer[1 + 4 * 22]));
    }

    [Fact]
    public void Lists_are_cut_to_their_caps_and_the_sender_keeps_them_whole()
    {
        var writer = new PacketWriter(new byte[ProtocolInfo.MaxPacketSize]);
        var title = new string('a', 50);
        var effects = new EffectListPacket { Entries = new ActiveEffectEntry[30] };
        var events = new LiveEventsPacket { Events = [new LiveEventInfo { Title = title }] };
        effects.WriteBody(ref writer);
        events.WriteBody(ref writer);

        // Both bodies lie in one buffer and must be read in the order they were written; the
        // second read starts right only if the first took exactly its own bytes.
        var reader = new PacketReader(writer.Written);
        Assert.Equal(24, EffectListPacket.Read(ref reader).Entries.Length);
        Assert.Equal(title[..40], LiveEventsPacket.Read(ref reader).Events[0].Title);
        // Cutting happens in the written bytes alone: the object still has all 50 letters, so it
        // can be sent again or used elsewhere.
        Assert.Equal(title, events.Events[0].Title);
    }

    [Fact]
    public void Intents_of_an_older_form_are_complete()
    {
        // These four bytes end before the count, which is then taken as 1.
        var use = new PacketReader([1, 2, 0, 3], 0, 4);
        Assert.Equal(1, UseItemIntentPacket.Read(ref use).Count);

        // An action, two bytes, eight bytes, then two slots, 4 and 6, and nothing after them. The
        // missing quantities must read as an empty list and not fail at the end of the data.
        byte[] offer = [5, 0, 0, .. new byte[8], 2, 4, 6];
        var trade = new PacketReader(offer, 0, offer.Length);
        var read = TradeIntentPacket.Read(ref trade);
        Assert.Equal([4, 6], read.Slots);
        Assert.Empty(read.Quantities);
    }
}
