namespace Game.Platform.Accounts;

public static class AuthService
{
    private const int DependencyAttempts = 20;
    private const double SecondsBetweenAttempts = 0.3;
    private const double ReloadSeconds = 10;

    internal const string Google = "google.com";
    internal const string Apple = "apple.com";
    internal const string PlayGames = "playgames.google.com";
    private const string GameCenter = "gc.apple.com";

    public static string UserId => Account.UserId;

    /// <summary>The id of the account whose progress still has to go over to the current one, as that account no longer exists; otherwise empty.</summary>
    public static string ReplacedUserId => Account.ReplacedUserId;

    /// <summary>Whether the account is linked to no sign-in provider, so that the player would lose it together with the device.</summary>
    public static bool IsAnonymous => Account.IsAnonymous;

    public static bool IsSignedIn => Account.IsSignedIn;

    /// <summary>Whether the game has finished or given up linking the account to the platform's own sign-in, which it tries at each start.</summary>
    public static bool PlatformLinkDone => Account.PlatformLinkDone;

    public static bool HasProviders => Service.HasProviders;

    private static IAccountService Service => CloudServices.Current.Accounts;

    private static SignedInAccount Account => CloudServices.Current.Account;

    /// <summary>Goes on with the account that this device remembers, or with a new anonymous one if that no longer exists.</summary>
    public static async Task<bool> EnsureSignedInAsync()
    {
        Account.IsSignedIn = await TrySignIn();
        return Account.IsSignedIn;
    }

    /// <summary>Whether the account still exists. Also true without a connection, so that the game can go on.</summary>
    public static async Task<bool> IsSessionAliveAsync()
    {
        try
        {
            await Service.GetToken(refresh: true);
            return true;
        }
        catch (Exception error)
        {
            return UnwrapException(error) is not AccountException
            {
                Code: AccountException.UserDisabled or AccountException.UserNotFound
                    or AccountException.InvalidUserToken or AccountException.UserTokenExpired,
            };
        }
    }

    public static async Task ReloadCurrentUserAsync()
    {
        if (Service.CurrentUser is null)
            return;
        try
        {
            await Wait.AtMost(ReloadSeconds, Service.Reload());
        }
        catch (Exception error)
        {
            Log.Warning($"[Account] Reloading the user failed: {error.Message}");
        }
    }

    public static void RememberUser(AccountUser? user)
    {
        if (user is null)
            return;
        if (UserId.Length > 0 && UserId != user.Id)
            CloudServices.Current.Session.ResetSession();   // the session still belongs to the account that the player has left
        (Account.UserId, Account.IsAnonymous) = (user.Id, user.IsAnonymous);
    }

    /// <summary>
    /// Links the account to the platform's player, or switches to the account that he already has there. Afterwards
    /// <see cref="PlatformLinkDone"/> is set, even if this has failed.
    /// </summary>
    public static async Task<LinkResult> LinkPlatformAsync()
    {
        try
        {
            return await AccountLinks.LinkPlatformCoreAsync();
        }
        finally
        {
            MarkPlatformLinkDone();
        }
    }

    public static Task<ProviderLinkResult> LinkProviderAsync(ManualProvider provider) => AccountLinks.LinkProvider(provider);

    /// <summary>
    /// Lets the player switch to the account of another identity, and returns its id; empty when nothing has changed. After a switch the game starts again
    /// from the title.
    /// </summary>
    public static Task<string> SwitchToProviderAsync(ManualProvider provider) => AccountLinks.SwitchToProvider(provider);

    public static void MarkPlatformLinkDone() => Account.PlatformLinkDone = true;

    public static AccountUser? GetSignedInUser() => IsSignedIn ? Service.CurrentUser : null;

    public static List<string> GetLinkedProviderIds() =>
        Service.CurrentUser?.Providers.Select(identity => identity.ProviderId).Where(id => id.Length > 0).ToList() ?? [];

    public static bool IsProviderLinked(ManualProvider provider) => GetLinkedProviderIds().Contains(GetProviderId(provider));

    public static bool IsPlayGamesLinked() => GetLinkedProviderIds().Contains(PlayGames);

    /// <summary>Whether the account is linked to the platform's own sign-in.</summary>
    public static bool HasAutoProvider() => GetLinkedProviderIds().Any(id => id is PlayGames or GameCenter);

    public static string GetProviderId(ManualProvider provider) => provider == ManualProvider.Apple ? Apple : Google;

    public static Exception UnwrapException(Exception exception)
    {
        while (exception is AggregateException { InnerException: { } inner })
            exception = inner;
        return exception;
    }

    private static async Task<bool> TrySignIn()
    {
        try
        {
            if (!await AreDependenciesReady())
                return false;
            if (Service.CurrentUser is { } known && !await IsSessionAliveAsync())
            {
                Account.ReplacedUserId = known.Id;
                Service.SignOut();
            }
            if (Service.CurrentUser is null)
                await Service.SignInAnonymously();
            RememberUser(Service.CurrentUser);
            return true;
        }
        catch (Exception error)
        {
            Log.Warning($"[Account] Signing in failed: {error.Message}");
            return false;
        }
    }

    private static async Task<bool> AreDependenciesReady()
    {
        for (var attempt = 0; attempt < DependencyAttempts; attempt++)
        {
            try
            {
                return await Service.CheckDependencies();
            }
            catch (Exception error) when (UnwrapException(error) is InvalidOperationException)
            {
                await Wait.RealSeconds(SecondsBetweenAttempts);   // the account service is still starting, so it is asked again after a pause
            }
        }
        return false;
    }
}

/// <summary>The providers to which the player can link his account himself.</summary>
public enum ManualProvider
{
    Google = 0,
    Apple = 1,
}
