/*
 * Plays in sessions on a temporary folder, with changes to the stored files between or during
 * them. A SavedPlayer logs in, sets its progress to a number and is disposed; a helper then edits
 * cloud.db or the settings, and another SavedPlayer starts on the same folder. That number tells
 * which copy of the save has won. A second profile name acts as another device: it shares the
 * cloud but has no save of its own at first. CompareCopies and CheckCloudData are the points at
 * which the local save and the cloud's are weighed against each other.
 */
using Engine.Storage;
using Game.Platform.Accounts;
using Game.Platform.Saves;

namespace Game.Tests.Data;

/// <summary>Damages or deletes the save in the cloud. The player goes on with the one on his device, and the cloud gets that again.</summary>
public sealed class DamagedCloudTests
{
    /// <summary>
    /// Each case is an action that gets the folder between two sessions. The parameter type is
    /// spelled out because TestCaseData takes plain objects and the compiler needs it to choose a
    /// delegate type. A delegate has no readable name, hence the display names.
    /// </summary>
    private static readonly TestCaseData[] damages =
    [
        new TestCaseData((string folder) => File.Delete(CloudIn(folder))).SetArgDisplayNames("gone"),
        new TestCaseData((string folder) => File.WriteAllText(CloudIn(folder), "no cloud")).SetArgDisplayNames("no database"),
        new TestCaseData((string folder) => Cut(folder, path => true)).SetArgDisplayNames("all documents cut"),
        new TestCaseData((string folder) => Cut(folder, path => path.StartsWith("account", StringComparison.Ordinal))).SetArgDisplayNames("accounts cut"),
        new TestCaseData((string folder) => Cut(folder, path => path.EndsWith("save/current", StringComparison.Ordinal))).SetArgDisplayNames("save cut"),
        new TestCaseData((string folder) => Replace(folder, "no save")).SetArgDisplayNames("no save in the copy"),
        new TestCaseData((string folder) => Replace(folder, "\u001f\u008b cut off")).SetArgDisplayNames("copy cannot be unpacked"),
        new TestCaseData((string folder) => GarbleAccount(folder)).SetArgDisplayNames("account garbled on the device"),
    ];

    private TemporaryFolder folder = null!;

    [SetUp]
    public void Open() => folder = new TemporaryFolder();

    [TearDown]
    public void Close() => folder.Dispose();

    [TestCaseSource(nameof(damages))]
    public void The_player_goes_on_and_his_progress_goes_up_again(Action<string> damage)
    {
        string account;
        using (var player = new SavedPlayer(folder.Path))
        {
            player.Login();
            player.Play(1);
            account = AuthService.UserId;
        }
        // The first player is disposed by now, so the damage falls between two sessions.
        damage(folder.Path);
        using (var player = new SavedPlayer(folder.Path))
        {
            player.Login();
            Assert.That((player.DataBase.IsLoaded, player.Progress, AuthService.UserId), Is.EqualTo((true, 1, account)));
            // The account and progress 1 have survived on the device alone. Comparing comes before
            // the next play, whose upload must then succeed.
            player.CompareCopies();
            player.Play(2);
            Assert.That(player.DataBase.GetUploadsSucceeded(), Is.Positive);
        }
        // This profile has nothing on the device, so progress 2 can come only from the cloud and
        // proves that the cloud was repaired.
        using var other = new SavedPlayer(folder.Path, "second");
        other.Login();
        Assert.That(other.Progress, Is.EqualTo(2));
    }

    [Test]
    public void The_progress_of_an_account_that_is_gone_goes_on_with_the_next()
    {
        string account;
        using (var player = new SavedPlayer(folder.Path))
        {
            player.Login();
            player.Play(1);
            account = AuthService.UserId;
        }
        // Overwriting the account's document leaves nothing in it but the disabled mark. The next
        // login must get another account and carry progress 1 over to it.
        using (var store = new DocumentStore(CloudIn(folder.Path), Assert.Fail))
            store.Write($"accounts/{account}", """{ "disabled": true }""");
        using var next = new SavedPlayer(folder.Path);
        next.Login();
        Assert.That((next.Progress, AuthService.UserId == account), Is.EqualTo((1, false)));
        // The progress was handed to the new account once; a further account starts at zero.
        next.SwitchTo("a friend's");
        Assert.That(next.Progress, Is.Zero, "it belongs to one account only");
    }

    [Test]
    public void A_copy_that_is_no_save_is_kept_for_whoever_may_still_make_sense_of_it()
    {
        using (var player = new SavedPlayer(folder.Path))
        {
            player.Login();
            player.Play(1);
        }
        // The payload is no save at all, so the backup is compared as text. It must hold exactly
        // these words after the next play has been saved.
        Replace(folder.Path, "no save");
        using var next = new SavedPlayer(folder.Path);
        next.Login();
        next.CompareCopies();
        next.Play(2);
        Assert.That(next.ReadBackupText(), Is.EqualTo("no save"));
    }

    [Test]
    public void On_a_new_device_nobody_begins_anew_before_he_knows_that_the_copy_is_damaged()
    {
        using (var player = new SavedPlayer(folder.Path))
        {
            player.Login();
            player.Play(1);
        }
        Replace(folder.Path, "no save");
        // There is no local save to fall back on here. The login must neither load nor start a
        // fresh game, but report the save as damaged and leave the decision to the player.
        using var other = new SavedPlayer(folder.Path, "second");
        other.Login();
        other.Game.ExpectError("The login failed");
        Assert.That((other.DataBase.IsLoaded, other.DataBase.IsSaveDamaged), Is.EqualTo((false, true)));
    }

    [Test]
    public void A_copy_that_could_not_be_read_is_compared_as_soon_as_it_can_be()
    {
        using (var first = new SavedPlayer(folder.Path, "first"))
        {
            first.Login();
            first.CompareCopies();
            first.Play(1);
        }
        // The second device moves the cloud on to 2 while the first still holds 1, so the first
        // one's copy is out of date when it returns.
        using (var second = new SavedPlayer(folder.Path, "second"))
        {
            second.Login();
            second.CompareCopies();
            second.Play(2);
        }
        using (var first = new SavedPlayer(folder.Path, "first"))
        {
            // One refusal lets the login pass without a comparison of the copies. Until that is
            // made up for, even an explicit flush must upload nothing, although progress 3 exists
            // on the device.
            first.Login(refusals: 1);
            first.Play(3);
            first.Game.Run(first.DataBase.FlushCloudForMailAsync());
            Assert.That((first.DataBase.GetUploadsSucceeded(), first.Progress), Is.EqualTo((0, 3)), "nothing is replaced unseen");
            // The callback only notes that the question was put and decides nothing. KeepLocalSave
            // is the answer, and the upload is expected after it and one more step.
            var isAsked = false;
            first.Game.Run(first.DataBase.CheckCloudData(() => isAsked = true));
            Assert.That(isAsked);
            first.DataBase.KeepLocalSave();
            first.Game.Step(1);
            Assert.That(first.DataBase.GetUploadsSucceeded(), Is.Positive);
        }
    }

    [Test]
    public void A_new_device_that_sees_the_copy_late_starts_again_with_it()
    {
        using (var first = new SavedPlayer(folder.Path, "first"))
        {
            first.Login();
            first.CompareCopies();
            first.Play(1);
        }
        using var second = new SavedPlayer(folder.Path, "second");
        var restarts = 0;
        // The handler plays on to 5 while the save is being replaced. The final progress of 1
        // shows that this late play does not overwrite the adopted copy, and the counter that the
        // restart is announced once.
        second.DataBase.Replaced += () =>
        {
            restarts++;
            second.Play(5);   // the player plays on until the title appears
        };
        // The refused read leaves the device with a new game at 0; the copy with progress 1 is
        // found by the comparison that follows.
        second.Login(refusals: 1);
        Assert.That(second.Progress, Is.Zero);
        second.CompareCopies();
        Assert.That((second.Progress, restarts), Is.EqualTo((1, 1)));
    }

    [Test]
    public void A_copy_with_which_nobody_can_play_gives_way()
    {
        UserData copy;
        using (var player = new SavedPlayer(folder.Path))
        {
            player.Login();
            player.CompareCopies();
            player.Play(1);
            // LocalSave is given no folder, so it is read inside the player's session.
            copy = new LocalSave().Read();
        }
        // The copy gets another device id and the number 9, which differs from the local 1 and so
        // identifies it later in the backup. Spoil makes it unusable although it is still written
        // as a save.
        copy.did = "another";
        copy.record.Find(RecordType.Walk)!.record = 9;
        SavedPlayer.Spoil(copy);
        Replace(folder.Path, SaveText.Write(copy));
        using (var player = new SavedPlayer(folder.Path))
        {
            player.Login();
            player.Game.ExpectError("cannot be used");
            player.Game.Step(1);
            Assert.That(player.ReadBackup(), Is.EqualTo(9), "it is kept for whoever may still make sense of it");
            player.CompareCopies();
            Assert.That(player.Progress, Is.EqualTo(1));
            player.Play(2);
        }
        using var other = new SavedPlayer(folder.Path, "second");
        other.Login();
        Assert.That(other.Progress, Is.EqualTo(2));
    }

    [Test]
    public void Whoever_chooses_a_copy_with_which_nobody_can_play_keeps_his_save()
    {
        // This device leaves a spoiled copy with progress 9 in the cloud. The player below starts
        // with a refused read and makes progress 1 of his own before he meets that copy.
        using (var other = new SavedPlayer(folder.Path, "other"))
        {
            other.Login();
            other.CompareCopies();
            other.Play(9);
            var copy = new LocalSave().Read();
            SavedPlayer.Spoil(copy);
            Replace(folder.Path, SaveText.Write(copy));
        }
        using var player = new SavedPlayer(folder.Path);
        player.Login(refusals: 1);
        player.Play(1);
        // The player picks the cloud's copy, but it cannot be used, so his own progress 1 must
        // stay. Playing on then stores 2 locally, while the rejected 9 is kept as the backup.
        player.CompareCopies(player.DataBase.AdoptCloudSave);
        player.Game.ExpectError("cannot be used");
        Assert.That(player.Progress, Is.EqualTo(1));
        player.Play(2);
        Assert.That((new LocalSave().Read().record.Find(RecordType.Walk)!.record, player.ReadBackup()), Is.EqualTo((2, 9)));
    }

    private static string CloudIn(string folder) => Path.Combine(folder, "cloud.db");

    /// <summary>
    /// Halves the text of each document whose full path the filter accepts. The collection names
    /// are built before the first write, so the account is looked up while the store is still
    /// whole. A filter on "account" hits both accounts and accountNames.
    /// </summary>
    private static void Cut(string folder, Func<string, bool> isMeant)
    {
        using var store = new DocumentStore(CloudIn(folder), Assert.Fail);
        foreach (var collection in (string[])["accounts", "accountNames", "devices", $"users/{AccountIn(store)}/save", "users"])
        {
            foreach (var (path, body) in store.List(collection))
            {
                if (isMeant(path))
                    store.Write(path, body[..(body.Length / 2)]);
            }
        }
    }

    /// <summary>
    /// Swaps the payload alone and writes the other fields back as they were, so the document
    /// itself stays readable and the fault lies in the save. Latin1 turns each character up to
    /// U+00FF into the one byte of the same value; UTF-8 would make two bytes of U+008B.
    /// </summary>
    private static void Replace(string folder, string payload)
    {
        using var store = new DocumentStore(CloudIn(folder), Assert.Fail);
        var path = FirestoreCloudSave.CurrentDocument(AccountIn(store));
        var fields = Game.Platform.Cloud.CloudValue.Read(store.Read(path)!);
        fields["payload"] = System.Text.Encoding.Latin1.GetBytes(payload);
        store.Write(path, Game.Platform.Cloud.CloudValue.Write(fields));
    }

    private static void GarbleAccount(string folder)
    {
        using var settings = new Settings(Path.Combine(folder, "profiles", DataFolder.DefaultProfile), Assert.Fail);
        var id = settings.GetText("Account.player");
        // The last character becomes 0, or 1 if it was 0 already, so the id always changes and
        // keeps its length. An id ending in 7 then ends in 0.
        settings.SetText("Account.player", id[..^1] + (id[^1] == '0' ? '1' : '0'));
    }

    /// <summary>
    /// Single throws unless the cloud holds exactly one account, so the helpers that use this must
    /// run before a test creates a second one.
    /// </summary>
    private static string AccountIn(DocumentStore store) => store.List("accounts").Single().Path["accounts/".Length..];
}
