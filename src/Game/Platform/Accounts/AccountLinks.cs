/*
 * Adds the identity of a sign-in provider to the current account, or moves to the account that
 * holds it. AuthService forwards its calls here: the automatic path turns a server code of the
 * platform into a credential and branches on the state of the account, while the manual paths let
 * the player pick an identity on a provider's page or through native Apple code. Errors of the
 * account service come back as result values or an empty id. After each successful link or
 * sign-in, AuthService.RememberUser has to run before UserId is read, as it stores the new id and
 * resets the session when the id has changed.
 */
using Game.Platform.Games;

namespace Game.Platform.Accounts;

/// <summary>
/// Links the account to the player's identity at a sign-in provider, or switches to the account that already has that identity. An account
/// that is not anonymous is never left without asking the player.
/// </summary>
internal static class AccountLinks
{
    /// <summary>
    /// Limits each request for a server code. When an anonymous account meets a conflict, a second
    /// code is requested, so the waits can add up to 20 seconds.
    /// </summary>
    private const double CodeSeconds = 10;
    /// <summary>
    /// Must stay longer than the 110 seconds after which IdentityPanel closes itself, so that its
    /// answer arrives before the wait here ends.
    /// </summary>
    private const double ChoiceSeconds = 120;

    private static IAccountService Service => CloudServices.Current.Accounts;

    /// <summary>Links the account to the platform's own sign-in. Runs at every start.</summary>
    public static async Task<LinkResult> LinkPlatformCoreAsync()
    {
        if (!AuthService.IsSignedIn)
            return LinkResult.Failed;
        AccountIdentity? credential;
        try
        {
            credential = await GetPlatformCredentialAsync();
        }
        catch (Exception error)
        {
            Log.Warning($"[Account] The platform does not say who plays: {error.Message}");
            return LinkResult.Failed;
        }
        if (credential is null)
            return LinkResult.NotLinked;
        // This user is read before any sign-in, so its id still names the old account when the
        // result is worked out below.
        if (Service.CurrentUser is not { } user)
            return LinkResult.Failed;
        if (user.IsAnonymous)
            return await LinkAnonymous(credential);
        if (!AuthService.IsPlayGamesLinked())
            return await LinkToFormalAsync(credential);
        // Play Games is already linked here, but the platform's player may be a different one by
        // now, so signing in shows which account he has. SignInToExistingAsync updates UserId: if
        // the account was A and UserId is still A, the result is AlreadyLinked; if it is now B, it
        // is SwitchedToExisting.
        return await SignInToExistingAsync(credential) == LinkResult.SwitchedToExisting
            ? AuthService.UserId == user.Id ? LinkResult.AlreadyLinked : LinkResult.SwitchedToExisting
            : LinkResult.Failed;
    }

    public static async Task<ProviderLinkResult> LinkProvider(ManualProvider provider)
    {
        if (!AuthService.IsSignedIn || Service.CurrentUser is null)
            return ProviderLinkResult.Failed;
        if (AuthService.IsProviderLinked(provider))
            return ProviderLinkResult.AlreadyLinked;
        // Chosen before linking starts, and used only if the identity turns out to belong to
        // another account. An account with Play Games or Game Center gives ConflictBlocked; one
        // without them gives ConflictAnonymous, even if Google or Apple is linked.
        var conflict = AuthService.HasAutoProvider() ? ProviderLinkResult.ConflictBlocked : ProviderLinkResult.ConflictAnonymous;
        if (UseNativeAppleSignIn(provider))
            return await LinkNatively(provider, conflict);
        try
        {
            await Wait.AtMost(ChoiceSeconds, Service.LinkWithProvider(CreateFederatedProvider(AuthService.GetProviderId(provider))));
            return FinishLink(provider);
        }
        catch (Exception exception)
        {
            var error = AuthService.UnwrapException(exception);
            // Ownership is tested first, so a conflict whose message happens to contain "cancel"
            // still counts as a conflict. A timeout ends as Failed.
            return IsOwnedByAnother(error) ? conflict
                : IsCancellation(error) ? ProviderLinkResult.Canceled
                : ProviderLinkResult.Failed;
        }
    }

    /// <summary>Switches to the account of an identity that the player chooses, and returns its id; empty when he stays with the current account.</summary>
    public static async Task<string> SwitchToProvider(ManualProvider provider)
    {
        if (!AuthService.IsSignedIn)
            return "";
        // Kept because RememberUser overwrites UserId; comparing the two tells a real switch from
        // choosing the same account again.
        var before = AuthService.UserId;
        try
        {
            // The native code does the Apple sign-in itself, so afterwards the user only has to be
            // reloaded. Any native answer but Ok leaves the method before RememberUser runs.
            if (!UseNativeAppleSignIn(provider))
                await Wait.AtMost(ChoiceSeconds, Service.SignInWithProvider(CreateFederatedProvider(AuthService.GetProviderId(provider))));
            else if ((await AskApple(AppleAuthMode.SignIn)).IsOk)
                await AuthService.ReloadCurrentUserAsync();
            else
                return "";
        }
        catch (Exception error)
        {
            Log.Warning($"[Account] Switching failed: {error.Message}");
            return "";
        }
        AuthService.RememberUser(Service.CurrentUser);
        return AuthService.UserId == before ? "" : AuthService.UserId;
    }

    // Makes Google ask which of his accounts the player wants to use. Otherwise it would take the one that is signed in to the browser.
    private static FederatedProvider CreateFederatedProvider(string providerId) =>
        new(providerId, providerId == AuthService.Google ? new Dictionary<string, string> { ["prompt"] = "select_account" } : []);

    private static bool UseNativeAppleSignIn(ManualProvider provider) => provider == ManualProvider.Apple && AppleSignInBridge.IsSupported();

    /// <summary>
    /// The bridge takes milliseconds and divides by 1000 again, so 120 seconds travel as 120000.
    /// </summary>
    private static Task<AppleSignInBridge.Result> AskApple(AppleAuthMode mode) => AppleSignInBridge.AuthenticateAsync(mode, (int)(ChoiceSeconds * 1000));

    private static async Task<ProviderLinkResult> LinkNatively(ManualProvider provider, ProviderLinkResult conflict)
    {
        var answer = await AskApple(AppleAuthMode.Link);
        if (answer.IsOk)
        {
            await AuthService.ReloadCurrentUserAsync();
            return FinishLink(provider);
        }
        return answer.Status switch
        {
            AppleAuthStatus.Canceled => ProviderLinkResult.Canceled,
            AppleAuthStatus.Conflict => conflict,
            AppleAuthStatus.AlreadyLinked => ProviderLinkResult.AlreadyLinked,
            _ => ProviderLinkResult.Failed,
        };
    }

    /// <summary>
    /// Judges success by the provider list of the current user, not by the call having returned.
    /// ReloadCurrentUserAsync only logs its errors, so after a failed reload the list may still
    /// lack the provider, and the result is Failed.
    /// </summary>
    private static ProviderLinkResult FinishLink(ManualProvider provider)
    {
        AuthService.RememberUser(Service.CurrentUser);
        return AuthService.IsProviderLinked(provider) ? ProviderLinkResult.Linked : ProviderLinkResult.Failed;
    }

    private static async Task<LinkResult> LinkAnonymous(AccountIdentity credential)
    {
        try
        {
            await Service.Link(credential);
            AuthService.RememberUser(Service.CurrentUser);
            // Only this code leads to a switch, which is acceptable without a question because an
            // anonymous account has no provider linked. Other errors keep the current account and
            // return Failed.
            return LinkResult.Linked;
        }
        catch (Exception error) when (AuthService.UnwrapException(error) is AccountException { Code: AccountException.CredentialAlreadyInUse })
        {
            return await SignInToExistingAsync(await RefreshCredentialAsync(credential));
        }
        catch (Exception error)
        {
            Log.Warning($"[Account] Linking failed: {error.Message}");
            return LinkResult.Failed;
        }
    }

    /// <summary>
    /// Unlike LinkAnonymous, this never signs in elsewhere: if another account owns the identity,
    /// the result is NotLinked and the player stays where he is.
    /// </summary>
    private static async Task<LinkResult> LinkToFormalAsync(AccountIdentity credential)
    {
        try
        {
            await Service.Link(credential);
            AuthService.RememberUser(Service.CurrentUser);
            return LinkResult.Linked;
        }
        catch (Exception exception)
        {
            var error = AuthService.UnwrapException(exception);
            if (error is AccountException { Code: AccountException.ProviderAlreadyLinked })
                return LinkResult.AlreadyLinked;
            return IsOwnedByAnother(error) ? LinkResult.NotLinked : LinkResult.Failed;
        }
    }

    private static async Task<LinkResult> SignInToExistingAsync(AccountIdentity credential)
    {
        try
        {
            await Service.SignIn(credential);
            AuthService.RememberUser(Service.CurrentUser);
            return LinkResult.SwitchedToExisting;
        }
        catch (Exception error)
        {
            Log.Warning($"[Account] Signing in with the platform's player failed: {error.Message}");
            return LinkResult.Failed;
        }
    }

    // Asks for a fresh credential, because each can be used only once.
    private static async Task<AccountIdentity> RefreshCredentialAsync(AccountIdentity used)
    {
        try
        {
            // A null answer, such as after a timeout, falls back to the used credential just as an
            // exception does.
            return await GetPlatformCredentialAsync() ?? used;
        }
        catch (Exception)
        {
            return used;   // no fresh credential came, but the old one may still work
        }
    }

    private static async Task<AccountIdentity?> GetPlatformCredentialAsync()
    {
        if (!PlatformServices.IsAuthenticated())
            return null;
        var request = CloudServices.Current.Games.RequestServerCode();
        // The request is awaited only once it has completed, so one that hangs costs 10 seconds at
        // most. A timeout or an empty code gives null, which the caller reports as NotLinked,
        // whereas a failed request throws at the await and is reported as Failed.
        return await Wait.Until(() => request.IsCompleted, CodeSeconds) && await request is { Length: > 0 } code
            ? new AccountIdentity(AuthService.PlayGames, code)
            : null;
    }

    private static bool IsOwnedByAnother(Exception error) =>
        error is AccountException { Code: AccountException.AccountExistsWithDifferentCredentials or AccountException.CredentialAlreadyInUse };

    /// <summary>
    /// The text is searched as well because a cancellation may arrive as another exception type;
    /// "cancel" matches both "canceled" and "Cancelled".
    /// </summary>
    private static bool IsCancellation(Exception error) =>
        error is AccountException { Code: AccountException.Cancelled } || error.Message.Contains("cancel", StringComparison.OrdinalIgnoreCase);
}
