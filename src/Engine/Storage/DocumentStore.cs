using Microsoft.Data.Sqlite;
using SQLitePCL;

namespace Engine.Storage;

/// <summary>
/// Stores texts by path ("users/7/save/current") in one file that several running games may share. Each call is a transaction: its changes
/// are on disk when it returns, and no other game can interfere. Can be used from any thread.
/// </summary>
public sealed class DocumentStore : IDisposable
{
    private const string Schema = """
        CREATE TABLE IF NOT EXISTS documents (path TEXT PRIMARY KEY, collection TEXT NOT NULL, body TEXT NOT NULL);
        CREATE INDEX IF NOT EXISTS documents_of_collection ON documents (collection);
        """;

    private const string Look = "SELECT path, collection, body FROM documents LIMIT 1";

    private const int MostRefusals = 3;   // other games unlock the file sooner; another program may keep it for hours, so we stop waiting

    private readonly Lock gate = new();
    private readonly string file;
    private readonly Action<string> report;
    private SqliteConnection connection;
    private sqlite3_stmt? versionQuery;   // this prepared query is kept, because it runs many times a second
    private long seenVersion = -1;
    private bool isChanging;
    private int refusals;
    private bool takesWrites;   // whether the file has ever accepted a write; if so, a refused write may succeed later

    /// <param name="file">created when it is missing; if that is impossible, the documents live only as long as this object</param>
    /// <param name="report">gets a message when the file was damaged and set aside, or cannot be written</param>
    public DocumentStore(string file, Action<string> report)
    {
        (this.file, this.report) = (file, report);
        try
        {
            connection = SqliteFile.Open(file, Schema, Look);
        }
        catch (SqliteException error)
        {
            connection = Recover(error);
        }
        Read("");   // a first query, run now because compiling its code would delay a later frame
    }

    /// <summary>Whether the file cannot be written, so that the documents live only as long as this object.</summary>
    public bool IsInMemory { get; private set; }

    public string? Read(string path) => Run(() =>
    {
        using var command = Command("SELECT body FROM documents WHERE path = $path", ("$path", path));
        return command.ExecuteScalar() as string;
    });

    /// <summary>The documents directly inside a collection, in the order of their paths.</summary>
    public IReadOnlyList<(string Path, string Body)> List(string collection) => Run(() =>
    {
        using var command = Command("SELECT path, body FROM documents WHERE collection = $collection ORDER BY path", ("$collection", collection));
        using var rows = command.ExecuteReader();
        var found = new List<(string, string)>();
        while (rows.Read())
            found.Add((rows.GetString(0), rows.GetString(1)));
        return found;
    });

    /// <summary>
    /// Runs <paramref name="change"/> while no other game can write. Its <see cref="Write"/> and <see cref="Delete"/> calls are stored all
    /// together, or not at all when it throws. Throws a <see cref="StoreBusyException"/> when another game locks the file for longer than a
    /// second, or when the disk has become full. <paramref name="change"/> may run twice.
    /// </summary>
    public T Change<T>(Func<T> change)
    {
        try
        {
            return Run(() => Commit(change));
        }
        catch (SqliteException error)
        {
            throw new StoreBusyException(error);
        }
    }

    public void Write(string path, string body)
    {
        var collection = path[..Math.Max(0, path.LastIndexOf('/'))];
        Run(() =>
        {
            using var command = Command(
                "INSERT INTO documents VALUES ($path, $collection, $body) ON CONFLICT (path) DO UPDATE SET body = excluded.body",
                ("$path", path), ("$collection", collection), ("$body", body));
            return command.ExecuteNonQuery();
        });
    }

    public void Delete(string path) => Run(() =>
    {
        using var command = Command("DELETE FROM documents WHERE path = $path", ("$path", path));
        return command.ExecuteNonQuery();
    });

    /// <summary>
    /// Whether another running game has changed the documents since the last call. Cheap enough for every frame: while another thread uses this store it
    /// returns false, and a later call reports the change.
    /// </summary>
    public bool HasForeignChange()
    {
        if (!gate.TryEnter())
            return false;
        try
        {
            if (versionQuery == null)
                raw.sqlite3_prepare_v2(connection.Handle, "PRAGMA data_version", out versionQuery);
            raw.sqlite3_step(versionQuery);
            var version = raw.sqlite3_column_int64(versionQuery, 0);
            raw.sqlite3_reset(versionQuery);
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
            Close();
    }

    private void Close()
    {
        versionQuery?.Dispose();
        versionQuery = null;
        connection.Dispose();
    }

    private T Commit<T>(Func<T> change)
    {
        using var transaction = connection.BeginTransaction(deferred: false);
        isChanging = true;
        try
        {
            var result = change();
            transaction.Commit();
            takesWrites |= raw.sqlite3_total_changes(connection.Handle) > 0;
            return result;
        }
        catch (SqliteException refusal) when (takesWrites && !SqliteFile.IsDamage(refusal))
        {
            throw new StoreBusyException(refusal);
        }
        finally
        {
            isChanging = false;
        }
    }

    // Does the work. If the file turns out to be damaged, or has refused every write so far, replaces it and does the work again with the new one.
    private T Run<T>(Func<T> work)
    {
        lock (gate)
        {
            if (isChanging)
                return work();   // no repair inside a change: a failure has to end the whole change
            try
            {
                return work();
            }
            catch (SqliteException error) when (!SqliteFile.IsBusy(error) || (!takesWrites && ++refusals == MostRefusals))
            {
                Close();
                connection = Recover(error);
                return work();
            }
        }
    }

    private SqliteConnection Recover(SqliteException error)
    {
        var (source, next) = (file, (SqliteConnection?)null);
        if (SqliteFile.IsDamage(error))
        {
            try
            {
                source = SqliteFile.SetAside(file);
                next = SqliteFile.Open(file, Schema, Look);
                report($"The document file was damaged and is now {source}: {error.Message}");
            }
            catch (Exception refusal) when (refusal is SqliteException or IOException or UnauthorizedAccessException)
            {
                // No new file can be made, so the documents are kept in memory.
            }
        }
        if (next == null)
        {
            next = SqliteFile.OpenInMemory(Schema);
            IsInMemory = true;
            report($"{file} cannot be written, so its documents end with the game: {error.Message}");
        }
        Fill(next, source);
        return next;
    }

    private static void Fill(SqliteConnection target, string source)
    {
        try
        {
            SqliteRescue.Read(source, "documents", "path", row =>
            {
                using var command = target.CreateCommand();
                command.CommandText = "INSERT OR IGNORE INTO documents VALUES ($path, $collection, $body)";
                command.Parameters.AddWithValue("$path", row.GetString(0));
                command.Parameters.AddWithValue("$collection", row.GetString(1));
                command.Parameters.AddWithValue("$body", row.GetString(2));
                command.ExecuteNonQuery();
            });
        }
        catch (SqliteException)
        {
            // Nothing can be read from the damaged file, so no documents are rescued.
        }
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
