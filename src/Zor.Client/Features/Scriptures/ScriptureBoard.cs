namespace Zor.Client;

/// <summary>What the scripture library shows: how far each meridian is open, what its next node costs, and the classes to switch to.</summary>
public sealed partial class ScriptureBoard
{
    /// <summary>All that the board depends on. Catalogs that aren't loaded are null, as is what the server hasn't told yet.</summary>
    /// <param name="Opened">How many nodes are open on each meridian.</param>
    /// <param name="SwitchWait">Seconds until another class may be taken up.</param>
    /// <param name="Bag">A new array whenever something in the bag changes.</param>
    public readonly record struct Facts(
        ScriptureCatalog? Catalog,
        IdCatalog? Ids,
        SkillCatalog? Skills,
        ushort[]? Opened,
        int Level,
        FactionId Faction,
        RoleId ActiveRole,
        RoleId HomeRole,
        int SwitchWait,
        bool InCombat,
        SlotView[]? Bag = null);

    /// <summary>How many of some goods lie in the bag, and their name; null for goods that nobody knows.</summary>
    public delegate int GoodsCounter(string? goodsKey, out string? name);

    readonly List<MeridianView> _meridians = [];
    Facts _facts;
    int _language = -1;

    public IReadOnlyList<MeridianView> Meridians => _meridians;

    /// <summary>The library is known, and so is what the character has opened in it.</summary>
    public bool Available { get; private set; }
    public int MinLevel { get; private set; }
    public bool LevelTooLow { get; private set; }

    /// <summary>The character plays the class of a meridian in place of its own.</summary>
    public bool UsingScriptureClass { get; private set; }
    public string HomeClassName { get; private set; } = "";

    /// <summary>Why the character can't return to its own class; empty when it can.</summary>
    public string GoHomeBlocked { get; private set; } = "";
    public bool CanGoHome => UsingScriptureClass && GoHomeBlocked.Length == 0;
    public int Cores { get; private set; }
    public int Books { get; private set; }
    public string CoreName { get; private set; } = Loc.T("Nội Đan");
    public string BookName { get; private set; } = Loc.T("Thiên Quỷ Thiên Thư");

    /// <summary>Called every frame; nothing is made anew while nothing has changed.</summary>
    public void Rebuild(Facts facts, GoodsCounter? countGoods)
    {
        if (_language == Loc.Revision && facts == _facts) return;
        (_facts, _language) = (facts, Loc.Revision);
        _meridians.Clear();
        Available = facts is { Catalog: not null, Opened: not null };
        Count(countGoods);
        if (facts.Catalog is not { } catalog || facts.Opened is not { } opened) return;
        (MinLevel, LevelTooLow) = (catalog.MinLevel, facts.Level < catalog.MinLevel);
        UsingScriptureClass = !facts.ActiveRole.IsNone && facts.ActiveRole != facts.HomeRole;
        HomeClassName = facts.Ids == null || facts.HomeRole.IsNone ? Loc.T("class gốc") : facts.Ids.Roles.DisplayName(facts.HomeRole);
        var wait = facts.InCombat ? Loc.T("đang giao tranh")
            : facts.SwitchWait > 0 ? Loc.T("chờ ") + facts.SwitchWait + Loc.T(" giây nữa")
            : "";
        GoHomeBlocked = UsingScriptureClass ? wait : Loc.T("đang là class gốc");
        for (var i = 0; i < catalog.Meridians.Count; i++) _meridians.Add(View(catalog, i, opened, wait, countGoods));
    }

    /// <summary>The largest progress among the other meridians.</summary>
    public static int OtherOpened(ushort[] opened, int index)
    {
        var most = 0;
        for (var i = 0; i < opened.Length; i++)
            if (i != index) most = Math.Max(most, opened[i]);
        return most;
    }

    void Count(GoodsCounter? countGoods)
    {
        string? core = null, book = null;
        Cores = countGoods?.Invoke(_facts.Catalog?.CoreGoods, out core) ?? 0;
        Books = countGoods?.Invoke(_facts.Catalog?.BookGoods, out book) ?? 0;
        (CoreName, BookName) = (core ?? CoreName, book ?? BookName);
    }

    MeridianView View(ScriptureCatalog catalog, int index, ushort[] opened, string wait, GoodsCounter? countGoods)
    {
        var meridian = catalog.Meridians[index];
        var mine = index < opened.Length ? Math.Min(opened[index], catalog.NodeCount) : 0;
        var (role, className) = ClassOf(meridian);
        var inUse = !role.IsNone && role == _facts.ActiveRole;
        var view = new MeridianView
        {
            Index = index,
            Name = meridian.Name,
            ClassName = className,
            Role = role,
            InUse = inUse,
            Opened = mine,
            NodeCount = catalog.NodeCount,
            TierCount = catalog.TierCount,
            CompletedTiers = ScriptureRules.CompletedTiers(mine),
            TotalBonus = BonusText(ScriptureRules.Bonus(catalog, meridian, mine, inUse)),
            Skills = [.. meridian.Skills.Select((id, tier) => Skill(id, tier, ScriptureRules.CompletedTiers(mine)))],
        };
        TellNext(view, catalog, OtherOpened(opened, index), countGoods);
        view.SwitchBlocked = inUse ? Loc.T("đang dùng")
            : role.IsNone ? Loc.T("tộc này chưa có class")
            : _facts.ActiveRole.IsNone ? Loc.T("chưa chọn phái")
            : view.CompletedTiers <= 0 ? Loc.T("đột phá cấp mạch 1 để mở class")
            : wait;
        return view;
    }

    (RoleId Role, string Name) ClassOf(MeridianDefinition meridian)
    {
        if (_facts.Ids is not { } ids || !ids.BaseClasses.TryByKey(meridian.BaseClass, out var baseClass)) return (RoleId.None, "");
        return ids.RolesOf(_facts.Faction, baseClass.Id).FirstOrDefault() is { } role ? (role.Role, role.DisplayName) : (RoleId.None, baseClass.DisplayName);
    }

    MeridianView.SkillRow Skill(int id, int tier, int completed)
    {
        SkillDefinition? skill = null;
        _facts.Skills?.TryGet(id, out skill);
        return new MeridianView.SkillRow(id, skill?.DisplayName ?? Loc.T("chiêu ") + id, tier + 1, tier < completed, skill?.Active ?? true);
    }

    void TellNext(MeridianView view, ScriptureCatalog catalog, int other, GoodsCounter? countGoods)
    {
        var mine = view.Opened;
        (view.NeedBookName, view.HaveBooks) = (BookName, Books);
        if (mine < view.NodeCount)
        {
            (view.NextTier, view.NextNode) = (mine / ScriptureCatalog.NodesPerTier + 1, mine % ScriptureCatalog.NodesPerTier + 1);
            view.NextBonus = NodeBonus(catalog, view.Index, mine);
            var cost = ScriptureRules.NextCost(catalog, mine, other);
            (view.NeedCores, view.NeedBooks) = (cost.Cores, cost.Books);
            if (cost.BookGoods != null && countGoods != null)
            {
                view.HaveBooks = countGoods(cost.BookGoods, out var name);
                view.NeedBookName = name ?? BookName;
            }
        }

        view.OpenBlocked = ScriptureRules.CanOpen(catalog, _facts.Level, mine, other) switch
        {
            MeridianOpenCheck.LeadExceeded => Loc.T("đã hơn mạch kia ") + catalog.MaxLead + Loc.T(" cấp — mở mạch kia trước"),
            MeridianOpenCheck.Finished => Loc.T("đã mở hết"),
            MeridianOpenCheck.LevelTooLow => Loc.T("cần cấp ") + catalog.MinLevel,
            _ when Cores < view.NeedCores => Loc.T("thiếu ") + (view.NeedCores - Cores) + " " + CoreName,
            _ when view.HaveBooks < view.NeedBooks => Loc.T("thiếu ") + (view.NeedBooks - view.HaveBooks) + " " + view.NeedBookName,
            _ => "",
        };
    }
}
