/*
 * Turns a meridian's view and the board's facts into finished strings, so that drawing has only to
 * read them. The constructor writes them in an order that matters: View comes before the node
 * texts that read it, and Tiers before the Badges made from it. Tips are the exception, written
 * when first asked for and then kept. Nothing is refreshed later, so a changed view or board needs
 * a new instance.
 */
namespace Zor.Client;

/// <summary>Everything that the window says of one meridian, put together once for each <see cref="MeridianView"/>.</summary>
sealed class MeridianText
{
    readonly string?[] _tips;
    /// <summary>
    /// Held from construction on, so that tips written later draw on the same catalog as the node
    /// texts.
    /// </summary>
    readonly ScriptureCatalog? _catalog = ScriptureCatalog.Current;

    public MeridianText(MeridianView view, ScriptureBoard board)
    {
        View = view;
        Tab = view.Name + " · " + view.ClassName + (view.InUse ? " ✓" : "");
        Header = view.Name + Loc.T(" — mở class ") + view.ClassName + Loc.T("   ·   cấp mạch ") + view.CompletedTiers + "/" + view.TierCount
            + Loc.T("   ·   huyệt ") + view.Opened + "/" + view.NodeCount;
        Bonus = view.TotalBonus.Length == 0 ? Loc.T("Chưa mở huyệt nào.") : Loc.T("Đã cộng: ") + view.TotalBonus;
        SkillsTitle = Loc.T("Chiêu ") + view.ClassName + Loc.T(" — mỗi cấp mạch mở một chiêu");
        SkillTitles = [.. view.Skills.Select(SkillTitle)];
        SkillTiers = [.. view.Skills.Select(skill => $"{skill.Tier}")];
        Tiers = [.. Enumerable.Range(1, view.TierCount).Select(tier => Loc.T("Cấp ") + tier)];
        Badges = [.. Tiers.Select(tier => tier + " / " + view.TierCount)];
        _tips = new string?[view.NodeCount];
        // The open nodes and the next one: with 12 open there are 13 entries, 0 to 12. Once all
        // are open, the minimum keeps the array from running past the last node. The chart relies
        // on this and labels no node beyond Opened.
        Nodes = new string[Math.Min(view.Opened + 1, view.NodeCount)];
        for (var node = 0; node < Nodes.Length; node++) Nodes[node] = NodeBonus(node);

        // The spaces belong to the joint between cores and books, so an empty text leaves the
        // cores standing alone in Cost and Next.
        var books = view.NeedBooks > 0 ? " + " + view.NeedBooks + " " : "";
        var cores = view.NeedCores + " " + board.CoreName;
        Cost = cores + (books.Length > 0 ? books + ShortName(view.NeedBookName) : "");
        Affordable = board.Cores >= view.NeedCores && view.HaveBooks >= view.NeedBooks;
        // NextTier is 0 only when no node is left, and then no cost is told.
        Next = view.NextTier == 0
            ? view.Name + Loc.T(" đã mở hết ") + view.NodeCount + Loc.T(" huyệt.")
            : Loc.T("Huyệt kế: Cấp ") + view.NextTier + Loc.T(" Tầng ") + view.NextNode + " — " + view.NextBonus
                + Loc.T("  ·  cần ") + cores + (books.Length > 0 ? books + view.NeedBookName : "");
        InBag = Loc.T("Trong túi: ") + board.Cores + " " + board.CoreName + " · " + view.HaveBooks + " " + view.NeedBookName;

        UseClass = Loc.T("Dùng class ") + view.ClassName;
        GoHome = Loc.T("Về ") + board.HomeClassName;
        // What bars this meridian's class is told first. What bars the way home is told only if
        // this class is free to take and the character plays a scripture class.
        var reason = !view.CanSwitch ? view.SwitchBlocked : board is { CanGoHome: false, UsingScriptureClass: true } ? board.GoHomeBlocked : "";
        SwitchHint = reason.Length == 0 ? Loc.T("Đổi class ngoài giao tranh; chiêu không quên.") : Loc.T("Đổi class: ") + reason + Loc.T(".");
    }

    public MeridianView View { get; }
    public string Tab { get; }
    public string Header { get; }
    public string Bonus { get; }
    public string SkillsTitle { get; }
    public string[] SkillTitles { get; }
    public string[] SkillTiers { get; }

    /// <summary>The tiers of the chart, and what its corner says of the one in view.</summary>
    public string[] Tiers { get; }
    public string[] Badges { get; }

    /// <summary>What each open node adds, and the next one.</summary>
    public string[] Nodes { get; }

    /// <summary>Of the next node, short enough to stand beside it.</summary>
    public string Cost { get; }
    public bool Affordable { get; }
    public string Next { get; }
    public string InBag { get; }
    public string UseClass { get; }
    public string GoHome { get; }
    public string SwitchHint { get; }

    public string Tip(int node) => _tips[node] ??= WriteTip(node);

    /// <summary>The last two words of a long name.</summary>
    public static string ShortName(string name) => name.Split(' ') is { Length: > 2 } words ? words[^2] + " " + words[^1] : name;

    static string SkillTitle(MeridianView.SkillRow skill) =>
        skill.Name + Loc.T("  ·  cấp mạch ") + skill.Tier + (skill.Active ? "" : Loc.T("  ·  bị động"))
        + (skill.Unlocked ? Loc.T("  ·  đã mở") : Loc.T("  ·  chưa mở"));

    /// <summary>
    /// Empty without a catalog or outside its ranges; the chart then draws no label, and the tip
    /// leaves the bonus out.
    /// </summary>
    string NodeBonus(int node) =>
        _catalog != null && View.Index < _catalog.Meridians.Count && node < _catalog.NodeCount ? ScriptureBoard.NodeBonus(_catalog, View.Index, node) : "";

    string WriteTip(int node)
    {
        // Both parts count from 0 and are shown from 1: with ten nodes to a tier, node 23 gives
        // tier 2 and index 3, shown as 3 and 4.
        var (tier, index) = Math.DivRem(node, ScriptureCatalog.NodesPerTier);
        var text = View.Name + Loc.T(" Cấp ") + (tier + 1) + Loc.T(" Tầng ") + (index + 1);
        if (NodeBonus(node) is { Length: > 0 } bonus) text += ", " + bonus;
        if (index == ScriptureCatalog.NodesPerTier - 1 && tier < View.Skills.Length) text += Loc.T(" · mở chiêu «") + View.Skills[tier].Name + "»";
        return node < View.Opened ? text : text + Loc.T(" (chưa mở)");
    }
}
