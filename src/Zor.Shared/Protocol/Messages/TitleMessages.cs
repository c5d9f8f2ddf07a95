/*
 * Carries the choice of a title and its bonuses from the client, and the owned titles and the
 * title shown on an entity from the server. The state packet keeps its titles in parallel arrays
 * but sends them title by title, so the arrays must agree in length before its loop runs.
 */
namespace Zor.Shared;

public enum TitleAction : byte { Select = 1, Unselect, SetPicks }

public enum TitleRejection : byte { None, NotOwned, BadPicks }

public record struct TitleIntentPacket() : IClientPacket
{
    public static ClientOpcode Opcode => ClientOpcode.TitleIntent;

    public TitleAction Action;
    public ushort Title;

    /// <summary>The bonuses chosen of the title.</summary>
    public byte[] Picks = [];

    public void Map(PacketCursor io) => io
        .Field(ref Action)
        .Field(ref Title)
        .Slots(ref Picks, TitleRules.PickCount);
}

/// <summary>The titles owned, in parallel arrays; <see cref="Picks"/> has three for each title.</summary>
public record struct TitleStatePacket() : IServerPacket
{
    public static ServerOpcode Opcode => ServerOpcode.TitleState;

    /// <summary>The title shown.</summary>
    public ushort Active;
    public TitleRejection Rejection;
    public ushort[] Titles = [];
    public uint[] SecondsLeft = [];
    public byte[] Picks = [];

    public void Map(PacketCursor io)
    {
        io.Field(ref Active).Field(ref Rejection);
        var count = io.Count(ref Titles, TitleRules.MaxTitles);
        // Only Titles determines the count. The other two arrays are fitted to it, or the indexing
        // below could run past their ends.
        PacketCursor.Fit(ref SecondsLeft, count);
        PacketCursor.Fit(ref Picks, TitleRules.PickCount * count);
        for (var i = 0; i < count; i++)
        {
            io.Field(ref Titles[i]).Field(ref SecondsLeft[i]);
            // The picks lie flat, title after title: with three picks each, the title at index 2
            // has those at 6, 7 and 8.
            for (var pick = 0; pick < TitleRules.PickCount; pick++) io.Field(ref Picks[TitleRules.PickCount * i + pick]);
        }
    }
}

public record struct EntityTitlePacket : IServerPacket
{
    public static ServerOpcode Opcode => ServerOpcode.EntityTitle;

    public int EntityId;
    public ushort Title;

    public void Map(PacketCursor io) => io.Field(ref EntityId).Field(ref Title);
}
