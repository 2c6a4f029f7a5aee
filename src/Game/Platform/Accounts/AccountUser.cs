namespace Game.Platform.Accounts;

/// <summary>The account that is signed in on this device.</summary>
public sealed record AccountUser(string Id, bool IsAnonymous, IReadOnlyList<AccountIdentity> Providers);

/// <summary>The player's identity at a sign-in provider such as "google.com". It serves as the credential to link or sign in with.</summary>
public sealed record AccountIdentity(string ProviderId, string UserId);
