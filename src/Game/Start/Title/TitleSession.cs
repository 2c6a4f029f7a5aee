using Game.Platform.Saves;
using Game.UI.Start;

namespace Game.Start.Title;

/// <summary>
/// Makes sure that an account plays on one device at a time. Takes the account over from another device if the player agrees, and ends the game when another
/// device takes it over during the title.
/// </summary>
internal sealed class TitleSession(TitleMode title, TitleLogin login)
{
    private const double PopupSeconds = 15;
    private const double SecondsBetweenLooks = 0.5;

    private bool sessionDeclined;

    /// <summary>Takes the account for this device. Returns false if the player or another device prevents it.</summary>
    public async Task<bool> ResolveSessionAsync()
    {
        if (!await login.TryUntilLeft(ResolveSessionCoreAsync, givesUp: () => sessionDeclined))
            return false;
        FirestoreCloudSave.MarkReady();
        return true;
    }

    public async Task WatchSessionAsync()
    {
        while (title.IsCurrent())
        {
            if (DataBase.Current.SessionLost)
            {
                await title.Game.EndAfterTakeover();
                return;
            }
            await Wait.RealSeconds(SecondsBetweenLooks);
        }
    }

    private async Task<bool> ResolveSessionCoreAsync()
    {
        var session = await FirestoreCloudSave.InspectSessionAsync();
        if (session.State == SessionState.Unknown)
            return false;
        if (session.State == SessionState.ActiveOther)
        {
            if (!await MayTakeOver())
            {
                sessionDeclined = true;
                Runtime.Current.Application.Quit();
                return false;
            }
            await FirestoreCloudSave.RequestHandoverAsync();
        }
        return await ClaimAndWatchAsync();
    }

    private async Task<bool> MayTakeOver() =>
        await WaitForSessionPopupAsync(PopupSeconds) is not { } popup || await popup.ShowSessionConflict();

    /// <summary>Waits for the view that tells the player about another device. Returns null if the title has not loaded it in time.</summary>
    private async Task<UIPopupSession?> WaitForSessionPopupAsync(double timeoutSec)
    {
        await Wait.Until(() => FindPopup() != null, timeoutSec);
        return FindPopup();
    }

    private static async Task<bool> ClaimAndWatchAsync()
    {
        if (!await FirestoreCloudSave.ClaimSessionAsync())
        {
            await Wait.RealSeconds(1);
            if (!await FirestoreCloudSave.ClaimSessionAsync())
                return false;
        }
        FirestoreCloudSave.StartWatching();
        return true;
    }

    private UIPopupSession? FindPopup() => title.GetUIManager().FindPopup<UIPopupSession>();
}
