using Engine.Storage;
using Game.Platform.Accounts;
using Game.Platform.Cloud;
using Game.Platform.Cloud.Local;
using Game.Platform.Games;
using Game.Platform.Mail;
using Game.Platform.Pages;
using Game.Platform.Saves;
using Sdk.Support;

namespace Game.Platform;

/// <summary>
/// The outside services for accounts, cloud saves, profiles and the mailbox, and this device's account and session there. The host program
/// chooses them at the start; <see cref="OpenLocal"/> returns a stand-in that runs on this machine.
/// </summary>
public sealed class CloudServices : IDisposable
{
    private static CloudServices? current;

    private readonly IDisposable[] stores;

    public CloudServices(
        IAccountService accounts, ICloudDocuments documents, ICloudFunctions functions, CloudConnection connection, string deviceId, params IDisposable[] stores)
    {
        (Accounts, Documents, Functions, Connection, DeviceId) = (accounts, documents, functions, connection, deviceId);
        this.stores = stores;
        Session = new SessionLock(this);
    }

    public static CloudServices Current
    {
        get => current ?? throw new InvalidOperationException("No cloud services have been chosen");
        set => current = value;
    }

    public IAccountService Accounts { get; }

    public ICloudDocuments Documents { get; }

    public ICloudFunctions Functions { get; }

    public CloudConnection Connection { get; }

    public string DeviceId { get; }

    public required IPlatformGames Games { get; set; }

    /// <summary>What <see cref="AuthService"/> remembers about the account on this device.</summary>
    public SignedInAccount Account { get; } = new();

    /// <summary>What <c>MailboxService</c> remembers about the mailbox.</summary>
    public MailboxWatch Mailbox { get; } = new();

    /// <summary>The session by which <see cref="FirestoreCloudSave"/> keeps an account on one device at a time.</summary>
    public SessionLock Session { get; }

    /// <summary>Opens the local stand-in. Games with different profile folders count as different devices.</summary>
    public static CloudServices OpenLocal(DataFolder folder)
    {
        var cloud = new LocalCloud(new DocumentStore(Path.Combine(folder.Shared, "cloud.db"), Log.Warning));
        var cache = new DocumentStore(Path.Combine(folder.Own, "cloud-cache.db"), Log.Warning);
        var connection = new CloudConnection(folder.Own);
        var accounts = new LocalAccounts(cloud, connection, folder.DeviceId, folder.Account ?? "player");
        var pages = new LocalPages(new LocalCounter(cloud, () => accounts.CurrentUser?.Id));
        HousePages.Current = pages;
        return new CloudServices(
            accounts,
            new LocalDocuments(cloud, cache, connection, () => accounts.CurrentUser?.Id),
            new LocalFunctions(cloud, connection, () => accounts.CurrentUser?.Id),
            connection,
            folder.DeviceId,
            pages,
            cloud,
            cache)
        {
            Games = new LocalGames(cloud),
        };
    }

    public void Dispose()
    {
        Session.StopWatching();
        foreach (var store in stores)
            store.Dispose();
        if (current == this)
            current = null;
    }
}
