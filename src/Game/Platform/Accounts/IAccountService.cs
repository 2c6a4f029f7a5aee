namespace Game.Platform.Accounts;

/// <summary>
/// The service that knows the accounts. It remembers who is signed in on this device. Failures are an
/// <see cref="AccountException"/>; every answer arrives on the frame loop.
/// </summary>
public interface IAccountService
{
    AccountUser? CurrentUser { get; }

    /// <summary>Whether the player can say here who he is at a sign-in provider.</summary>
    bool HasProviders { get; }

    /// <summary>Whether the service can be used on this device. Fails with an <see cref="InvalidOperationException"/> while it is busy.</summary>
    Task<bool> CheckDependencies();

    Task SignInAnonymously();

    Task SignIn(AccountIdentity credential);

    /// <summary>Lets the player choose who he is at the provider, then signs in to the account with that identity.</summary>
    Task SignInWithProvider(FederatedProvider provider);

    Task Link(AccountIdentity credential);

    /// <summary>Lets the player choose who he is at the provider, then adds that identity to the current account.</summary>
    Task LinkWithProvider(FederatedProvider provider);

    void SignOut();

    /// <summary>Takes over what has changed about the current user elsewhere.</summary>
    Task Reload();

    /// <summary>A token that proves who the current user is. A refreshed one also proves that the account still exists.</summary>
    Task<string> GetToken(bool refresh);
}

/// <summary>A provider whose own page asks the player who he is.</summary>
/// <param name="ProviderId">Such as "google.com".</param>
/// <param name="CustomParameters">What that page is told.</param>
public sealed record FederatedProvider(string ProviderId, IReadOnlyDictionary<string, string> CustomParameters);
