/*
 * Reports signups and logins through DataBase; a login also starts a profile update that runs on
 * by itself, so the login does not wait for it.
 */
using Game.Platform.Accounts;
using Game.Platform.Saves;

namespace Game.Data.Saving;

internal static class LoginReports
{
    private const string SignupKey = "CheckSignup";
    private const double LinkSeconds = 15;

    /// <summary>Reports a new player, once for each device. Who brings his save from another device is none.</summary>
    public static void SendSignup(DataBase dataBase)
    {
        if (Runtime.Current.Settings.Has(SignupKey))
            return;
        // The mark is stored only after this call, so a report that throws is tried again next
        // time.
        dataBase.ReportSignup();
        Runtime.Current.Settings.SetInt(SignupKey, 1);
    }

    public static void SendLogin(DataBase dataBase)
    {
        dataBase.ReportLogin();
        TouchProfile(dataBase);
    }

    private static void TouchProfile(DataBase dataBase)
    {
        if (CloudSaveFactory.UsesAccount)
            TouchFirestoreProfileAsync(dataBase).Forget();
    }

    private static async Task TouchFirestoreProfileAsync(DataBase dataBase)
    {
        await Wait.Until(() => AuthService.PlatformLinkDone, LinkSeconds);
        // Looked up after the wait, because the save may have been unbound meanwhile; then the
        // profile stays as it was.
        if (dataBase.Data is not { } data)
            return;
        // Without a TopDungeon record the profile gets 0.
        var (summary, topDungeon) = (data.ToSummary(), data.record.Find(RecordType.TopDungeon)?.record ?? 0);
        await UserProfileService.TouchAsync(new UserSummary(summary.SelectHeroId, summary.CombatRate, topDungeon, UserData.CurrentVersion));
    }
}
