using System.Globalization;
using System.Text.Json.Nodes;
using Game.Platform.Saves;
using Zantor.Files;

namespace Game.Tests.Data;

public sealed class SavingTests
{
    private const int OnFirst = 1;
    private const int OnSecond = 2;

    private TemporaryFolder folder = null!;

    [SetUp]
    public void Open() => folder = new TemporaryFolder();

    [TearDown]
    public void Close() => folder.Dispose();

    [Test]
    public void A_player_finds_everything_again_after_a_restart([Values(1, 2, 3)] int seed)
    {
        var random = new Random(seed);
        string before;
        using (var player = Login(seed))
        {
            Assert.That(player.DataBase.GetDungeon().GetStage().GetDungeon(), Is.EqualTo(1), "a new player starts in the first dungeon");
            Assert.That(player.DataBase.IsTutorialDungeon());
            for (var i = 0; i < 10; i++)
                new RandomPlay(player.DataBase, random).DoSomething();
            while (!player.DataBase.GetOperationRank().IsUnlocked(OperationRankUnlock.Roguelike))
                player.DataBase.GetOperationRank().LevelUp();
            player.DataBase.SaveProgress();
            before = ReadSave();
        }
        using (var player = Login(seed))
        {
            player.DataBase.SaveProgress();
            Assert.That(ReadSave(), Is.EqualTo(before), "in the middle of a run");
            Assert.That(player.DataBase.GetOperationRank().IsUnlocked(OperationRankUnlock.Roguelike), "what his rank has brought");
            var gold = player.DataBase.GetDungeon().GetInventory().GetAmount(9001);
            new RandomPlay(player.DataBase, random).FinishRun();
            Assert.That(player.DataBase.GetLobby().GetInventory().GetAmount(9903), Is.GreaterThanOrEqualTo(gold / 2), "the gold of the run");
            Assert.That(player.DataBase.IsTutorialDungeon(), Is.False);
            player.DataBase.SaveNow();
            before = ReadSave();
        }
        using (var player = Login(seed))
        {
            player.DataBase.SaveProgress();
            Assert.That(ReadSave(), Is.EqualTo(before), "back in the camp");
        }
    }

    [Test]
    public void Whatever_fails_when_the_game_is_closed_the_rest_is_saved()
    {
        const int Way = 7;
        using (var player = Login())
        {
            player.DataBase.Closing += () => DataBase.Current.GetRecord().SetRecord(RecordType.Walk, Way);
            player.DataBase.Closing += () => throw new InvalidOperationException("It has gone wrong");
            player.Game.Runtime.Application.End();
            player.Game.ForgetErrors();
        }
        using var later = Login();
        Assert.That(later.Progress, Is.EqualTo(Way));
    }

    [TestCase(Choice.None, OnSecond, Description = "nothing new on the first machine")]
    [TestCase(Choice.KeepLocal, OnFirst)]
    [TestCase(Choice.AdoptCloud, OnSecond)]
    [TestCase(Choice.KeepLocal, OnFirst, true, Description = "whoever copies his files to another machine takes its name along")]
    public void Progress_of_another_machine_is_taken_over_unless_both_were_played(Choice choice, int expected, bool hasSameName = false)
    {
        using (var first = Login(profile: "first"))
        {
            if (hasSameName)
                folder.Write("profiles/second/device-id", first.Game.Runtime.DeviceId);
            first.CompareCopies();
            first.Play(OnFirst);
            Assert.That(first.DataBase.GetUploadsSucceeded(), Is.Positive);
            if (choice != Choice.None)
            {
                first.Cloud.Connection.IsCut = true;
                for (var i = 0; i < 5; i++)
                    first.Play(OnFirst);
            }
        }
        using (var second = Login(profile: "second"))
        {
            Assert.That(second.Progress, Is.EqualTo(OnFirst));
            second.CompareCopies();
            second.Play(OnSecond);
        }
        using (var first = Login(profile: "first"))
        {
            Assert.That(first.Progress, Is.EqualTo(choice == Choice.None ? OnSecond : OnFirst));
            var hasAsked = false;
            first.DataBase.SaveProgress();   // each mode does this at its start
            first.Game.Run(first.DataBase.CheckCloudData(() => hasAsked = true));
            Assert.That(hasAsked, Is.EqualTo(choice != Choice.None));
            first.DataBase.SaveNow();
            if (choice == Choice.KeepLocal)
                first.DataBase.KeepLocalSave();
            else if (choice == Choice.AdoptCloud)
                first.DataBase.AdoptCloudSave();
            first.Game.Run(first.DataBase.Load());
            Assert.That(first.Progress, Is.EqualTo(expected));
            first.Game.Step(1);
            Assert.That(first.ReadBackup(), Is.EqualTo(OnFirst + OnSecond - expected), "the other one is kept as well");
        }
        foreach (var profile in (string[])["first", "second", "third"])
        {
            using var player = Login(profile: profile);
            player.CompareCopies();
            Assert.That(player.Progress, Is.EqualTo(expected), $"{profile} machine");
        }
    }

    [Test]
    public void Who_has_to_choose_sees_on_which_day_he_last_played_with_each_save()
    {
        using (var first = LoginOn(day: 1, "first"))
        {
            first.CompareCopies();
            first.Cloud.Connection.IsCut = true;
            first.Play(OnFirst);
        }
        using (var second = LoginOn(day: 2, "second"))
        {
            second.CompareCopies();
            second.Play(OnSecond);
        }
        foreach (var time in new[] { null, new TaskCompletionSource<DateTime?>().Task })   // he closes the game without an answer, and next time no server tells what day it is
        {
            using var first = LoginOn(day: 3, "first", time);
            first.DataBase.SaveProgress();   // each mode does this at its start
            var days = (0, 0);
            first.Game.Run(first.DataBase.CheckCloudData(() => days = (Read(first.DataBase.GetLocalSummary()), Read(first.DataBase.GetCloudSummary()))));
            Assert.That(days, Is.EqualTo((1, 2)));
        }

        SavedPlayer LoginOn(int day, string profile, Task<DateTime?>? time = null)
        {
            var player = new SavedPlayer(folder.Path, profile, utcStart: new DateTime(2026, 1, day, 12, 0, 0, DateTimeKind.Local).ToUniversalTime(), time: time);
            player.Login();
            return player;
        }

        static int Read(SimpleUserData summary) => DateTime.ParseExact(summary.LoginAt, "yyyy-MM-dd HH:mm", CultureInfo.InvariantCulture).Day;
    }

    [Test]
    public void Who_has_only_looked_in_on_a_device_is_not_asked_there_later()
    {
        using (var player = Login())
            player.Play(OnFirst);
        using (var player = Login())
        {
            player.DataBase.SaveProgress();   // each mode does this at its start
            player.CompareCopies();
            player.Game.Step(1);   // the power goes a second later
        }
        using (var player = Login(profile: "second"))
        {
            player.CompareCopies();
            player.Play(OnSecond);
        }
        using var last = Login();
        last.CompareCopies();
        Assert.That(last.Progress, Is.EqualTo(OnSecond));
    }

    [Test]
    public void An_update_asks_nobody_who_has_played_here_alone_since_he_took_his_save_over()
    {
        using (var player = Login())
            player.Play(OnFirst);
        using (var player = Login(profile: "second"))
        {
            var key = new LocalSave().SaveKey;
            var taken = player.Game.Runtime.Settings.GetText(key + ".copies");
            player.CompareCopies();
            player.Play(OnSecond);
            // The game was killed during an upload by an older version, which only remembers the copy that it took from the cloud.
            player.Game.Runtime.Settings.SetText(key + ".settled", taken);
            player.Game.Runtime.Settings.Delete(key + ".copies");
            new LocalSave().SetDirty(true);
        }
        for (var starts = 0; starts < 3; starts++)
        {
            using var player = Login(profile: "second");
            player.Cloud.Connection.IsCut = true;
            player.CompareCopies();
            player.Play(OnSecond);
        }
    }

    [TestCase(false, true, OnFirst, Description = "replaced by the copy in the cloud")]
    [TestCase(false, false, 0, Description = "replaced by a new save")]
    [TestCase(true, true, OnFirst, Description = "the whole file is damaged")]
    public void A_damaged_save_is_set_aside_and_replaced_when_the_player_agrees(bool isWholeFile, bool hasCloudCopy, int expected)
    {
        const string Damaged = "no save";
        string key;
        using (var player = Login())
        {
            player.Play(OnFirst);
            key = $"S1U{player.Cloud.Account.UserId}";
            player.Game.Runtime.Settings.SetText(key, Damaged);
            if (!hasCloudCopy)
                player.DeleteCloudCopy();
        }
        if (isWholeFile)
            folder.Write("profiles/main/settings.db", "no settings");
        using (var player = new SavedPlayer(folder.Path))
        {
            player.Login();
            player.Game.ExpectError("The login failed");
            if (isWholeFile)
            {
                player.Game.ExpectError("The settings file was damaged");
                player.Game.ExpectError("Of the damaged settings");
            }
            Assert.That((player.DataBase.IsLoaded, player.DataBase.IsLoadFailed, player.DataBase.IsSaveDamaged), Is.EqualTo((false, true, true)));
            player.DataBase.SaveNow();
            Assert.That(player.Game.Runtime.Settings.GetText(key), Is.EqualTo(isWholeFile ? "" : Damaged), "nothing changes before the player has agreed");

            player.Game.Run(player.DataBase.ReplaceDamagedSave());
            Assert.That((player.DataBase.IsLoaded, player.DataBase.IsLoadFailed, player.DataBase.IsSaveDamaged), Is.EqualTo((true, false, false)));
            Assert.That(player.Progress, Is.EqualTo(expected));
            if (!isWholeFile)
                Assert.That(player.Game.Runtime.Settings.GetText(key + ".damaged"), Is.EqualTo(Damaged));
        }
        using (var player = Login())
            Assert.That(player.Progress, Is.EqualTo(expected));
    }

    [Test]
    public void Each_account_keeps_its_own_progress_when_the_player_switches()
    {
        using (var player = Login())
        {
            player.Play(OnFirst);
            player.SwitchTo("somebody");
            Assert.That((player.DataBase.IsLoaded, player.Progress), Is.EqualTo((true, 0)));
            player.Play(OnSecond);
            player.SwitchTo(null);
            Assert.That(player.Progress, Is.EqualTo(OnFirst));
            player.SwitchTo("somebody");
            Assert.That(player.Progress, Is.EqualTo(OnSecond));
        }
        using var other = Login(profile: "second");   // another device has only the save from the cloud
        Assert.That(other.Progress, Is.EqualTo(OnFirst));
        other.SwitchTo("somebody");
        Assert.That(other.Progress, Is.EqualTo(OnSecond));
    }

    [Test]
    public void What_is_played_after_the_makers_have_moved_the_saves_to_the_platform_moves_too()
    {
        CloudSaveFactory.CurrentMode = CloudSaveFactory.Mode.Dual;
        try
        {
            using var player = new SavedPlayer(folder.Path);
            player.Cloud.Games = player.Games;
            player.Login();
            player.CompareCopies();
            CloudSaveFactory.ApplyMode(nameof(CloudSaveFactory.Mode.Platform));   // the new mode is used from the next start on
            player.Play(OnFirst);
            player.Dispose();
            using var next = new SavedPlayer(folder.Path);
            next.Cloud.Games = player.Games;
            next.Login();
            Assert.That(next.Progress, Is.EqualTo(OnFirst));
        }
        finally
        {
            CloudSaveFactory.CurrentMode = CloudSaveFactory.Mode.Firestore;
        }
    }

    [Test]
    public void A_platform_whose_saved_games_fail_keeps_nobody_from_playing()
    {
        using var player = new SavedPlayer(folder.Path);
        player.Cloud.Games = player.Games;
        player.Games.IsBroken = true;
        player.Login();
        Assert.That(player.DataBase.IsLoaded);
    }

    [Test]
    public void What_was_played_without_an_account_goes_to_the_first_and_to_nobody_else()
    {
        try
        {
            CloudSaveFactory.CurrentMode = CloudSaveFactory.Mode.Platform;
            using (var player = LoginAtPlatform())
                player.Play(OnFirst);
            CloudSaveFactory.CurrentMode = CloudSaveFactory.Mode.Dual;
            using (var player = LoginAtPlatform())
            {
                Assert.That(player.Progress, Is.EqualTo(OnFirst));
                player.SwitchTo("somebody");
                Assert.That((player.DataBase.IsLoaded, player.Progress), Is.EqualTo((true, 0)));
            }
        }
        finally
        {
            CloudSaveFactory.CurrentMode = CloudSaveFactory.Mode.Firestore;
        }

        SavedPlayer LoginAtPlatform()
        {
            var player = new SavedPlayer(folder.Path);
            player.Cloud.Games = player.Games;
            player.Login();
            return player;
        }
    }

    [Test]
    public void A_save_of_which_only_half_can_be_used_is_not_overwritten_with_that_half()
    {
        using (var player = Login())
        {
            player.Play(OnFirst);
            var save = new LocalSave().Read();
            SavedPlayer.Spoil(save);
            new LocalSave().Write(SaveText.Write(save));
        }
        using var later = new SavedPlayer(folder.Path);
        later.Login();
        later.Game.ExpectError("The login failed");
        var key = $"S1U{later.Cloud.Account.UserId}";
        var stored = later.Game.Runtime.Settings.GetText(key);
        later.DataBase.SaveNow();
        Assert.That(later.Game.Runtime.Settings.GetText(key), Is.EqualTo(stored));
    }

    [Test]
    public void A_device_without_saved_games_keeps_its_save_when_they_are_to_be_used()
    {
        using (var player = Login())
            player.Play(OnFirst);
        CloudSaveFactory.CurrentMode = CloudSaveFactory.Mode.Platform;
        try
        {
            using var player = Login();
            Assert.That(player.Progress, Is.EqualTo(OnFirst));
        }
        finally
        {
            CloudSaveFactory.CurrentMode = CloudSaveFactory.Mode.Firestore;
        }
    }

    [Test]
    public void A_player_who_deletes_everything_begins_anew()
    {
        using (var player = Login())
        {
            player.Cloud.Games = player.Games;
            player.Play(OnFirst);
            player.Games.SavedGames[LocalSave.UserSaveKey] = [1];
            player.Game.Run(player.DataBase.ResetAllData());
            player.DataBase.SaveNow();
            Assert.That(player.Games.SavedGames.Values.Single(), Is.Empty);
            Assert.That((player.Game.Runtime.Settings.Has("UniqueUserId"), player.Game.Runtime.Application.WantsToQuit), Is.EqualTo((false, true)));
        }
        using var again = Login();
        Assert.That(again.DataBase.IsTutorialDungeon());
    }

    public enum Choice
    {
        None,
        KeepLocal,
        AdoptCloud,
    }

    private SavedPlayer Login(int seed = 1, string profile = "main")
    {
        var player = new SavedPlayer(folder.Path, profile, seed);
        player.Login();
        Assert.That(player.DataBase.IsLoaded);
        return player;
    }

    /// <summary>Reads the stored save without the values that change with each login and each saving.</summary>
    private static string ReadSave()
    {
        var save = JsonNode.Parse(FileUtil.ToJson(new LocalSave().Read(), indented: true))!;
        foreach (var name in (string[])["num", "updateAt"])
            save[name] = null;
        save["record"]!["loginAt"] = null;
        if (save["dungeon"] is { } dungeon)
            dungeon["checkPlaySec"] = null;
        return save.ToJsonString(RecordJson.Indented);
    }
}
