using Game.Platform.Cloud;
using Game.Platform.Cloud.Local;

namespace Game.Platform.Accounts;

/// <summary>
/// Accounts in the local cloud. All games on a machine sign in to the same account unless they are started with an account name, so two of
/// them behave like two devices of one player. The device stores the id of its account beside the save. If the cloud has lost that account,
/// it is created again, so that the save keeps its owner.
/// </summary>
public sealed class LocalAccounts(LocalCloud cloud, CloudConnection connection, string deviceId, string account) : IAccountService
{
    private string? userId;   // the account that is signed in; empty when there is none

    /// <summary>
    /// Asks for the player's identity at a provider; null when he closes the chooser. Only testers have a chooser, as no real provider
    /// works with the local cloud.
    /// </summary>
    public Func<string, Task<AccountIdentity?>>? ChooseIdentity { get; set; }

    public bool HasProviders => ChooseIdentity != null;

    private static Engine.Storage.Settings Memory => Runtime.Current.Settings;

    private string MemoryKey => $"Account.{account}";

    private string CopyKey => $"{MemoryKey}.copy";

    /// <summary>Where older versions stored the account of this device.</summary>
    private string DevicePath => $"devices/{deviceId}";

    /// <summary>Where the anonymous account that belongs to the account name is stored.</summary>
    private string NamePath => $"accountNames/{account}";

    public AccountUser? CurrentUser => (userId ??= Recall()) is { Length: > 0 } id ? ToUser(id, cloud.Read(PathOf(id))) : null;

    public Task<bool> CheckDependencies() => Task.FromResult(true);

    public async Task SignInAnonymously()
    {
        await Reach();
        var now = cloud.Now;
        Remember(await Runtime.Current.Background.Run(() => cloud.Change(() => FindNamed() ?? Register(Guid.NewGuid().ToString("N"), now))));
    }

    public async Task SignIn(AccountIdentity credential)
    {
        await Reach();
        Remember(cloud.Change(() =>
        {
            if (FindOwner(credential) is { } owner)
                return owner;
            var id = Guid.NewGuid().ToString("N");
            AddIdentity(id, credential);
            return id;
        }));
    }

    public async Task SignInWithProvider(FederatedProvider provider) => await SignIn(await Choose(provider.ProviderId));

    public async Task Link(AccountIdentity credential)
    {
        await Reach();
        var user = CurrentUser ?? throw new AccountException(AccountException.UserNotFound, "Nobody is signed in");
        cloud.Change(() =>
        {
            if (user.Providers.Any(identity => identity.ProviderId == credential.ProviderId))
                throw new AccountException(AccountException.ProviderAlreadyLinked, $"{credential.ProviderId} is linked already");
            if (FindOwner(credential) is not null)
                throw new AccountLinkException($"This identity at {credential.ProviderId} belongs to another account");
            AddIdentity(user.Id, credential);
            return true;
        });
    }

    public async Task LinkWithProvider(FederatedProvider provider) => await Link(await Choose(provider.ProviderId));

    public void SignOut() => Remember("");

    public Task Reload() => Reach();

    public async Task<string> GetToken(bool refresh)
    {
        if (refresh)
            await Reach();
        var user = CurrentUser ?? throw new AccountException(AccountException.UserNotFound, "Nobody is signed in");
        if (cloud.Read(PathOf(user.Id)) is not { } fields)
            cloud.Change(() => Register(user.Id, cloud.Now));
        else if (!IsOpen(fields))
            throw new AccountException(AccountException.UserDisabled, "The account was disabled");
        Remember(user.Id);
        return $"{user.Id}.{deviceId}";
    }

    public IEnumerable<string> FindIdentities(string providerId) => cloud.List("accounts")
        .SelectMany(document => ToUser("", document.Fields).Providers)
        .Where(identity => identity.ProviderId == providerId)
        .Select(identity => identity.UserId);

    private static string PathOf(string userId) => $"accounts/{userId}";

    private static bool IsOpen(Dictionary<string, object?> fields) => fields.GetValueOrDefault("disabled") is not true;

    private static AccountUser ToUser(string id, Dictionary<string, object?>? fields)
    {
        var providers = fields?.GetValueOrDefault("providers") as Dictionary<string, object?> ?? [];
        return new AccountUser(id, providers.Count == 0, [.. providers.Select(entry => new AccountIdentity(entry.Key, entry.Value as string ?? ""))]);
    }

    private async Task Reach()
    {
        if (!await connection.Reach())
            throw new AccountException(AccountException.NetworkRequestFailed, "There is no connection");
    }

    private async Task<AccountIdentity> Choose(string providerId) =>
        (ChooseIdentity == null ? null : await ChooseIdentity(providerId)) ?? throw new AccountException(AccountException.Cancelled, "The player closed the chooser");

    private void Remember(string id)
    {
        userId = id;
        Memory.SetText(MemoryKey, id);
        Memory.SetText(CopyKey, id);
    }

    // The id of the account is stored twice, because a disk may damage one copy, and with another account the player would begin anew.
    private string Recall()
    {
        if (!Memory.Has(MemoryKey))
            return cloud.Read(DevicePath)?.GetValueOrDefault(account) as string ?? "";
        var id = Memory.GetText(MemoryKey);
        var copy = Memory.GetText(CopyKey, id);
        return id == copy || cloud.Read(PathOf(copy)) == null ? id : copy;
    }

    private string? FindNamed() =>
        cloud.Read(NamePath)?.GetValueOrDefault("id") is string id && cloud.Read(PathOf(id)) is { } fields && IsOpen(fields) ? id : null;

    private string Register(string id, DateTime now)
    {
        cloud.Merge(PathOf(id), new Dictionary<string, object?> { ["createdAt"] = now });
        if (FindNamed() is null)
            cloud.Merge(NamePath, new Dictionary<string, object?> { ["id"] = id });
        return id;
    }

    private string? FindOwner(AccountIdentity identity) => cloud.List("accounts")
        .Where(document => document.Fields.GetValueOrDefault("providers") is Dictionary<string, object?> providers
            && providers.GetValueOrDefault(identity.ProviderId) as string == identity.UserId)
        .Select(document => document.Path[(document.Path.LastIndexOf('/') + 1)..])
        .FirstOrDefault();

    private void AddIdentity(string id, AccountIdentity identity) => cloud.Merge(
        PathOf(id),
        new Dictionary<string, object?> { ["providers"] = new Dictionary<string, object?> { [identity.ProviderId] = identity.UserId } });
}
