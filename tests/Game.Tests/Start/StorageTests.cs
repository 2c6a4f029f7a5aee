/*
 * Runs a whole launched game over a temporary folder and makes its storage fail in a different way
 * in each test: a path that leads through a file, a settings database held by a second store, a
 * second start, and a cloud copy that is no save. The tests step the game until a popup, a toast
 * or a mode appears and then compare the words shown with the text table. Each test gets a new
 * folder from SetUp, and TearDown disposes of it.
 */
using Engine.Storage;
using Game.Platform.Accounts;
using Game.Platform.Pages;
using Game.Platform.Saves;
using Game.Play;
using Game.UI.Common;
using Game.UI.Start;
using Sdk.Support;

namespace Game.Tests.Start;

/// <summary>When the disk is full or cannot be written, the game must tell the player and go on.</summary>
public sealed class StorageTests
{
    private TemporaryFolder folder = null!;

    [SetUp]
    public void Open() => folder = new TemporaryFolder();

    [TearDown]
    public void Close() => folder.Dispose();

    [Test]
    public void Where_nothing_can_be_written_the_game_says_so_and_goes_on()
    {
        // An ordinary file stands where the path needs a folder, so the system refuses to create
        // anything below it, whatever rights the test has.
        folder.Write("file", "no folder");
        var data = Path.Combine(folder.Path, "file", "Kova");
        using var game = new LaunchedGame(data);
        game.RunUntil(game.Views.HasOpenPopup);
        var box = game.Views.FindPopup<UIPopupMessageBox>()!;
        // A brace left in the message would mean that the place for the path was never filled in.
        Assert.That(box.text_message.Content, Does.Contain(data).And.Not.Contain("{"));
        box.button_only_ok.Click();
        game.RunUntil(() => game.Mode is DungeonMode);
        game.Step(2);
        // The flush is run to its end first, so that False below means a failed upload and not one
        // still waiting.
        game.Runtime.Run(DataBase.Current.FlushCloudAsync());
        Assert.That(DataBase.Current.IsInCloud, Is.False, "the cloud lies on the same disk");
        using var browser = new HttpClient();
        var letter = new FormUrlEncodedContent([new("request_subject", "My letter")]);
        var page = game.Runtime.Run(game.Runtime.Run(browser.PostAsync(HousePages.Find("", LocalCounter.Help), letter)).Content.ReadAsStringAsync());
        Assert.That(page, Does.Contain(RowText.GetText(LocalCounter.Refused)).And.Contain("My letter"), "nobody may believe that it was sent");
        game.ExpectError("cannot be written");
    }

    [Test]
    public void Who_plays_is_told_when_his_progress_cannot_be_stored_and_when_it_can_be_again()
    {
        using var game = new LaunchedGame(folder.Path);
        game.RunUntil(() => game.Mode is DungeonMode && game.Runtime.Scenes.Find<UILoading>() == null);
        game.Step(0.1);
        using (var other = new DocumentStore(Path.Combine(folder.Path, "profiles", "main", "settings.db"), Assert.Fail))
        {
            // The game must be stepped inside this callback, because the lock ends when it
            // returns. The toast is read in here too, while the trouble lasts.
            other.Change(() =>   // keeps the file locked meanwhile
            {
                game.Runtime.Settings.SetInt("anything", 1);
                game.RunUntil(() => game.Runtime.Settings.Trouble != StorageTrouble.None);
                game.Step(0.1);
                return Toast();
            });
        }
        // Only the first 20 characters count, so the rest may vary. The lock is already gone, but
        // the toast still shows the refusal until the game is stepped on.
        Assert.That(Toast(), Does.StartWith(RowText.GetText("Save_Denied")[..20]));
        game.Step(2);
        Assert.That(Toast(), Is.EqualTo(RowText.GetText("Save_Works")));
        game.ExpectError("cannot be written");

        string Toast() => game.Runtime.Scenes.Find<UIToastMessage>()!.messageText.Content;
    }

    [Test]
    public void Who_starts_with_a_disk_that_is_full_since_a_crash_hears_of_it_before_he_plays()
    {
        using var game = new LaunchedGame(folder.Path);
        using var other = new DocumentStore(Path.Combine(folder.Path, "profiles", "main", "settings.db"), Assert.Fail);
        other.Change(() =>   // keeps the file locked meanwhile
        {
            game.Runtime.Settings.SetInt("anything", 1);
            // Nothing has been stepped before the lock, so the trouble meets the game while it
            // starts and must appear as a popup, not as a toast.
            game.RunUntil(() => game.Runtime.Scenes.Find<UIPopupMessageBox>()?.IsOpen() == true);
            return true;
        });
        Assert.That(game.Views.FindPopup<UIPopupMessageBox>()!.text_message.Content, Does.StartWith(RowText.GetText("Save_Denied")[..20]));
        game.ExpectError("cannot be written");
    }

    [Test]
    public void A_second_start_says_that_the_game_is_open_and_ends()
    {
        using var game = new LaunchedGame(folder.Path, farewell: "Start_Twice");
        game.Answer("Start_Twice");
        Assert.That((game.Runtime.Application.WantsToQuit, game.Mode), Is.EqualTo((true, (ModeActivity?)null)));
    }

    [Test]
    public void A_copy_that_nobody_can_read_is_spoken_of_and_replaced()
    {
        using (var game = new LaunchedGame(folder.Path))
        {
            game.RunUntil(() => game.Mode is DungeonMode);
            game.Runtime.Run(game.Cloud.Documents.SetMerged(FirestoreCloudSave.CurrentDocument(AuthService.UserId), new Dictionary<string, object?>
            {
                ["payload"] = "no save"u8.ToArray(),
                ["sessionId"] = FirestoreCloudSave.SessionId,
            }));
            // Cut before the game is disposed, so that nothing it writes on closing can replace
            // the unreadable copy.
            game.Cloud.Connection.IsCut = true;
        }
        using (var game = new LaunchedGame(folder.Path))
        {
            game.Answer("Save_SetAside");
            // IsInCloud turns true only with a working copy, which shows that the bad one no
            // longer stands in the way.
            game.RunUntil(() => game.Mode is DungeonMode && DataBase.Current.IsInCloud);
        }
    }
}
