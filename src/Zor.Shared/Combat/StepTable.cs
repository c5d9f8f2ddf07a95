namespace Zor.Shared;

/// <summary>Values that hold from a level (or a party size) on, until the next step.</summary>
public sealed class StepTable
{
    public static readonly StepTable Empty = new([]);

    readonly List<(int From, double Value)> _steps;

    StepTable(List<(int From, double Value)> steps) => _steps = steps;

    public bool IsEmpty => _steps.Count == 0;

    public int FirstFrom => IsEmpty ? int.MaxValue : _steps[0].From;

    /// <summary>The value of the last step at or below the key.</summary>
    public double Of(int key, double below)
    {
        var value = below;
        foreach (var step in _steps)
            if (step.From <= key) value = step.Value;
        return value;
    }

    /// <summary>The names and ranges of one table in its file.</summary>
    /// <param name="Table">The table that error texts about the numbers name.</param>
    internal sealed record Form(
        string Name, string From, int MinFrom, string Value, double Min, double Max, string Table, string Owner);

    internal static StepTable Read(string file, JsonValue steps, Form form)
    {
        var read = new List<(int From, double Value)>(steps.Count);
        foreach (var element in steps.Items)
        {
            ConfigReader.RequireObjectElement(file, element, form.Name);
            var row = new Row(file, element, form.Table, form.Owner);
            var from = row.Int(form.From, form.MinFrom, 1000);
            var value = row.Number(form.Value, form.Min, form.Max);
            if (read.Count > 0 && from <= read[^1].From) throw row.Fault($"{form.Name} phải tăng dần theo {form.From}");
            read.Add((from, value));
        }

        return new(read);
    }
}
