using Microsoft.Data.Sqlite;

namespace Engine.Storage;

/// <summary>
/// Texts by path ("users/7/save/current") in one file that several running games may share. Each call is a
/// transaction of its own: what it wrote is on disk when it returns, and no other game comes in between. Worker threads
/// may use it too.
/// </summary>
public sealed class DocumentStore : IDisposable
{
    private const string Schema = """
        CREATE TABLE IF NOT EXISTS documents (path TEXT PRIMARY KEY, collection TEXT NOT NULL, body TEXT NOT NULL);
        CREATE INDEX IF NOT EXISTS documents_of_collection ON documents (collection);
        """;

    private readonly Lock gate = new();
    private readonly SqliteConnection connection;
    private long seenVersion = -1;

    /// <param name="file">Made when it is missing.</param>
    /// <param name="report">Is told in plain words when the file was damaged and set aside.</param>
    public DocumentStore(string file, Action<string> report)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
        try
        {
            connection = SqliteFile.Open(file, Schema);
        }
        catch (SqliteException error) when (SqliteFile.IsDamage(error))
        {
            report($"The document file was damaged and is now {SqliteFile.SetAside(file)}: {error.Message}");
            connection = SqliteFile.Open(file, Schema);
        }
    }

    public string? Read(string path)
    {
        lock (gate)
        {
            using var command = Command("SELECT body FROM documents WHERE path = $path", ("$path", path));
            return command.ExecuteScalar() as string;
        }
    }

    /// <summary>The documents directly inside a collection, in the order of their paths.</summary>
    public IReadOnlyList<(string Path, string Body)> List(string collection)
    {
        lock (gate)
        {
            using var command = Command("SELECT path, body FROM documents WHERE collection = $collection ORDER BY path", ("$collection", collection));
            using var rows = command.ExecuteReader();
            var found = new List<(string, string)>();
            while (rows.Read())
                found.Add((rows.GetString(0), rows.GetString(1)));
            return found;
        }
    }

    /// <summary>
    /// Runs <paramref name="change"/> while no other game can write; its <see cref="Write"/> and <see cref="Delete"/>
    /// calls are kept all together, or not at all when it throws. Throws <see cref="StoreBusyException"/> when another
    /// game holds the file for longer than a second.
    /// </summary>
    public T Change<T>(Func<T> change)
    {
        lock (gate)
        {
            try
            {
                using var transaction = connection.BeginTransaction(deferred: false);
                var result = change();
                transaction.Commit();
                return result;
            }
            catch (SqliteException error)
            {
                throw new StoreBusyException(error);
            }
        }
    }

    public void Write(string path, string body)
    {
        var collection = path[..Math.Max(0, path.LastIndexOf('/'))];
        lock (gate)
        {
            using var command = Command(
                "INSERT INTO documents VALUES ($path, $collection, $body) ON CONFLICT (path) DO UPDATE SET body = excluded.body",
                ("$path", path), ("$collection", collection), ("$body", body));
            command.ExecuteNonQuery();
        }
    }

    public void Delete(string path)
    {
        lock (gate)
        {
            using var command = Command("DELETE FROM documents WHERE path = $path", ("$path", path));
            command.ExecuteNonQuery();
        }
    }

    /// <summary>
    /// Whether another game has written since the last call. Cheap enough for every frame: while a worker thread writes, the
    /// answer comes with a later call.
    /// </summary>
    public bool HasForeignChange()
    {
        if (!gate.TryEnter())
            return false;
        try
        {
            using var command = Command("PRAGMA data_version");
            var version = (long)command.ExecuteScalar()!;
            var changed = version != seenVersion;
            seenVersion = version;
            return changed;
        }
        finally
        {
            gate.Exit();
        }
    }

    public void Dispose()
    {
        lock (gate)
            connection.Dispose();
    }

    private SqliteCommand Command(string sql, params ReadOnlySpan<(string Name, string Value)> parameters)
    {
        var command = connection.CreateCommand();
        command.CommandText = sql;
        foreach (var (name, value) in parameters)
            command.Parameters.AddWithValue(name, value);
        return command;
    }
}
