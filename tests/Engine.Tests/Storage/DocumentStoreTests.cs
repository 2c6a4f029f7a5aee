/*
 * Puts DocumentStore through damaged files, places where nothing can be written, a disk that
 * refuses inserts, and two stores on one file. The second argument of each store receives its
 * reports: Assert.Fail where silence is expected, a list where reports are counted. Change runs
 * several steps as one and hands back their result, and IsInMemory tells whether a store has given
 * up its file. Run reaches into the database from outside through a connection of its own.
 */
using Engine.Storage;

namespace Engine.Tests.Storage;

public sealed class DocumentStoreTests
{
    [Test]
    public void Of_a_damaged_file_the_rest_is_kept()
    {
        using var folder = new TemporaryFolder();
        var file = Path.Combine(folder.Path, "cloud.db");
        var reports = new List<string>();
        using (var store = new DocumentStore(file, Assert.Fail))
        {
            store.Write("accounts/1", "first");
            // Ten times as long as the piece cut off below, while the short documents written
            // before and after it must both survive.
            store.Write("saves/1", new string('x', 50_000));
            store.Write("accounts/2", "second");
        }
        using (var stream = File.OpenWrite(file))
            stream.SetLength(stream.Length - 5000);
        using (var store = new DocumentStore(file, reports.Add))
        {
            Assert.That((store.Read("accounts/1"), store.Read("accounts/2"), reports.Count), Is.EqualTo(("first", "second", 1)));
            store.Write("accounts/3", "third");
        }
        // Opening with Assert.Fail shows that the damage was reported once and is not met again,
        // and that the file takes new documents.
        using (var store = new DocumentStore(file, Assert.Fail))
            Assert.That(store.Read("accounts/3"), Is.EqualTo("third"));
    }

    [Test]
    public void Where_nothing_can_be_written_documents_last_as_long_as_the_game()
    {
        var reports = new List<string>();
        // The path treats the assembly, which is a file, as a folder. That fails for an
        // administrator too, whom missing rights would not stop.
        using var store = new DocumentStore(Path.Combine(typeof(DocumentStoreTests).Assembly.Location, "cloud.db"), reports.Add);
        Assert.That(store.Change(() => { store.Write("accounts/1", "first"); return store.Read("accounts/1"); }), Is.EqualTo("first"));
        Assert.That(reports, Has.Count.EqualTo(1));
    }

    [TestCase(false, Description = "from the start: whoever signs in must get in")]
    [TestCase(true, Description = "later: it may pass")]
    public void A_disk_that_becomes_full_refuses_changes_or_leaves_them_in_memory(bool hasWritten)
    {
        using var folder = new TemporaryFolder();
        var file = Path.Combine(folder.Path, "cloud.db");
        var reports = new List<string>();
        using (var before = new DocumentStore(file, Assert.Fail))
            before.Write("accounts/1", "first");
        using (var store = new DocumentStore(file, reports.Add))
        {
            // An earlier successful change decides what a refusal does later: with one the store
            // throws, without one it moves into memory.
            if (hasWritten)
                Change();
            // The trigger makes each insert fail while reading still works, which no really full
            // disk is needed for.
            Run(file, "CREATE TRIGGER full BEFORE INSERT ON documents BEGIN SELECT RAISE(ABORT, 'disk full'); END");
            if (hasWritten)
                Assert.That(Change, Throws.TypeOf<StoreBusyException>());
            else
                Change();
            // Without an earlier write: in memory, one report. With one: still on the file, no
            // report. The old document stays readable in both cases.
            Assert.That((store.IsInMemory, reports.Count, store.Read("accounts/1")), Is.EqualTo((!hasWritten, hasWritten ? 0 : 1, "first")));
            Run(file, "DROP TRIGGER full");
            // The same change goes through once the obstacle is gone, whether the store now works
            // in memory or on its file.
            Change();
            Assert.That(store.Read("accounts/2"), Is.EqualTo("second"));

            void Change() => store.Change(() => { store.Write("accounts/2", "second"); return 0; });
        }
    }

    [Test]
    public void Two_games_share_documents_and_a_failed_change_leaves_nothing()
    {
        using var folder = new TemporaryFolder();
        var file = Path.Combine(folder.Path, "cloud.db");
        var reports = new List<string>();
        using (var first = new DocumentStore(file, Assert.Fail))
        using (var second = new DocumentStore(file, reports.Add))
        {
            // The answer is ignored: this call only sets the point from which the next one looks
            // for changes.
            second.HasForeignChange();
            Assert.That(second.HasForeignChange(), Is.False);
            first.Change(() => { first.Write("users/1/mail/a", "one"); first.Write("users/1", "profile"); return 0; });
            Assert.That(second.HasForeignChange());
            // The listing holds what lies below the path; users/1 itself, written in the same
            // change, is not in it.
            Assert.That(second.List("users/1/mail"), Is.EqualTo(new[] { ("users/1/mail/a", "one") }));

            // The exception reaches the caller, and the write made before it is undone, as the
            // other store confirms.
            Assert.That(() => first.Change<int>(() => { first.Write("users/1", "half"); throw new InvalidOperationException(); }), Throws.InvalidOperationException);
            Assert.That(second.Read("users/1"), Is.EqualTo("profile"));

            // The first store holds the file during this whole block, so each change of the second
            // one meets a locked file.
            first.Change(() =>
            {
                for (var i = 0; i < 2; i++)
                    Assert.That(() => second.Change(() => 0), Throws.TypeOf<StoreBusyException>());
                Assert.That((reports.Count, second.IsInMemory), Is.EqualTo((0, false)));
                // Two attempts were refused without a report. The third gives up the file, reports
                // once and goes on in memory, where it still knows the documents read before.
                Assert.That(second.Change(() => second.Read("users/1")), Is.EqualTo("profile"), "no game holds the file for so long");
                Assert.That((reports.Count, second.IsInMemory), Is.EqualTo((1, true)));
                return 0;
            });
        }
    }

    private static void Run(string file, string sql)
    {
        // Without pooling the connection really closes on Dispose, so no handle on the file
        // outlives this method.
        using var database = new Microsoft.Data.Sqlite.SqliteConnection($"Data Source={file};Pooling=False");
        database.Open();
        using var command = database.CreateCommand();
        command.CommandText = sql;
        command.ExecuteNonQuery();
    }
}
