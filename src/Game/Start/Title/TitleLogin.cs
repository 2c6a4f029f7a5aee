using Game.Platform.Accounts;
using Game.Platform.Games;
using Game.Platform.Saves;

namespace Game.Start.Title;

/// <summary>Signs the player in, makes sure that the account plays on one device only, and loads the save.</summary>
internal sealed class TitleLogin(TitleMode title)
{
    private const int Retries = 3;
    private const double SecondsMoreEachRetry = 2;
    private const double PlatformSeconds = 20;

    private Task<bool> account = Task.FromResult(false);
    private Task<bool> platform = Task.FromResult(false);

    private DataBase Data => DataBase.Current;

    private GameFramework Game => title.Game;

    /// <summary>Begins to sign in while the tables load.</summary>
    public async Task Begin()
    {
        CloudSaveFactory.LoadStoredMode();
        account = EnsureFirebaseReadyAsync();
        await Wait.ForTime();
        platform = SignInAtPlatform();
    }

    /// <summary>
    /// Loads the save and answers true. If there is none to play with, tells the player, ends the game and answers false.
    /// </summary>
    public async Task<bool> Finish()
    {
        try
        {
            if (!await PrepareLoginAsync())
                return false;
            await Wait.ForTime();
            await Game.Login();
            if (Data.IsSaveDamaged)
                await ReplaceDamagedSave();
            else if (Data.HasSetAside)
                await Game.Tell("Save_SetAside");
        }
        catch (Exception exception)
        {
            Log.Error("The login", exception);
        }
        if (Data.IsLoaded)
            return true;
        if (title.IsCurrent())
            await ShowNetworkQuitAsync();
        return false;
    }

    /// <summary>
    /// Repeats an attempt until it succeeds. After several failures, with longer and longer pauses, the player gets a message and the attempts start again.
    /// Returns false if the title was left or the attempt has given up.
    /// </summary>
    internal async Task<bool> TryUntilLeft(Func<Task<bool>> attempt, Func<bool> givesUp)
    {
        for (var retry = 1; title.IsCurrent(); retry++)
        {
            if (await Try(attempt))
                return true;
            if (givesUp())
                return false;
            if (retry <= Retries)
            {
                await Wait.RealSeconds(retry * SecondsMoreEachRetry);
                continue;
            }
            await Wait.Until(title.IsReadyOrLeft);
            if (!title.IsCurrent())
                return false;
            await Game.Tell("FirebaseLoginFailed");
            retry = 0;
        }
        return false;
    }

    private static async Task<bool> SignInAtPlatform()
    {
        var isSignedIn = PlatformServices.IsAuthenticated();
        if (!isSignedIn && await PlatformServices.Authenticate())
        {
            isSignedIn = true;
            Runtime.Current.Settings.SetText("DimensionLogin", "PlatformLogin");   // tells the analytics how this player has signed in
        }
        PlatformServices.Init();   // signing in unlocks an achievement of the platform
        return isSignedIn;
    }

    private static async Task<bool> Try(Func<Task<bool>> attempt)
    {
        try
        {
            return await attempt();
        }
        catch (Exception exception)
        {
            Log.Warning($"[Login] {exception.Message}");
            return false;
        }
    }

    private Task<bool> EnsureFirebaseReadyAsync() => TryUntilLeft(
        async () => await AuthService.EnsureSignedInAsync() && GameFramework.IsSignedIn() && GameFramework.GetUserId().Length > 0,
        givesUp: () => false);

    private async Task<bool> PrepareLoginAsync()
    {
        if (!await account)
            return false;
        if (await LinkPlatform() == LinkResult.SwitchedToExisting)
        {
            Data.BackupLocalSave();
            Data.ResetCloudState();
        }
        await Wait.ForTime();
        var session = new TitleSession(title, this);
        if (!CloudSaveFactory.UsesAccount)
            FirestoreCloudSave.MarkReady();
        else if (!await session.ResolveSessionAsync())
            return false;
        session.WatchSessionAsync().Forget();   // watched from now on, since another device may take over the account while the cloud save is read
        await Wait.ForTime();
        await Data.LoadCloud();
        return !Data.SessionLost;
    }

    private async Task<LinkResult> LinkPlatform()
    {
        if (await Wait.Until(() => platform.IsCompleted, PlatformSeconds))
            return await AuthService.LinkPlatformAsync();
        AuthService.MarkPlatformLinkDone();   // the platform is too slow, so the game goes on without it
        return LinkResult.NotLinked;
    }

    private async Task ReplaceDamagedSave()
    {
        if (await Game.Ask("Save_Damaged"))
            await Data.ReplaceDamagedSave();
        else
            Runtime.Current.Application.Quit();
    }

    private async Task ShowNetworkQuitAsync()
    {
        if (Runtime.Current.Application.WantsToQuit || Data.SessionLost)
            return;
        await Game.Tell("FirebaseLoginFailed");
        await Game.EndWith("ExitGame");
    }
}
