using System.Text.Json;
using System.Text.Json.Serialization;
using Microsoft.Data.Sqlite;

namespace Zor.Realm;

/// <summary>
/// The realm's one file. It is read whole when the realm starts and from then on only written, each time in a transaction:
/// whatever happens to the program, the file holds all of a change or nothing of it.
/// </summary>
sealed class RealmDatabase : IDisposable
{
    /// <summary>Counts up whenever older programs could no longer read the file.</summary>
    const int Version = 1;

    const string Schema = """
        CREATE TABLE accounts (id INTEGER PRIMARY KEY, username TEXT NOT NULL COLLATE NOCASE UNIQUE,
            salt BLOB NOT NULL, password_hash BLOB NOT NULL, banned INTEGER NOT NULL DEFAULT 0);
        CREATE TABLE secrets (name TEXT PRIMARY KEY, value BLOB NOT NULL);
        CREATE TABLE characters (id INTEGER PRIMARY KEY, data TEXT NOT NULL);
        CREATE TABLE guilds (id INTEGER PRIMARY KEY, data TEXT NOT NULL);
        CREATE TABLE purses (id INTEGER PRIMARY KEY, data TEXT NOT NULL);
        """;

    /// <summary>One odd number must not keep a whole save from being written.</summary>
    public static readonly JsonSerializerOptions Json = new()
    {
        IncludeFields = true,
        NumberHandling = JsonNumberHandling.AllowNamedFloatingPointLiterals,
    };

    readonly Lock _lock = new();
    readonly SqliteConnection _connection;

    public RealmDatabase(string folder)
    {
        Path = System.IO.Path.Combine(folder, "realm.db");
        CreateForOwnerOnly(Path);
        _connection = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = Path, Pooling = false, DefaultTimeout = 1 }.ToString());
        try
        {
            Open();
        }
        catch (SqliteException e)
        {
            _connection.Dispose();
            throw Unreadable(e.Message, e);
        }
        catch
        {
            _connection.Dispose();
            throw;
        }
    }

    public string Path { get; }

    /// <summary>Runs the statements as one transaction: all of them, or none if one fails. Waits for the disk.</summary>
    public T Transact<T>(Func<SqliteConnection, T> act)
    {
        lock (_lock)
        {
            using var transaction = _connection.BeginTransaction();
            var result = act(_connection);
            transaction.Commit();
            return result;
        }
    }

    /// <summary>All records of a table.</summary>
    public List<T> Load<T>(string table)
        where T : class => Transact(connection =>
    {
        using var command = connection.Command($"SELECT id, data FROM {table} ORDER BY id");
        using var rows = command.ExecuteReader();
        var records = new List<T>();
        while (rows.Read())
        {
            try
            {
                records.Add(JsonSerializer.Deserialize<T>(rows.GetString(1), Json)!);
            }
            catch (JsonException e)
            {
                throw Unreadable($"{table} {rows.GetInt64(0)}: {e.Message}", e);
            }
        }

        return records;
    });

    public void Dispose()
    {
        lock (_lock)
            _connection.Dispose();
    }

    void Open()
    {
        _connection.Open();

        // One realm alone may have the file open, and a transaction is on the disk once it is committed.
        _connection.Run("PRAGMA locking_mode = EXCLUSIVE");
        _connection.Run("PRAGMA journal_mode = WAL");
        _connection.Run("PRAGMA synchronous = FULL");
        if (_connection.Ask<string>("PRAGMA quick_check(1)") is not "ok" and var damage) throw Unreadable($"{damage}");
        switch (_connection.Ask<long>("PRAGMA user_version"))
        {
            case 0:
                Transact(connection => connection.Run(Schema) + connection.Run($"PRAGMA user_version = {Version}"));
                break;
            case not Version:
                throw Unreadable("made by a newer version of the game");
        }
    }

    InvalidDataException Unreadable(string reason, Exception? cause = null) => new($"{Path}: {reason}", cause);

    /// <summary>The file holds what logins are checked against.</summary>
    static void CreateForOwnerOnly(string path)
    {
        if (File.Exists(path)) return;
        var options = new FileStreamOptions { Mode = FileMode.CreateNew, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows()) options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        new FileStream(path, options).Dispose();
    }
}
