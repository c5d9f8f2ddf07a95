namespace Zor.Client;

public sealed partial class ZorClient
{
    static readonly (NpcFunction Function, string Label)[] NpcServices =
    [
        (NpcFunction.ClassAdvance, Loc.N("Chuyển nghề")),
        (NpcFunction.Shop, Loc.N("Cửa hàng")),
        (NpcFunction.Blacksmith, Loc.N("Thợ rèn")),
        (NpcFunction.Quiz, Loc.N("Đố vui")),
    ];

    /// <summary>What the NPC offers to the own character now.</summary>
    List<NpcDialogRow> BuildNpcRows(NpcDefinition npc)
    {
        var rows = new List<NpcDialogRow>();
        if (Me == null) return rows;
        foreach (var (function, label) in NpcServices)
            if (npc.Offers(function)) rows.Add(new NpcDialogRow(function, Loc.T(label)));
        return rows;
    }

    /// <summary>The NPC is on this map and within so many tiles.</summary>
    bool WithinNpcRange(NpcDefinition npc, double range) =>
        npc.MapKey == _mapKey && npc.DistanceSquaredTo(_intendedPosition.X, _intendedPosition.Z) <= range * range;
}
