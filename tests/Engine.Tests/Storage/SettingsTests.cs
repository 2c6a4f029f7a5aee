/*
 * Checks that Settings keeps values across restarts, writes them at the right moment, and copes
 * with locked, unreadable, cut off or foreign database files. Most tests open settings through
 * Open, change something, and then look at the result by opening them again or by reading the
 * table directly with KeysOnDisk. Tick stands for one frame, and writes that were not asked for
 * happen there or on Dispose. Since one profile admits only one writer, the first Settings must be
 * disposed before a second is opened. Raw gives access to the database behind the back of
 * Settings.
 */
using System.Runtime.InteropServices;
using System.Runtime.Versioning;
using Engine.Storage;

namespace Engine.Tests.Storage;

public sealed class SettingsTests
{
    private readonly List<string> reports = [];
    private string folder = "";

    [SetUp]
    public void MakeFolder()
    {
        // The semicolon, percent sign, space and # have a meaning in connection strings or URIs,
        // so each test also proves that the path is quoted properly.
        folder = Directory.CreateTempSubdirectory("kova;%20settings #").FullName;
    }

    [TearDown]
    public void RemoveFolder() => Directory.Delete(folder, recursive: true);

    private Settings Open() => new(folder, reports.Add);

    [Test]
    public void Values_of_every_kind_come_back_after_a_restart()
    {
        // Each é takes two bytes in UTF-8, so this value fills 1.2 million bytes.
        var save = new string('é', 600_000);
        using (var settings = Open())
        {
            settings.SetInt("hero:equip:1001", int.MinValue);
            settings.SetFloat("launch/../table", 0.1f);
            settings.SetText("", "empty key");
            settings.SetText("S1.\"'%\n", save);
            settings.SetInt("gone", 1);
            Assert.That(settings.Save());
            // Deleted after the save, so only Dispose can carry the removal to the disk.
            settings.Delete("gone");
        }
        using var again = Open();
        Assert.Multiple(() =>
        {
            Assert.That(again.GetInt("hero:equip:1001"), Is.EqualTo(int.MinValue));
            Assert.That(again.GetFloat("launch/../table"), Is.EqualTo(0.1f));
            Assert.That(again.GetText(""), Is.EqualTo("empty key"));
            Assert.That(again.GetText("S1.\"'%\n"), Is.EqualTo(save));
            Assert.That(again.Has("gone"), Is.False);
            Assert.That(again.GetInt("", 7), Is.EqualTo(7), "a text is no number");
            Assert.That(again.GetText("GONE", "default"), Is.EqualTo("default"));
        });
        again.DeleteAll();
        // Closed by hand, because the profile must be free before it is opened again. The using
        // declaration disposes it a second time, which has to do no harm.
        again.Dispose();
        using var empty = Open();
        Assert.That(empty.Has(""), Is.False);
    }

    [Test]
    public void A_saved_value_is_on_disk_at_once_and_an_unsaved_one_a_second_later()
    {
        using var settings = Open();
        settings.SetInt("saved", 1);
        settings.Save();
        settings.SetInt("left", 1);
        Assert.That(KeysOnDisk(), Is.EquivalentTo(new[] { "saved" }));
        // Sixty frames make one second at 60 frames per second. Until then the value without a
        // save is only in memory.
        for (var frame = 0; frame < 60; frame++)
            settings.Tick();
        Assert.That(KeysOnDisk(), Is.EquivalentTo(new[] { "saved", "left" }));
    }

    [Test]
    public void Writes_in_the_background_never_bring_an_older_value_back()
    {
        using var settings = new Settings(folder, reports.Add, new Background(useThreads: true));
        for (var number = 0; number < 50; number++)
        {
            // Large texts make the writes slow enough to overlap with later ones, and both keys
            // carry the same number, so a mixture of two rounds would show.
            settings.SetText("save", $"{number}{new string('x', 200_000)}");
            settings.SetInt("number", number);
            settings.SaveInBackground();
            settings.Tick();
        }
        Assert.That(settings.Save());
        settings.Dispose();
        using var again = Open();
        // The last round writes 49 and a text that begins with "49x"; the x proves that the number
        // ends there.
        Assert.That((again.GetInt("number"), again.GetText("save")[..3]), Is.EqualTo((49, "49x")));
    }

    [Test]
    public void A_write_does_not_wait_behind_other_work()
    {
        var background = new Background(useThreads: true);
        using var settings = new Settings(folder, reports.Add, background);
        using var end = new ManualResetEventSlim();
        // Eight blocked jobs for each processor, 32 on a machine with four, keep the background
        // busy until end is set.
        var others = Enumerable.Range(0, 8 * Environment.ProcessorCount).Select(_ => background.Run(end.Wait)).ToArray();
        settings.SetInt("paid", 1);
        settings.SaveInBackground();
        // The method itself is handed over, not its result, so the table is read again every 20
        // milliseconds for up to five seconds.
        Assert.That(KeysOnDisk, Does.Contain("paid").After(5000, 20));
        end.Set();
        // The jobs must have left Wait before the event is disposed at the end of the test.
        Task.WaitAll(others);
    }

    [Test]
    public void A_refused_write_is_reported_and_tried_again_until_the_disk_takes_it()
    {
        using var settings = Open();
        using (var blocker = Raw())
        {
            blocker.Open();
            // A transaction that is not deferred takes the write lock at once, so the settings can
            // read but not write.
            using var hold = blocker.BeginTransaction(deferred: false);
            settings.SetInt("key", 1);
            Assert.That(settings.Save(), Is.False);
            // The first frame after the refusal stays silent; the report comes with the second.
            settings.Tick();
            Assert.That(reports, Is.Empty);
            settings.Tick();
            Assert.That((reports.Count, settings.Trouble), Is.EqualTo((1, StorageTrouble.Denied)));
        }
        // The lock is gone now, and the frames alone must bring the value to the disk, without
        // another Save.
        for (var frame = 0; frame < 60; frame++)
            settings.Tick();
        Assert.That(KeysOnDisk(), Is.EquivalentTo(new[] { "key" }));
        Assert.That(settings.Trouble, Is.EqualTo(StorageTrouble.None));
    }

    [Test]
    [Platform("Linux")]
    [SupportedOSPlatform("linux")]
    public void What_could_only_be_read_at_the_start_is_written_as_soon_as_that_is_allowed()
    {
        using (var before = Open())
            before.SetInt("old", 1);
        using var settings = OpenWithoutRights();
        // The old value could be read despite the missing rights, so the save is not out of reach.
        Assert.That((settings.GetInt("old"), settings.IsOutOfReach), Is.EqualTo((1, false)));
        settings.SetInt("new", 2);
        // OpenWithoutRights has given the rights back by now, and the settings that were opened
        // without them must notice.
        Assert.That(settings.Save());
        Assert.That(KeysOnDisk(), Is.EquivalentTo(new[] { "old", "new" }));
    }

    [Test]
    [Platform("Linux")]
    [SupportedOSPlatform("linux")]
    public void A_file_that_the_disk_had_no_room_to_fill_is_no_save_out_of_reach()
    {
        // SQLite takes a file of zero bytes for an empty database, so there is no save that the
        // player could miss.
        File.WriteAllText(Path.Combine(folder, "settings.db"), "");
        using var settings = OpenWithoutRights();
        Assert.That((settings.Trouble, settings.IsOutOfReach), Is.EqualTo((StorageTrouble.Denied, false)));
    }

    [TestCase(1, Description = "the last byte")]
    [TestCase(4096, Description = "the last page")]
    [TestCase(60_000)]
    public void A_file_that_was_cut_off_keeps_nobody_out(int missing)
    {
        using (var settings = Open())
        {
            settings.SetInt("small", 7);
            settings.Save();
            // Left unsaved on purpose: Dispose writes it, and its length gives the file enough
            // pages for the largest cut.
            settings.SetText("save", new string('x', 100_000));
        }
        using (var damage = Raw())
        {
            damage.Open();
            using var row = damage.CreateCommand();
            // SQLite allows NULL in a text primary key. These rows make sure that rescuing the
            // rest does not stumble over missing keys or values.
            row.CommandText = "INSERT INTO settings VALUES (NULL, 1), ('empty', NULL)";
            row.ExecuteNonQuery();
        }
        using (var file = File.OpenWrite(Path.Combine(folder, "settings.db")))
            file.SetLength(file.Length - missing);
        using var again = Open();
        Assert.That((again.GetInt("small"), again.DamagedFile is null), Is.EqualTo((7, false)));
    }

    [TestCase("CREATE TABLE settings (name TEXT)", 0, Description = "of another version")]
    [TestCase("CREATE TABLE settings (key TEXT PRIMARY KEY, value); INSERT INTO settings VALUES ('a', 1), (NULL, 2), ('b', NULL), ('c', x'00')", 1)]
    public void What_no_version_writes_is_passed_over(string content, int expected)
    {
        using (var database = Raw())
        {
            database.Open();
            using var command = database.CreateCommand();
            command.CommandText = content;
            command.ExecuteNonQuery();
        }
        using var settings = Open();
        // A table without the expected columns yields nothing, so "a" is 0. From the second one 1
        // is read, while the blob under "c" counts as no text.
        Assert.That((settings.GetInt("a"), settings.GetText("c")), Is.EqualTo((expected, "")));
    }

    [TestCase(0, Description = "the header")]
    [TestCase(1, Description = "a page within")]
    public void A_damaged_file_is_set_aside_and_the_game_goes_on(int page)
    {
        using (var settings = Open())
            settings.SetText("long", new string('x', 100_000));
        var file = Path.Combine(folder, "settings.db");
        using (var stream = File.OpenWrite(file))
        {
            // Page 0 begins with the header of the database; page 1 covers bytes 4096 to 8191.
            stream.Position = page * 4096;
            stream.Write(Enumerable.Repeat((byte)0xA5, 4096).ToArray());
        }
        using (var settings = Open())
        {
            Assert.That(settings.DamagedFile, Does.Exist);
            Assert.That(reports[0], Does.Contain("damaged"));
            // The settings must stay usable in the same session, and the next opening must find a
            // sound file with this value.
            settings.SetInt("new", 1);
        }
        using var again = Open();
        Assert.That(again.GetInt("new"), Is.EqualTo(1));
        Assert.That(again.DamagedFile, Is.Null);
    }

    [Test]
    public void Two_games_cannot_write_into_one_profile_but_the_second_knows_the_players_language()
    {
        using (var first = Open())
        {
            first.SetInt("language", 3);
            first.Save();
            Assert.That(Open, Throws.TypeOf<ProfileInUseException>());
            // Without a second argument the settings open beside the running game: they can read,
            // but the 4 set below never reaches the disk.
            using var guest = new Settings(folder);
            Assert.That(guest.GetInt("language"), Is.EqualTo(3));
            guest.SetInt("language", 4);
        }
        using var free = Open();
        Assert.That(free.GetInt("language"), Is.EqualTo(3));
    }

    // Opens the settings as a user without any rights to their file. The tests may run as an administrator, whom missing rights would not stop.
    [SupportedOSPlatform("linux")]
    private Settings OpenWithoutRights()
    {
        var file = Path.Combine(folder, "settings.db");
        // The folder stays open to everyone and only the file is limited to reading, so the
        // refusal comes from the file alone.
        File.SetUnixFileMode(folder, (UnixFileMode)0b111_111_111);
        File.SetUnixFileMode(file, (UnixFileMode)0b100_100_100);
        var user = ActAs(65534);
        try
        {
            return Open();
        }
        finally
        {
            // The identity goes back first, since only the owner or an administrator may change
            // the mode of the file. The finally block does both even if opening throws.
            _ = ActAs(user);
            File.SetUnixFileMode(file, (UnixFileMode)0b110_100_100);
        }
    }

    /// <summary>
    /// On Linux this changes the identity for file access only, and only for the calling thread. It
    /// returns the previous one, which is how OpenWithoutRights can restore it.
    /// </summary>
    [DllImport("libc", EntryPoint = "setfsuid")]
    private static extern uint ActAs(uint user);

    /// <summary>
    /// Reads through a connection of its own, so it sees what has been committed to the file and
    /// nothing that Settings still holds in memory.
    /// </summary>
    private string[] KeysOnDisk()
    {
        using var connection = Raw();
        connection.Open();
        using var command = connection.CreateCommand();
        command.CommandText = "SELECT key FROM settings";
        using var rows = command.ExecuteReader();
        var keys = new List<string>();
        while (rows.Read())
            keys.Add(rows.GetString(0));
        return [.. keys];
    }

    /// <summary>
    /// The quotation marks keep the semicolon in the folder name from ending the Data Source value.
    /// </summary>
    private Microsoft.Data.Sqlite.SqliteConnection Raw() => new($"Data Source=\"{Path.Combine(folder, "settings.db")}\";Pooling=False");
}
