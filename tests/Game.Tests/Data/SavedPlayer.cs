using Engine.Storage;
using Game.Cameras;
using Game.Platform;
using Game.Platform.Accounts;
using Game.Platform.Saves;
using Game.Tables;
using Game.Tests.Platform;
using Zantor.Files;

namespace Game.Tests.Data;

/// <summary>
/// The player's data at work, without modes and views: all tables, stored settings and the cloud of this machine, in a
/// folder that outlives it. Closing it and opening another one in the same folder is a restart.
/// </summary>
internal sealed class SavedPlayer : IDisposable
{
    private const int Study = 1;

    private readonly string folder;

    public SavedPlayer(string folder, string profile = DataFolder.DefaultProfile, int seed = 1, DateTime? utcStart = null, Task<DateTime?>? time = null)
    {
        this.folder = folder;
        var data = new DataFolder(folder, profile);
        Game = new TestGame(seed, new RuntimeOptions { DataFolder = data, UtcStart = utcStart, HasReminders = true }, time);
        Cloud = CloudServices.Current = CloudServices.OpenLocal(data);
        var tables = (TableStore)Game.Framework.GetTableStore();
        Game.Run(TableLoading.Run(tables));
        tables.Append([new RowLaboratory { Id = Study, Level = 1, Type = LaboratoryType.Mastery }]);   // no table file holds any
        // Who looks for a camera where there is none looks through the whole world, in every frame.
        Game.Runtime.Scenes.Persistent.Add(CameraKit.Build().Entity);
        DataBase = Game.Framework.SetService(Game.Place(new DataBase()));
    }

    public TestGame Game { get; }

    public CloudServices Cloud { get; }

    public DataBase DataBase { get; }

    public InventoryDataWrapper Items => DataBase.GetLobby().GetInventory();

    /// <summary>The platform's game service, for tests that put it into the cloud services.</summary>
    public RecordedGames Games { get; } = new();

    /// <summary>Nobody can play with that save any more: it can be read, but its studies add up to more than a number holds.</summary>
    public static void Spoil(UserData save)
    {
        const int VersionThatCountsThem = 49;
        save.Version = VersionThatCountsThem;
        save.lobby.laboratory.list.AddRange([new() { Id = Study, Level = int.MaxValue }, new() { Id = Study, Level = int.MaxValue }]);
    }

    /// <summary>What the title does before it enters a mode.</summary>
    /// <param name="refusals">With one the server does not show the copy in the cloud.</param>
    public void Login(int refusals = 0)
    {
        Assert.That(Game.Run(AuthService.EnsureSignedInAsync()));
        Assert.That(Game.Run(FirestoreCloudSave.ClaimSessionAsync()));
        FirestoreCloudSave.StartWatching();
        FirestoreCloudSave.MarkReady();
        Cloud.Connection.RefusalsLeft = refusals;
        Game.Run(DataBase.LoadCloud());
        Game.Run(DataBase.Load());
    }

    /// <summary>What <see cref="Play"/> has left in the save.</summary>
    public int Progress => DataBase.GetRecord().GetRecord(RecordType.Walk, 0);

    public void Play(int progress)
    {
        DataBase.GetRecord().SetRecord(RecordType.Walk, progress);
        DataBase.SaveNow();
        Game.Step(1);
    }

    /// <summary>What entering a mode does. Fails when the player would have to choose.</summary>
    public void CompareCopies() => CompareCopies(() => Assert.Fail("The player is asked to choose"));

    /// <summary>As <see cref="CompareCopies()"/>, and the title after it when the save of the cloud is taken.</summary>
    public void CompareCopies(Action choose)
    {
        Game.Run(DataBase.CheckCloudData(choose));
        Game.Run(DataBase.Load());
    }

    /// <summary>Signs in to another account, or again to the first one, and starts again from the title.</summary>
    public void SwitchTo(string? identity)
    {
        if (identity == null)
            Game.Run(Cloud.Accounts.SignInAnonymously());
        else
            Game.Run(Cloud.Accounts.SignIn(new AccountIdentity("google.com", identity)));
        Login();
    }

    /// <summary>Another device of the player takes the account over.</summary>
    public void LoseSession()
    {
        using var other = CloudServices.Current = CloudServices.OpenLocal(new DataFolder(folder, "other"));
        Game.Run(AuthService.EnsureSignedInAsync());
        Assert.That(Game.Run(FirestoreCloudSave.ClaimSessionAsync()));
        CloudServices.Current = Cloud;
        Game.Step(1);
    }

    /// <summary>The progress in the copy that is kept beside the one that counts in the cloud.</summary>
    public int ReadBackup() => SaveText.Read(ReadBackupText()).record.Find(RecordType.Walk)!.record;

    public string ReadBackupText()
    {
        var document = Game.Run(Cloud.Documents.GetFromServer(FirestoreCloudSave.PreviousDocument(Cloud.Account.UserId)));
        return GZip.DecompressString(document.Find<byte[]>("payload")!);
    }

    public void DeleteCloudCopy()
    {
        using var store = new DocumentStore(Path.Combine(folder, "cloud.db"), Assert.Fail);
        store.Delete(FirestoreCloudSave.CurrentDocument(Cloud.Account.UserId));
    }

    public void Dispose()
    {
        Game.Dispose();
        Cloud.Dispose();
    }
}
