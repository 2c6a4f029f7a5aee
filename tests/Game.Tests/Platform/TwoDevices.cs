using Engine.Storage;
using Game.Platform;
using Game.Platform.Accounts;

namespace Game.Tests.Platform;

/// <summary>Two devices of the same player in one process, which share a cloud.</summary>
internal sealed class TwoDevices : IDisposable
{
    private readonly TemporaryFolder folder = new();

    public TwoDevices(RuntimeOptions? options = null)
    {
        Runtime = new Runtime(options);
        First = Open("first");
        Second = Open("second");
    }

    public string CloudFile => Path.Combine(folder.Path, "cloud.db");

    public Runtime Runtime { get; }

    public CloudServices First { get; }

    public CloudServices Second { get; }

    /// <summary>Opens the services of a device, as its start does.</summary>
    public CloudServices Open(string profile)
    {
        var services = CloudServices.OpenLocal(new DataFolder(folder.Path, profile));
        CloudServices.Current = services;
        Assert.That(Runtime.Run(AuthService.EnsureSignedInAsync()));
        return services;
    }

    public void Dispose()
    {
        First.Dispose();
        Second.Dispose();
        Runtime.Dispose();
        folder.Dispose();
    }
}
