using Engine.Storage;
using Game.Platform;
using Game.Platform.Accounts;

namespace Game.Tests.Platform;

/// <summary>Two devices of the same player in one process, which share a cloud.</summary>
internal sealed class TwoDevices : IDisposable
{
    private readonly string root = Directory.CreateTempSubdirectory("kova-cloud").FullName;

    public TwoDevices(RuntimeOptions? options = null)
    {
        Runtime = new Runtime(options);
        First = Open("first");
        Second = Open("second");
    }

    public string CloudFile => Path.Combine(root, "cloud.db");

    public Runtime Runtime { get; }

    public CloudServices First { get; }

    public CloudServices Second { get; }

    /// <summary>Opens the services of a device, as its start does.</summary>
    public CloudServices Open(string profile)
    {
        var services = CloudServices.OpenLocal(new DataFolder(root, profile));
        CloudServices.Current = services;
        Assert.That(Runtime.Run(AuthService.EnsureSignedInAsync()));
        return services;
    }

    public void Dispose()
    {
        First.Dispose();
        Second.Dispose();
        Runtime.Dispose();
        Directory.Delete(root, recursive: true);
    }
}
