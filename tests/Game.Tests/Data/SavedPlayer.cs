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
/// A player's data without modes and views: all tables, stored settings and the cloud of this machine, in a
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
        Game = new TestGame(seed, new RuntimeOptions { DataFolder = data, UtcStart = utcStart, RemindsAs = "Kova" }, time);
        Cloud = CloudServices.Current = CloudServices.OpenLocal(data);
        var tables = (TableStore)Game.Framework.GetTableStore();
        Game.Run(TableLoading.Run(tables));
        tables.Append([new RowLaboratory { Id = Study, Level = 1, Type = LaboratoryType.Mastery }]);   // the game's own tables have no studies
        // Without a camera, everything that looks for one would search the whole world in each frame.
        Game.Runtime.Scenes.Persistent.Add(CameraKit.Build().Entity);
        DataBase = Game.Framework.SetService(Game.Place(new DataBase()));
    }

    public TestGame Game { get; }

    public CloudServices Cloud { get; }

    public DataBase DataBase { get; }

    public InventoryDataWrapper Items => DataBase.GetLobby().GetInventory();

    /// <summary>The platform's game service, for tests that put it into the cloud services.</summary>
    public RecordedGames Games { get; } = new();

    /// <summary>Makes a save useless: it can be read, but the levels of its studies add up to more than a number can hold.</summary>
    public static void Spoil(UserData save)
    {
        const int VersionThatCountsThem = 49;
        save.Version = VersionThatCountsThem;
        save.lobby.laboratory.list.AddRange([new() { Id = Study, Level = int.MaxValue }, new() { Id = Study, Level = int.MaxValue }]);
    }

    /// <summary>Logs in as the title does before it enters a mode.</summary>
    /// <param name="refusals">the number of requests that the server refuses; with one, the copy in the cloud cannot be read</param>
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

    /// <summary>The progress that <see cref="Play"/> has added to the save.</summary>
    public int Progress => DataBase.GetRecord().GetRecord(RecordType.Walk, 0);

    public void Play(int progress)
    {
        DataBase.GetRecord().SetRecord(RecordType.Walk, progress);
        DataBase.SaveNow();
        Game.Step(1);
    }

    /// <summary>Compares the save with its copy in the cloud, as every mode does at its start. Fails when the player would have to choose.</summary>
    public void CompareCopies() => CompareCopies(() => Assert.Fail("The player is asked to choose"));

    /// <summary>Like <see cref="CompareCopies()"/>, but the player can choose. Logs in again when the save of the cloud was taken.</summary>
    public void CompareCopies(Action choose)
    {
        Game.Run(DataBase.CheckCloudData(choose));
        Game.Run(DataBase.Load());
    }

    /// <summary>Signs in to another account, or to the device's own one for null, and logs in again.</summary>
    public void SwitchTo(string? identity)
    {
        if (identity == null)
            Game.Run(Cloud.Accounts.SignInAnonymously());
        else
            Game.Run(Cloud.Accounts.SignIn(new AccountIdentity("google.com", identity)));
        Login();
    }

    /// <summary>Lets another device of the player take the account over.</summary>
    public void LoseSession()
    {
        using var other = CloudServices.Current = CloudServices.OpenLocal(new DataFolder(folder, "other"));
        Game.Run(AuthService.EnsureSignedInAsync());
        Assert.That(Game.Run(FirestoreCloudSave.ClaimSessionAsync()));
        CloudServices.Current = Cloud;
        Game.Step(1);
    }

    /// <summary>Reads the progress from the cloud's backup of the save.</summary>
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
