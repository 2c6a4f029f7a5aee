namespace Game.Services.Device;

/// <summary>
/// Reminds the player of what is ready while the game is closed, and keeps his switches for it. No reminder is planned yet.
/// </summary>
public sealed class APush : SceneObject
{
    private const string PushKey = "Push";
    private const string NightKey = "PushNight";
    private const string RelicKey = "PushRelic";
    private const string DungeonKey = "PushDungeon";
    private const string LaboratoryKey = "PushLaboratory";
    private const string ProbeKey = "PushProbe";

    public bool IsPushEnabled() => IsOn(PushKey, 1);

    public void SetPushEnabled(int on) => Store(PushKey, on);

    /// <summary>Whether reminders may come between ten in the evening and eight in the morning.</summary>
    public bool IsNightPushOn() => IsOn(NightKey, 0);

    public void SetNightPush(int on) => Store(NightKey, on);

    public bool IsRelicPushOn() => IsOn(RelicKey, 0);

    public void SetRelicPush(int on) => Store(RelicKey, on);

    public bool IsDungeonPushOn() => IsOn(DungeonKey, 1);

    public void SetDungeonPush(int on) => Store(DungeonKey, on);

    public bool IsLaboratoryPushOn() => IsOn(LaboratoryKey, 1);

    public void SetLaboratoryPush(int on) => Store(LaboratoryKey, on);

    public bool IsProbePushOn() => IsOn(ProbeKey, 1);

    public void SetProbePush(int on) => Store(ProbeKey, on);

    /// <summary>Whether the player lets the game remind him at all.</summary>
    public bool HasPostPermission() => true;

    public void RequestPermission() { }

    public void OpenNotificationSettings() { }

    public void CancelAll() { }

    public void ScheduleAll() { }

    private static bool IsOn(string key, int usual) => Runtime.Current.Settings.GetInt(key, usual) == 1;

    private static void Store(string key, int on)
    {
        Runtime.Current.Settings.SetInt(key, on);
        Runtime.Current.Settings.SaveInBackground();
    }
}
