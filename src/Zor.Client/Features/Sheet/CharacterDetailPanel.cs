/*
 * Draws a character's numbers as a heading, a name, optional identity rows, the combat power and
 * three groups of cells in two columns. Draw gives the stats and the identity to a Wording, which
 * gets its table of texts from Write; DrawTable then lays that table out downwards, with Row and
 * Grid returning the y at which the next piece starts. Without stats the table has no groups, and
 * a waiting line replaces the power and the cells.
 */
using System.Globalization;

namespace Zor.Client;

/// <summary>The table of a character's numbers.</summary>
public sealed class CharacterDetailPanel
{
    public const float Width = 344, NaturalHeight = 404;

    const float Left = 12, RuleWidth = 320, RowHeight = 20, GroupGap = 6, LabelWidth = 120, ValueLeft = 136;
    /// <summary>
    /// The first column spans 12 to 160 and the second starts at 12 + 166 = 178, so the rule at 169
    /// stands in the middle of the gap.
    /// </summary>
    const float ColumnPitch = 166, ColumnWidth = 148, MiddleRule = 169;

    static GuiStyle? _label, _value, _power;

    /// <param name="Groups">None without numbers.</param>
    sealed record Table(string Name, List<(string Label, string Value)> Identity, string Power, (string Label, string Value)[][] Groups);

    readonly Wording<(CharacterStatsPacket? Stats, CharacterIdentity Who), Table> _table = new(told => Write(told.Stats, told.Who));

    /// <param name="stats">None until the server has told them.</param>
    public void Draw(Rect area, CharacterStatsPacket? stats, CharacterIdentity who)
    {
        EnsureStyles();
        Gui.BeginGroup(area);
        DrawTable(_table.For((stats, who)));
        Gui.EndGroup();
    }

    static Table Write(CharacterStatsPacket? stats, CharacterIdentity who)
    {
        var identity = new List<(string, string)>();
        if (who.FactionName.Length > 0) identity.Add((Loc.T("Tộc"), who.FactionName));
        if (who.RoleName.Length > 0) identity.Add((Loc.T("Nghề"), who.RoleName));
        // Without stats the power is written as 0, but DrawTable returns before that row when
        // there are no groups, so the 0 isn't shown.
        return new Table(who.Name + Loc.T("   cấp ") + who.Level, identity, Money.Format(stats?.CombatPower ?? 0), stats is { } known ? GroupsOf(known) : []);
    }

    static (string, string)[][] GroupsOf(CharacterStatsPacket now)
    {
        return
        [
            [
                (Loc.T("Công"), now.MinPhysicalAttack + "–" + now.MaxPhysicalAttack), Cell(Loc.T("Phép"), now.MagicAttack), Cell(Loc.T("Thủ"), now.Defense),
                Cell("HP", now.MaxHp), Cell("MP", now.MaxMp), Cell(Loc.T("Chính xác"), now.HitLevel), Cell(Loc.T("Né"), now.DuckLevel),
                Cell(Loc.T("Chí mạng"), now.CriticalLevel), Cell(Loc.T("C.mạng phép"), now.MagicCriticalLevel),
            ],
            [
                Cell(Loc.T("Sức mạnh"), now.Strength), Cell(Loc.T("Nhanh nhẹn"), now.Agility), Cell(Loc.T("Bền bỉ"), now.Stamina),
                Cell(Loc.T("Trí tuệ"), now.Intellect), Cell(Loc.T("Tinh thần"), now.Spirit), Cell(Loc.T("May mắn"), now.Lucky),
            ],
            [
                Cell(Loc.T("Kháng Thánh"), now.ResistSanctity), Cell(Loc.T("Kháng Ám"), now.ResistUmbra), Cell(Loc.T("Kháng Thuỷ"), now.ResistWater),
                Cell(Loc.T("Kháng Hoả"), now.ResistFire), Cell(Loc.T("Kháng Thổ"), now.ResistSoil),
            ],
        ];

        static (string, string) Cell(string label, int value) => (label, value.ToString(CultureInfo.InvariantCulture));
    }

    static void DrawTable(Table table)
    {
        Gui.Label(new Rect(Left, 24, RuleWidth, RowHeight), Loc.T("Chi tiết nhân vật"));
        Gui.Label(new Rect(Left, 50, RuleWidth, RowHeight), table.Name);
        float y = 70;
        foreach (var (label, value) in table.Identity) y = Row(y, label, value, Gui.Skin.Label);
        // With two identity rows y goes from 70 to 110 and then to 116; the power row ends at 136
        // and the cells start at 142.
        y += GroupGap;
        if (table.Groups.Length == 0)
        {
            Gui.Label(new Rect(Left, y, RuleWidth, RowHeight), Loc.T("Đang chờ chỉ số từ server..."));
            return;
        }

        y = Row(y, Loc.T("Lực chiến"), table.Power, _power!) + GroupGap;
        var top = y;
        for (var i = 0; i < table.Groups.Length; i++)
        {
            // The power row has already left a gap above the first group, so only later groups get
            // a rule, in the middle of their own gap.
            if (i > 0)
            {
                UiRule.Horizontal(Left, y + GroupGap / 2, RuleWidth);
                y += GroupGap;
            }

            y = Grid(y, table.Groups[i]);
        }

        // Drawn after the groups because its length is known only once the last grid has returned
        // its end.
        UiRule.Vertical(MiddleRule, top, y - top);
    }

    static float Row(float y, string label, string value, GuiStyle style)
    {
        Gui.Label(new Rect(Left, y, LabelWidth, RowHeight), label, style);
        Gui.Label(new Rect(ValueLeft, y, 196, RowHeight), value, style);
        return y + RowHeight;
    }

    /// <summary>Two columns; returns where they end.</summary>
    static float Grid(float y, (string Label, string Value)[] cells)
    {
        for (var i = 0; i < cells.Length; i++)
        {
            // Cells fill row by row: cell 3 lies in column 1 of row 1, at x = 178 and y + 20.
            // Label and value share this rectangle, the value aligned to its right edge.
            var place = new Rect(Left + ColumnPitch * (i % 2), y + RowHeight * (i / 2), ColumnWidth, RowHeight);
            Gui.Label(place, cells[i].Label, _label);
            Gui.Label(place, cells[i].Value, _value);
        }

        // An odd last cell still takes a whole row: 9 cells give 5 rows, or 100 units, and 5 cells
        // give 3 rows, or 60.
        return y + RowHeight * ((cells.Length + 1) / 2);
    }

    static void EnsureStyles()
    {
        // _power is the last style to be assigned, so when it exists the other two do as well. A
        // style added below it would need this test moved.
        if (_power != null) return;
        _label = new GuiStyle(Gui.Skin.Label) { WordWrap = false, Clip = false };
        _label.SetTextColor(UiInk.Text);
        _value = new GuiStyle(_label) { Alignment = TextAnchor.UpperRight };
        _power = new GuiStyle(Gui.Skin.Label) { FontStyle = FontStyle.Bold };
        _power.SetTextColor(UiInk.Gold);
    }
}
