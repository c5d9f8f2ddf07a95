using System.Buffers;
using System.Text.Json;

namespace Zor.Realm;

/// <summary>Records as they were at one moment, to be written in one transaction. Its buffers are used again and again.</summary>
sealed class SaveBatch
{
    readonly ArrayBufferWriter<byte> _text = new(64 * 1024);
    readonly Utf8JsonWriter _json;
    readonly List<(string Table, long Id, int Start, int End)> _records = [];

    public SaveBatch() => _json = new Utf8JsonWriter(_text);

    public void Clear()
    {
        _text.ResetWrittenCount();
        _records.Clear();
    }

    public void Put<T>(string table, long id, T record)
    {
        var start = _text.WrittenCount;
        _json.Reset();
        JsonSerializer.Serialize(_json, record, RealmDatabase.Json);
        _records.Add((table, id, start, _text.WrittenCount));
    }

    public void Remove(string table, long id) => _records.Add((table, id, 0, 0));

    /// <summary>Records that are the same as in the file cost a comparison there and no writing.</summary>
    public void WriteTo(RealmDatabase database) => database.Transact(connection =>
    {
        foreach (var table in _records.GroupBy(record => record.Table))
        {
            using var put = connection.Command(
                $"""
                INSERT INTO {table.Key} VALUES ($1, CAST($2 AS TEXT))
                ON CONFLICT (id) DO UPDATE SET data = excluded.data WHERE data <> excluded.data
                """,
                0L, Array.Empty<byte>());
            foreach (var (_, id, start, end) in table)
            {
                if (start == end)
                {
                    connection.Run($"DELETE FROM {table.Key} WHERE id = $1", id);
                    continue;
                }

                (put.Parameters[0].Value, put.Parameters[1].Value) = (id, _text.WrittenSpan[start..end].ToArray());
                put.ExecuteNonQuery();
            }
        }

        return true;
    });
}
