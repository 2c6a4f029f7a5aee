namespace Game.Platform.Accounts;

/// <summary>
/// The service that holds the accounts. It remembers which account is signed in on this device. Failures are an
/// <see cref="AccountException"/>; every answer arrives on the frame loop.
/// </summary>
public interface IAccountService
{
    AccountUser? CurrentUser { get; }

    /// <summary>Whether the player can sign in at a provider on this device.</summary>
    bool HasProviders { get; }

    /// <summary>Whether the service can be used on this device. Throws an <see cref="InvalidOperationException"/> while it is busy.</summary>
    Task<bool> CheckDependencies();

    Task SignInAnonymously();

    Task SignIn(AccountIdentity credential);

    /// <summary>Lets the player choose his identity at the provider, then signs in to the account that has it.</summary>
    Task SignInWithProvider(FederatedProvider provider);

    Task Link(AccountIdentity credential);

    /// <summary>Lets the player choose his identity at the provider, then adds it to the current account.</summary>
    Task LinkWithProvider(FederatedProvider provider);

    void SignOut();

    /// <summary>Fetches changes that were made to the account on other devices.</summary>
    Task Reload();

    /// <summary>A token that proves which account is signed in. A refreshed one also proves that the account still exists.</summary>
    Task<string> GetToken(bool refresh);
}

/// <summary>A provider that asks the player for his identity on a page of its own.</summary>
/// <param name="ProviderId">such as "google.com"</param>
/// <param name="CustomParameters">passed to that page</param>
public sealed record FederatedProvider(string ProviderId, IReadOnlyDictionary<string, string> CustomParameters);
