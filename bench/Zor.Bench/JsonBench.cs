/*
 * Compares two JSON parsers on one large text made in memory. Text builds it before anything is
 * timed, and both medians parse the same string, so their quotient doesn't depend on the making of
 * it.
 */
using System.Text;
using System.Text.Json;
using Zor.Shared;

namespace Zor.Bench;

/// <summary>A configuration text of 5 MB through our strict parser, beside the platform's own.</summary>
static class JsonBench
{
    const int Length = 5 * 1024 * 1024;

    public static void Run()
    {
        var text = Text();
        var (own, bytes) = Measure.Median(() => JsonReader.Parse(text), runs: 20);
        // Disposing is part of the measured work: JsonDocument rents its memory from a pool and
        // gives it back there.
        var (platform, _) = Measure.Median(() => JsonDocument.Parse(text).Dispose(), runs: 20);
        // Shifting by 20 divides by 1,048,576 and rounds down.
        Console.WriteLine($"json: {own:0.0} ms for 5 MB ({bytes >> 20} MB of nodes), "
            + $"{own / platform:0.00} × JsonDocument.Parse ({platform:0.0} ms); at most 3.00 is wanted");
    }

    /// <summary>Records as the item files have them.</summary>
    static string Text()
    {
        var text = new StringBuilder("{\n  \"items\": [\n");
        // Stops after the record that passes the length, so the text is a little longer than
        // asked. The values vary with id: record 98 has a rate of 0.1 and record 107 one of 0.10.
        for (var id = 1; text.Length < Length; id++)
            text.Append($$"""
                    { "key": "item_{{id}}", "id": {{id}}, "name": "Đao Thanh Long {{id}}", "description": "Thanh đao cổ của phái Bắc, sắc như gió mùa đông.",
                      "level": {{id % 120}}, "price": {{id * 37L}}, "rate": 0.{{id % 97}}, "bound": {{(id % 2 == 0 ? "true" : "false")}}, "stats": [{{id % 9}}, {{id % 50}}, 12, 0] },

                """);
        // Each record above ends with a comma, so one without it must close the list, or a strict
        // parser would refuse the text.
        return text.Append("    { \"key\": \"last\" }\n  ]\n}\n").ToString();
    }
}
