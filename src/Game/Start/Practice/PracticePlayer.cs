using Engine.Storage;
using Game.Platform;
using Game.Platform.Accounts;
using Game.Platform.Saves;

namespace Game.Start.Practice;

/// <summary>A new player for the practice room, where nobody has logged in. Nothing is kept.</summary>
internal sealed class PracticePlayer : IDisposable
{
    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("kova-practice-");
    private readonly CloudServices cloud;

    public PracticePlayer() => cloud = CloudServices.Current = CloudServices.OpenLocal(new DataFolder(folder.FullName));

    /// <summary>Signs the player in and creates the save as a child of the given entity.</summary>
    public async Task Login(Entity parent)
    {
        var data = new Entity("DataBase", parent).Add(new DataBase());
        await AuthService.EnsureSignedInAsync();
        await FirestoreCloudSave.ClaimSessionAsync();
        FirestoreCloudSave.MarkReady();
        await data.LoadCloud();
        await data.Load();
    }

    public void Dispose()
    {
        cloud.Dispose();
        folder.Delete(recursive: true);
    }
}
