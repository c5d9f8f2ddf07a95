using Zor.Shared;

namespace Zor.Realm.Tests;

/// <summary>The client fills its skill bar by itself. What the realm tells and keeps must lead to the same bar in play and after signing in again.</summary>
public sealed class SkillBarTests : WorldTests
{
    const int OfMartials = 1101, OfKiemHiep = 1111;

    /// <summary>What the client hears of after the bar is new to it and gets a free slot, though the player may have emptied that.</summary>
    [Fact]
    public void TheBarOfALentClassComesAfterItsSkills()
    {
        var player = Advanced();
        player.Data.Meridians = [10, 10];
        Send(player, new ScriptureIntentPacket { Action = ScriptureAction.Switch });
        Assert.Equal("KimCang", player.Data.Role);
        ServerOpcode[] order = [ServerOpcode.ScriptureState, ServerOpcode.SkillList, ServerOpcode.SkillBar, ServerOpcode.EntitySpawn];
        Assert.Equal(order, InOrder([.. order.Reverse()]));
    }

    /// <summary>The client drops what the new role can't use, and begins anew when nothing is left.</summary>
    [Theory]
    [InlineData("LucSi", new[] { 0, OfMartials })]
    [InlineData("PhongVu", null)]
    public void ACardTakesTheBarAlong(string role, int[]? bar)
    {
        var player = Advanced();
        player.Data.SkillBars[role] = [7];
        Send(player, new SkillBarIntentPacket { SkillIds = [OfKiemHiep, OfMartials] });
        player.TryReceive(_world.Content.Make("TheChuyenNghe"));
        Send(player, new ClassChangeIntentPacket { Role = _world.Content.Roles.Roles.ByKey(role) });
        Assert.Equal(role, player.Data.Role);
        Assert.Equal(bar, player.Data.SkillBars.GetValueOrDefault(role)?[..2]);
    }

    Player Advanced()
    {
        var player = Enter(NewCharacter());
        _world.Sheet.Reach(player, 30);
        _world.Content.Npcs.TryGet("TongSuLong", out var teacher);
        _world.Content.Maps.TryGet(teacher!.MapKey, out var town);
        _world.Travel(player, town!, (float)teacher.X, (float)teacher.Y);
        var role = _world.Content.Roles.Roles.ByKey("KiemHiep");
        Send(player, new ClassAdvanceIntentPacket { Role = role });
        // Or the client would take the bar of the next class for its own.
        Assert.Equal(role, Told<ScriptureStatePacket>().ActiveRole);
        return player;
    }
}
