namespace Game.Tests.Data;

/// <summary>Tests when a save is uploaded, and what the device remembers about that.</summary>
public sealed class UploadTests
{
    private TemporaryFolder folder = null!;
    private SavedPlayer player = null!;

    private static bool IsDirty => new LocalSave().IsDirty;

    [SetUp]
    public void Open()
    {
        folder = new TemporaryFolder();
        player = new SavedPlayer(folder.Path);
        player.Login();
        player.DataBase.ClearDungeonData();   // without a run, whose play time would change the save each time
        player.Game.Step(60);
    }

    [TearDown]
    public void Close()
    {
        player.Dispose();
        folder.Dispose();
    }

    [Test]
    public void Uploads_keep_their_distance_and_carry_only_what_is_new()
    {
        Assert.That(Save(1), Is.EqualTo((1, false)), "the first change");
        player.Game.Step(5);
        Assert.That(Save(2), Is.EqualTo((0, true)), "too soon");
        player.Game.Step(30);
        Assert.That(Save(2), Is.EqualTo((1, false)), "late enough");
        player.Game.Step(30);
        Assert.That(Save(2), Is.EqualTo((0, false)), "nothing new");
        Assert.That(Count(() => player.Game.Run(player.DataBase.FlushCloudAsync())), Is.EqualTo((1, false)), "asked for");
        Assert.That(Count(player.DataBase.SaveNow), Is.EqualTo((0, false)), "at once, but nothing new");
    }

    [Test]
    public void What_the_cloud_does_not_have_stays_marked()
    {
        player.Cloud.Connection.RefusalsLeft = 1;
        Assert.That(Count(player.DataBase.FlushCloudAsync), Is.EqualTo((0, true)), "refused");
        Assert.That(Count(player.DataBase.SaveNow), Is.EqualTo((1, false)), "the same once more");

        player.Cloud.Connection.DelaySec = 10;
        player.DataBase.FlushCloudAsync();
        player.Game.Step(5);
        Assert.That(Save(3), Is.EqualTo((0, true)));
        player.Cloud.Connection.DelaySec = 0;
        player.Game.Step(10);
        Assert.That(IsDirty, "the upload has come through, but not what was played since");

        player.LoseSession();
        Assert.That(player.DataBase.SessionLost);
        Assert.That(Count(player.DataBase.FlushCloudAsync).Uploads, Is.Zero, "another device plays");
    }

    [Test]
    public void The_program_ends_when_the_cloud_has_everything()
    {
        player.Cloud.Connection.DelaySec = 1;
        player.DataBase.GetRecord().SetRecord(RecordType.Walk, 7);
        Assert.That(player.Game.Runtime.Application.IsReadyToEnd(), Is.False);
        player.Game.Step(2);
        Assert.That(player.Game.Runtime.Application.IsReadyToEnd());
        player.Game.Runtime.Application.End();
        Assert.That((player.DataBase.GetUploadsSucceeded(), IsDirty), Is.EqualTo((2, false)));

        player.Dispose();
        player = new SavedPlayer(folder.Path, "second");
        player.Login();
        Assert.That(player.Progress, Is.EqualTo(7));
    }

    [Test]
    public void A_full_save_writes_its_text_down_only_once()
    {
        foreach (var row in player.DataBase.Tables.GetRows<RowItem>().Where(row => row.LobbyItem).ToList())
        {
            if (row.ItemType != ItemType.Equipment)
                player.Items.AddItem(row.Id, 12_345);
            for (var i = 0; i < 10 && row.ItemType == ItemType.Equipment; i++)
                player.Items.AddNewItem(row.Id, 12_345);
        }
        foreach (var row in player.DataBase.Tables.GetRows<RowQuest>())
            player.DataBase.GetQuest().GetQuest(row.Id);
        foreach (var row in player.DataBase.Tables.GetRows<RowDungeon>())
            player.DataBase.GetWorldMap().GetDungeonStar(row.Id);
        player.DataBase.SaveProgress();   // makes everything that is made only once and kept
        player.DataBase.GetRecord().SetRecord(RecordType.Walk, 1);
        var before = GC.GetAllocatedBytesForCurrentThread();
        player.DataBase.SaveProgress();
        var bytes = GC.GetAllocatedBytesForCurrentThread() - before;
        var letters = SaveText.Write(new LocalSave().Read()).Length;
        Assert.That(bytes / (double)letters, Is.LessThan(10), "as text, as bytes, and encrypted as text again");
    }

    private (int Uploads, bool IsDirty) Save(int progress) => Count(() =>
    {
        player.DataBase.GetRecord().SetRecord(RecordType.Walk, progress);
        player.DataBase.SaveProgress();
    });

    private (int Uploads, bool IsDirty) Count(Func<Task> save) => Count(() => player.Game.Run(save()));

    private (int Uploads, bool IsDirty) Count(Action save)
    {
        var before = player.DataBase.GetUploadsSucceeded();
        save();
        player.Game.Step();
        return (player.DataBase.GetUploadsSucceeded() - before, IsDirty);
    }
}
