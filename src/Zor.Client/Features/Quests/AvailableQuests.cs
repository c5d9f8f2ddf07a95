using System.Runtime.InteropServices;

namespace Zor.Client;

/// <summary>
/// The quests that the character could take now: by category, the hardest first. It takes a walk through the whole catalog to
/// find them, so they are looked up twice a second.
/// </summary>
sealed class AvailableQuests
{
    const double Interval = 0.5;

    List<QuestDefinition> _quests = [], _found = [];
    double _lookAt;

    public IReadOnlyList<QuestDefinition> Quests => _quests;

    public static string TitleOf(QuestDefinition quest) => "! " + quest.DisplayName + Loc.T("  (cấp ") + quest.NeedLevel + ")";

    /// <summary>The next refresh looks at once.</summary>
    public void Expire() => _lookAt = 0;

    /// <returns>Whether the list has changed.</returns>
    public bool Refresh(QuestLog log, int level)
    {
        if (Clock.Unscaled < _lookAt) return false;
        _lookAt = Clock.Unscaled + Interval;
        _found.Clear();
        if (QuestCatalog.IsLoaded)
        {
            var all = QuestCatalog.Current.All;
            for (var i = 0; i < all.Count; i++)
                if (log.StatusOf(all[i], level) == QuestStatus.Available) _found.Add(all[i]);
        }

        _found.Sort(Compare);
        ReadOnlySpan<QuestDefinition> before = CollectionsMarshal.AsSpan(_quests), now = CollectionsMarshal.AsSpan(_found);
        if (before.SequenceEqual(now, null)) return false;
        (_quests, _found) = (_found, _quests);
        return true;
    }

    static int Compare(QuestDefinition a, QuestDefinition b) =>
        (QuestPanel.Order(a), -a.NeedLevel, a.Id).CompareTo((QuestPanel.Order(b), -b.NeedLevel, b.Id));
}
