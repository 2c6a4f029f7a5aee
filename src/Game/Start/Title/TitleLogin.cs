using Game.Platform.Accounts;
using Game.Platform.Games;
using Game.Platform.Saves;

namespace Game.Start.Title;

/// <summary>Signs the player in, sees to it that he plays on one device only, and takes his save into use.</summary>
internal sealed class TitleLogin(TitleMode title)
{
    private const int Retries = 3;
    private const double SecondsMoreEachRetry = 2;
    private const double PlatformSeconds = 20;

    private Task<bool> account = Task.FromResult(false);
    private Task<bool> platform = Task.FromResult(false);

    private DataBase Data => DataBase.Current;

    private GameFramework Game => title.Game;

    /// <summary>Starts what can be done while the tables load.</summary>
    public async Task Begin()
    {
        CloudSaveFactory.LoadStoredMode();
        account = EnsureFirebaseReadyAsync();
        await Wait.ForTime();
        platform = SignInAtPlatform();
    }

    /// <summary>True when there is a save to play with. If not, the player knows why, and the game ends.</summary>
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

    /// <summary>Tries something again and again, a little later each time, then asks the player to. False when the title was left.</summary>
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
            Runtime.Current.Settings.SetText("DimensionLogin", "PlatformLogin");   // one of the groups in which players are counted
        }
        PlatformServices.Init();   // gives the achievement for it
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
        session.WatchSessionAsync().Forget();   // already while the cloud copy is read: it may be lost just then
        await Wait.ForTime();
        await Data.LoadCloud();
        return !Data.SessionLost;
    }

    private async Task<LinkResult> LinkPlatform()
    {
        if (await Wait.Until(() => platform.IsCompleted, PlatformSeconds))
            return await AuthService.LinkPlatformAsync();
        AuthService.MarkPlatformLinkDone();   // it takes too long: the game goes on without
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
            return;   // the player knows already
        await Game.Tell("FirebaseLoginFailed");
        await Game.EndWith("ExitGame");
    }
}
