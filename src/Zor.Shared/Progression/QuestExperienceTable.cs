/*
 * Carries quest experience numbers from a rules object through JSON text back into a rules object.
 * ToJson asks any QuestExperienceRules for its values at level 1 up to a cap and writes one row
 * per level. Parse reads such text through the private constructor, which checks ranges and the
 * order of the rows, and Load also puts the result in Current. After that every lookup by level
 * goes through At. The field names written by ToJson and those read by the constructor and
 * ReadLevel have to change together.
 */
using System.Globalization;
using System.Text;

namespace Zor.Shared;

/// <summary>
/// The numbers as the servers write them to a file, so that a client, which lacks their formula, shows what they pay.
/// Levels outside the table count as its first or last.
/// </summary>
public sealed class QuestExperienceTable : QuestExperienceRules
{
    public const string FileName = "questrewards.json";

    const string Comment = "SINH TU DONG boi Auth tu stats.json - chi de client in dung so kinh nghiem nhiem vu tra. Khong sua tay.";

    readonly List<Level> _levels = [];
    readonly bool _byLevelShare;
    readonly int _shareFromLevel;
    readonly double _dailyPercent;
    readonly double _lowLevelScale;
    readonly bool _dailyByLevel;

    QuestExperienceTable(JsonValue root)
    {
        var row = new Row(FileName, root, "levels", "");
        var levels = row.Array("levels");
        var share = row.Required("byLevelShare");
        if (share.Kind != JsonKind.Bool) throw row.Fault("\"byLevelShare\" phải là true / false", share);
        _byLevelShare = share.AsBool;
        _shareFromLevel = row.Int("shareFromLevel", 0, 100000);
        _dailyPercent = row.Number("dailyPercent", 0, 100);
        _lowLevelScale = row.Number("lowLevelScale", 0, 1000000);
        foreach (var element in levels) _levels.Add(ReadLevel(element, _levels.Count + 1));
        // One row without its own daily percentage turns them off for the whole table, and
        // DailyPercent then gives the file-wide number at every level. This check is what lets
        // DailyPercent take Daily!.Value.
        _dailyByLevel = _levels.TrueForAll(level => level.Daily is not null);
    }

    /// <summary>None before the file is loaded.</summary>
    public static QuestExperienceTable? Current { get; private set; }

    public static bool IsLoaded => Current is not null;
    /// <summary>
    /// Current changes only after Parse has succeeded, so a faulty file leaves the table loaded
    /// before in place.
    /// </summary>
    public static QuestExperienceTable Load(string json) => Current = Parse(json);
    public static QuestExperienceTable Parse(string json) => new(ConfigReader.ParseObject(FileName, json));

    /// <summary>The servers write one row for each level that a character can reach.</summary>
    public int LevelCap => _levels.Count;

    public override bool ByLevelShare => _byLevelShare;
    public override int ShareFromLevel => _shareFromLevel;
    public override double DailyPercent(int level) => _dailyByLevel ? At(level).Daily!.Value : _dailyPercent;
    public override double LowLevelScale => _lowLevelScale;
    public override long Required(int level) => At(level).Required;
    public override double Multiplier(int level) => At(level).Multiplier;
    public override double SharePercent(int level) => At(level).Share;

    /// <summary>
    /// With 80 rows, level 95 reads index 79 and level 0 reads index 0. At least one row is needed,
    /// since Math.Clamp throws when its upper bound is below 1.
    /// </summary>
    Level At(int level) => _levels[Math.Clamp(level, 1, _levels.Count) - 1];

    static Level ReadLevel(JsonValue element, int expected)
    {
        ConfigReader.RequireObjectElement(FileName, element, "levels");
        var row = new Row(FileName, element, "levels", expected.ToString(CultureInfo.InvariantCulture));
        // The third element must say level 3: a gap, a duplicate or a wrong order is a fault. At
        // depends on this, because it finds a level by position alone.
        if (row.Int("level", 1, 100000) != expected) throw row.Fault("\"levels\" phải đi liền từ cấp 1");
        return new(
            row.Long("required", 0, long.MaxValue), row.Number("multiplier", 0, 1000000),
            row.Number("sharePercent", 0, 100), row.Has("dailyPercent") ? row.Number("dailyPercent", 0, 100) : null);
    }

    /// <summary>The text of the file for any rules, with line feeds only.</summary>
    public static string ToJson(QuestExperienceRules rules, int maxLevel)
    {
        ArgumentNullException.ThrowIfNull(rules);
        var last = Math.Max(1, maxLevel);
        var text = new StringBuilder("{\n");
        Line($"  \"_comment\": \"{Comment}\",");
        Line($"  \"byLevelShare\": {(rules.ByLevelShare ? "true" : "false")},");
        // Written as 0 when sharing is off, since QuestExperience does not look at the level then.
        Line($"  \"shareFromLevel\": {(rules.ByLevelShare ? rules.ShareFromLevel : 0)},");
        Line($"  \"dailyPercent\": {rules.DailyPercent(last)},");
        Line($"  \"lowLevelScale\": {rules.LowLevelScale},");
        Line($"  \"levels\": [");
        for (var level = 1; level <= last; level++)
        {
            text.Append(CultureInfo.InvariantCulture, $"    {{ \"level\": {level}, \"required\": {rules.Required(level)}");
            text.Append(CultureInfo.InvariantCulture, $", \"multiplier\": {rules.Multiplier(level)}");
            text.Append(CultureInfo.InvariantCulture, $", \"sharePercent\": {rules.SharePercent(level)}");
            Line($", \"dailyPercent\": {rules.DailyPercent(level)} }}{(level < last ? "," : "")}");
        }

        return text.Append("  ]\n}\n").ToString();

        // Taking a FormattableString delays the formatting until the invariant culture is applied.
        // Under a culture with a decimal comma, 0.5 would otherwise come out as 0,5 and break the
        // JSON.
        void Line(FormattableString line) => text.Append(line.ToString(CultureInfo.InvariantCulture)).Append('\n');
    }

    readonly record struct Level(long Required, double Multiplier, double Share, double? Daily);
}
