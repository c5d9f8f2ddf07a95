using Zor.Shared;

namespace Zor.Client;

public enum FirstTopUpRowKind : byte
{
    Gold = 0,
    Gems = 1,
    Item = 2,
}

public readonly record struct FirstTopUpRow(FirstTopUpRowKind Kind, string Key, long Count);

/// <summary>What the window of the one-time first top-up gift shows.</summary>
public static class FirstTopUpState
{
    public static bool ShowButton(FirstTopUpDto? gift) => gift is { Enabled: true, Granted: false };

    public static List<FirstTopUpRow> Rows(FirstTopUpDto? gift)
    {
        var rows = new List<FirstTopUpRow>();
        if (gift == null) return rows;
        if (gift.Gold > 0) rows.Add(new FirstTopUpRow(FirstTopUpRowKind.Gold, "", gift.Gold));
        if (gift.Gems > 0) rows.Add(new FirstTopUpRow(FirstTopUpRowKind.Gems, "", gift.Gems));
        foreach (var item in gift.Items)
            if (item is { Key.Length: > 0, Count: > 0 })
                rows.Add(new FirstTopUpRow(FirstTopUpRowKind.Item, item.Key, item.Count));
        return rows;
    }

    public static string Threshold(FirstTopUpDto? gift) => gift is { MinVnd: > 0 }
        ? Loc.T("Nạp từ ") + Money.Format(gift.MinVnd) + Loc.T(" đ — nhận một lần cho nhân vật này")
        : "";
}
