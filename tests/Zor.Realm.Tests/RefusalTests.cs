/*
 * Puts a player into one hopeless situation per case and compares the reason told with the true
 * one. The first argument of the theory picks a branch of the switch, the second is what must be
 * told. Where a packet of its own carries the reason, the branch compares its name and returns;
 * the other branches break and share the check of the chat line at the end. Each branch first
 * clears away other obstacles, such as level or distance, so that the reason told can't be a
 * different one.
 */
using Zor.Shared;

namespace Zor.Realm.Tests;

/// <summary>What a player reads when something can't be done is the true reason.</summary>
public sealed class RefusalTests : WorldTests
{
    /// <summary>
    /// The card that gives the mount for good. With 7 appended, as in Mount + 7, it becomes
    /// "TheBachMa7", the card for some days.
    /// </summary>
    const string Mount = "TheBachMa";

    [Theory]
    [InlineData("a blow at a fellow where peoples fight", "WrongTarget")]
    [InlineData("a guild named like another but for a space", "NameTaken")]
    [InlineData("a trade with somebody who walks away", "PartnerGone")]
    [InlineData("a mount for some days that is owned for good", "Thứ này thiếu hiệp đã có vĩnh viễn rồi. Thẻ vẫn còn nguyên.")]
    [InlineData("a skill book for a shop", "Món này không bán cho tiệm được.")]
    [InlineData("a sealed gate", "Cổng còn đóng: phải hạ hết Vệ Hồn giữ cổng, còn 6.")]
    [InlineData("a stone to a land too dangerous", "Từ cấp 62 mới dịch chuyển tới Vân Đỉnh được.")]
    [InlineData("a stone to the other people's land", "Rừng Tro Tàn là đất của phe khác, chỉ đi bộ mới vào được.")]
    [InlineData("the invitation of somebody who has left", "Lời mời của Người 2 không còn hiệu lực. Muốn vào thì nhờ mời lại.")]
    public void ItSaysWhatIsInTheWay(string what, string told)
    {
        // The inviter of the last case is the second character made, and its text expects that one
        // to be called "Người 2".
        var (player, other) = (Enter(NewCharacter()), Enter(NewCharacter()));
        switch (what)
        {
            case "a blow at a fellow where peoples fight":
                foreach (var each in new[] { player, other }) GoTo(each, "HapCocPhongLoi");
                // Any skill this role may learn that aims at an enemy will do. It is written
                // straight into the data, so Recalculate has to follow; without the skill the
                // refusal could be about not knowing it.
                var blow = _world.Content.Skills.All.First(skill => skill.LearnableBy(player.Role, player.BaseClass) && skill.At(1) is { Target: SkillTarget.Enemy });
                player.Data.Skills[blow.Id] = 1;
                player.Recalculate();
                Send(player, new UseSkillIntentPacket { SkillId = blow.Id, TargetEntityId = other.Id });
                Assert.Equal(told, $"{Told<SkillRejectedPacket>().Reason}");
                return;
            case "a guild named like another but for a space":
                _world.GuildHall.Found(other, "Bang Một");
                // Raised to the level needed for a guild, so that the name is what stands in the
                // way. The names differ in one space against two.
                _world.Sheet.Reach(player, GuildRules.LevelToCreate);
                Send(player, new GuildIntentPacket { Action = GuildAction.Create, Target = "Bang  Một" });
                Assert.Equal(told, $"{Told<GuildRejectedPacket>().Reason}");
                return;
            case "a trade with somebody who walks away":
                // Both sides are set by hand, without an invitation. The trade is closed in the
                // Tick after one of them has gone to another map.
                player.Trade = other.Trade = new Trade(new TradeSide(player), new TradeSide(other));
                GoTo(other, "LongThanh");
                Tick();
                Assert.Equal(told, $"{Told<TradeClosedPacket>().Reason}");
                return;
            case "a mount for some days that is owned for good":
                // The order matters: the card for good is used first, so the one for 7 days meets
                // a mount already owned. The card just received is the last item in the bag.
                foreach (var card in new[] { Mount, Mount + 7 })
                {
                    player.TryReceive(_world.Content.Make(card));
                    var (slot, item) = player.Bag.Items.Last();
                    Send(player, new UseItemIntentPacket { BagSlot = (byte)slot, GoodsId = item.Id });
                }

                // A refused card must not be used up.
                Assert.Equal(1, player.CountOf(Mount + 7));
                break;
            case "a skill book for a shop":
                // Any shopkeeper will do. The player is set down right beside him, so that
                // distance can't be the reason for the refusal.
                var keeper = _world.Content.Npcs.All.First(npc => npc.Offers(NpcFunction.Shop));
                _world.Content.Maps.TryGet(keeper.MapKey, out var town);
                _world.Travel(player, town!, (float)keeper.X, (float)keeper.Y);
                player.TryReceive(_world.Content.Make("SachVoVong"));
                Send(player, new ShopIntentPacket { Action = ShopAction.Sell, NpcKey = keeper.Key, BagSlot = (byte)player.Bag.Items.Last().Slot, Quantity = 1 });
                break;
            case "a sealed gate":
                _world.Content.Maps.TryGet("DiaCungTang1", out var floor);
                var gate = floor!.Gates.First(gate => gate.RequiresClear.Length > 0);
                // In hard mode all 22 who live there are called that, and only 6 of them hold the gate.
                _world.Content.Dungeons.TryGetByMap(floor.Key, out var dungeon);
                // The player starts 2 units to the left of the gate, in a copy of the floor, and
                // is given a step budget of 10, so that the step of 2 units isn't refused for its
                // length.
                _world.Travel(player, _world.CopyFor(floor, player, dungeon), (float)gate.X - 2, (float)gate.Y);
                player.StepBudget = 10;
                Send(player, new MoveInputPacket { X = (float)gate.X, Y = (float)gate.Y });
                break;
            case "a stone to a land too dangerous":
                UseStone(player, "VanDinh");
                break;
            case "a stone to the other people's land":
                UseStone(player, "RungTroTan");
                break;
            default:
                Send(other, new PartyIntentPacket { Action = PartyAction.Invite, Target = player.Name });
                // The inviter leaves between invitation and acceptance; the acceptance still names
                // him.
                _world.Leave(other);
                Send(player, new PartyIntentPacket { Action = PartyAction.Accept, Target = other.Name });
                break;
        }

        Assert.Equal(told, Told<ChatBroadcastPacket>().Text);
    }

    /// <summary>
    /// The intent names its goal by position: the index of the realm on the world map and the index
    /// of the node within that realm. Both are looked up from the map's key.
    /// </summary>
    void UseStone(Player player, string mapKey)
    {
        var map = _world.Content.WorldMap;
        var realm = map.RealmOf(mapKey);
        var node = map.Realms[realm].Nodes.ToList().FindIndex(node => node.MapKey == mapKey);
        Send(player, new WorldTravelIntentPacket { Realm = (byte)realm, Node = (ushort)node });
    }

    /// <summary>
    /// Calls Travel directly instead of sending an intent, and sets the player down at the map's
    /// entry point.
    /// </summary>
    void GoTo(Player player, string mapKey)
    {
        _world.Content.Maps.TryGet(mapKey, out var map);
        _world.Travel(player, map!, map!.EntryPoint.X, map.EntryPoint.Y);
    }
}
