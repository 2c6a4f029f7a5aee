namespace Game.Platform.Accounts;

/// <summary>The game's account layer: signs the player in and keeps what the rest of the game reads of the account.</summary>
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

    /// <summary>Who played on this device until his account was gone; empty when nothing has happened to it.</summary>
    public static string ReplacedUserId => Account.ReplacedUserId;

    /// <summary>The account has no sign-in provider, so it is lost with the device.</summary>
    public static bool IsAnonymous => Account.IsAnonymous;

    public static bool IsSignedIn => Account.IsSignedIn;

    /// <summary>The start-up step that links the platform's own sign-in has finished or was given up.</summary>
    public static bool PlatformLinkDone => Account.PlatformLinkDone;

    /// <summary>Whether the player can link his account at all.</summary>
    public static bool HasProviders => Service.HasProviders;

    private static IAccountService Service => CloudServices.Current.Accounts;

    private static SignedInAccount Account => CloudServices.Current.Account;

    /// <summary>Goes on with the remembered account while it is alive, else with a new anonymous one.</summary>
    public static async Task<bool> EnsureSignedInAsync()
    {
        Account.IsSignedIn = await TrySignIn();
        return Account.IsSignedIn;
    }

    /// <summary>False only when the account is gone. Without a connection the game goes on with it.</summary>
    public static async Task<bool> IsSessionAliveAsync(AccountUser user)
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
            CloudServices.Current.Session.ResetSession();   // it belongs to the account that was left
        (Account.UserId, Account.IsAnonymous) = (user.Id, user.IsAnonymous);
    }

    /// <summary>
    /// Links the account to the platform's player, or goes over to the account that he has already. Whatever comes of it,
    /// nobody waits for it any longer.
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

    /// <summary>The id of the account that the player has gone over to, empty when nothing has changed. Then the game starts again from the title.</summary>
    public static Task<string> SwitchToProviderAsync(ManualProvider provider) => AccountLinks.SwitchToProvider(provider);

    public static void MarkPlatformLinkDone() => Account.PlatformLinkDone = true;

    public static AccountUser? GetSignedInUser() => IsSignedIn ? Service.CurrentUser : null;

    public static List<string> GetLinkedProviderIds() =>
        Service.CurrentUser?.Providers.Select(identity => identity.ProviderId).Where(id => id.Length > 0).ToList() ?? [];

    public static bool IsProviderLinked(ManualProvider provider) => GetLinkedProviderIds().Contains(GetProviderId(provider));

    public static bool IsPlayGamesLinked() => GetLinkedProviderIds().Contains(PlayGames);

    /// <summary>Whether the account is bound to the platform's own game sign-in.</summary>
    public static bool HasAutoProvider() => GetLinkedProviderIds().Any(id => id is PlayGames or GameCenter);

    public static string GetProviderId(ManualProvider provider) => provider == ManualProvider.Apple ? Apple : Google;

    /// <summary>The failure inside a failed task.</summary>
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
            if (Service.CurrentUser is { } known && !await IsSessionAliveAsync(known))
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
                await Wait.RealSeconds(SecondsBetweenAttempts);   // the service is still starting
            }
        }
        return false;
    }
}

/// <summary>The providers that a player links by hand.</summary>
public enum ManualProvider
{
    Google = 0,
    Apple = 1,
}
