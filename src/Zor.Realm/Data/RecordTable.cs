namespace Zor.Realm;

interface IRecord
{
    long Id { get; }
}

/// <summary>
/// The records of one table, all in memory. Whoever is handed one may change it without a word to anybody: every save
/// looks at it again. Only the world's thread may come here.
/// </summary>
abstract class RecordTable<T>(RealmDatabase database, string name)
    where T : class, IRecord
{
    readonly Dictionary<long, T> _records = database.Load<T>(name).ToDictionary(record => record.Id);
    readonly HashSet<T> _handedOut = [];
    readonly HashSet<long> _removed = [];

    public T? ById(long id) => _records.TryGetValue(id, out var record) ? HandOut(record) : null;

    public List<T> FindAll(Func<T, bool> match)
    {
        var found = _records.Values.Where(match).ToList();
        _handedOut.UnionWith(found);
        return found;
    }

    /// <summary>Reads something off every record and changes none.</summary>
    public IEnumerable<TValue> Read<TValue>(Func<T, TValue> read) => _records.Values.Select(read);

    /// <summary>
    /// Adds to the batch what may have changed. Nobody says when he is done with a record, so one that was handed out once is
    /// looked at for good.
    /// </summary>
    public void Save(SaveBatch batch)
    {
        foreach (var id in _removed) batch.Remove(name, id);
        foreach (var record in _handedOut) batch.Put(name, record.Id, record);
    }

    public T HandOut(T record)
    {
        _handedOut.Add(record);
        return record;
    }

    public bool Remove(T record)
    {
        _handedOut.Remove(record);
        _removed.Add(record.Id);
        return _records.Remove(record.Id);
    }

    protected T? Find(Func<T, bool> match) => _records.Values.FirstOrDefault(match) is { } record ? HandOut(record) : null;

    protected void Add(T record)
    {
        _removed.Remove(record.Id);
        _records.Add(record.Id, HandOut(record));
    }

    protected long NextId(long first) => _records.Keys.DefaultIfEmpty(first - 1).Max() + 1;
}
