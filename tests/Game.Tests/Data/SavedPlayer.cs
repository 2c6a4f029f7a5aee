using Engine.Storage;
using Game.Platform;
using Game.Platform.Accounts;
using Game.Platform.Saves;
using Game.Tables;

namespace Game.Tests.Data;

/// <summary>
/// The player's data at work, without modes and views: all tables, stored settings and the cloud of this machine, in a
/// folder that outlives it. Closing it and opening another one in the same folder is a restart.
/// </summary>
internal sealed class SavedPlayer : IDisposable
{
    public SavedPlayer(string folder, string profile = DataFolder.DefaultProfile, int seed = 1)
    {
        var data = new DataFolder(folder, profile);
        Game = new TestGame(seed, new RuntimeOptions { DataFolder = data });
        Cloud = CloudServices.Current = CloudServices.OpenLocal(data);
        LoadTables();
        DataBase = Game.Place(new DataBase());
    }

    public TestGame Game { get; }

    public CloudServices Cloud { get; }

    public DataBase DataBase { get; }

    /// <summary>What the title does before it enters a mode.</summary>
    public void Login()
    {
        Assert.That(Game.Run(AuthService.EnsureSignedInAsync()));
        Assert.That(Game.Run(FirestoreCloudSave.ClaimSessionAsync()));
        FirestoreCloudSave.StartWatching();
        FirestoreCloudSave.MarkReady();
        Game.Run(DataBase.LoadCloud());
        Game.Run(DataBase.Load());
    }

    public void Dispose()
    {
        Game.Dispose();
        Cloud.Dispose();
    }

    private void LoadTables()
    {
        var store = (TableStore)Game.Framework.GetTableStore();
        foreach (var file in TableCatalogue.Files)
            Game.Run(file.Load(store));
        ItemDropQueries.BuildDropGroups(store);
        ShopQueries.BuildShopGroups(store);
        StartItemQueries.BuildStartItemTotal(store);
        ItemSpawnQueries.BuildSpawnGroups(store);
        StoreRandomItemQueries.BuildChanceTotals(store);
    }
}
