using Engine.Reminders;
using Sdk.Push;

namespace Game.Services.Device;

/// <summary>
/// Reminds the player on the desktop that something is ready, while the game is in the background. Keeps the player's
/// switches for these reminders.
/// </summary>
public sealed class APush : SceneObject
{
    private const int FewPoints = 5;
    private const int Morning = 8;
    private const int Night = 22;

    private const string PushKey = "Push";
    private const string NightKey = "PushNight";
    private const string RelicKey = "PushRelic";
    private const string DungeonKey = "PushDungeon";
    private const string LaboratoryKey = "PushLaboratory";
    private const string ProbeKey = "PushProbe";

    private readonly AndroidNotificationPermission permission = new(FirebaseCloudMessagingHelper.DefaultSystem);

    private static ReminderList Reminders => Runtime.Current.Reminders;

    protected override void Init()
    {
        CancelAll();   // removes the reminders that the last start of the game has planned
        Runtime.Current.Application.FocusChanged += OnFocusChanged;
        Runtime.Current.Application.Quitting += ScheduleAll;
    }

    protected override void Release()
    {
        base.Release();
        Runtime.Current.Application.FocusChanged -= OnFocusChanged;
        Runtime.Current.Application.Quitting -= ScheduleAll;
    }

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

    public bool CanRemind() => Reminders.AreShown;

    public bool HasPostPermission() => CanRemind() && permission.GetPermissionStatus() == NotificationPermissionStatus.Granted;

    /// <summary>Asks for permission to show reminders, and ends when the player has answered. A player who has said no before is not asked again.</summary>
    public Task RequestPermission() => UntilAnswered(permission.RequestPermission);

    /// <summary>Opens the settings in which the player can allow reminders after all, and ends when the player has come back.</summary>
    public Task OpenNotificationSettings() => UntilAnswered(permission.OpenNotificationSettings);

    /// <summary>For a player who wants reminders: asks for permission, or opens the settings if the player has said no before.</summary>
    public Task AllowReminders() =>
        permission.GetPermissionStatus() == NotificationPermissionStatus.Denied ? OpenNotificationSettings() : RequestPermission();

    public void CancelAll() => Reminders.CancelAll();

    /// <summary>
    /// Plans all reminders that the player wants. Expeditions, energy and the idle dungeon share one reminder: whichever is planned last replaces the others.
    /// </summary>
    public void ScheduleAll()
    {
        if (!DataBase.HasLoaded || !DataBase.Current.IsTimeSynced || !IsPushEnabled() || !HasPostPermission())
            return;
        var data = DataBase.Current;
        var isPlanned = IsRelicPushOn() && TrySchedule(2, "FreeRelicSummonPush", GetTime(ScheduleDataId.FreeSummonRelic));
        isPlanned |= IsDungeonPushOn() && TrySchedule(3, "RewardX10Push", GetTime(ScheduleDataId.DungeonX2));
        isPlanned |= IsLaboratoryPushOn() && data.GetLobby().GetLaboratory().IsStudying() && TrySchedule(4, "LaboratoryPush", GetTime(ScheduleDataId.Mastery));
        isPlanned |= IsProbePushOn() && TrySchedule(5, "ProbePush", FindNextProbe(data));
        isPlanned |= TrySchedule(5, "ActionPointPush", FindFullEnergy(data));
        isPlanned |= data.GetOperationRank().IsUnlocked(OperationRankUnlock.IdleDungeon) && TrySchedule(5, "IdleDungeonPush", data.GetLobby().GetIdleDungeon().GetFullTime());
        if (!isPlanned)
            TrySchedule(1, "FirstPush", data.GetRecord().GetSignupAt().AddDays(1).AddMinutes(-10));
    }

    /// <summary>Plans a reminder. One that would come at night comes in the morning, unless the player allows it at night.</summary>
    public void Schedule(int id, string title, string text, int delaySec)
    {
        var now = ServerClock.ToZone(Runtime.Current.Clock.UtcNow, TimeZoneInfo.Local);   // night is where the player is now, and not where he began to play
        var due = now.AddSeconds(delaySec);
        if (!IsNightPushOn() && due.Hour is >= Night or < Morning)
            due = due.Date.AddDays(due.Hour >= Night ? 1 : 0).AddHours(Morning);
        Send(id, title, text, (int)(due - now).TotalSeconds);
    }

    public void Send(int id, string title, string text, int delaySec)
    {
        Reminders.Plan(new Reminder(id, title, text, Runtime.Current.Clock.UtcNow.AddSeconds(delaySec)));
        Log.Info($"[Push] Schedule Status: {(Reminders.AreShown ? "Scheduled" : "Unavailable")}");
    }

    private Task UntilAnswered(Action<Action<NotificationPermissionStatus>> ask)
    {
        if (!CanRemind())
            return Task.CompletedTask;
        var answer = new TaskCompletionSource();
        ask(_ => answer.TrySetResult());
        return answer.Task;
    }

    private static DateTime GetTime(ScheduleDataId id) => DataBase.Current.GetSchedule().GetSchedule(id).GetAt();

    private static DateTime FindNextProbe(DataBase data) => data.Tables.GetRows<RowProbe>()
        .Where(row => !row.Lock)
        .Select(row => data.GetWorldMap().GetProbe(row.Id))
        .Where(probe => probe.IsInProgress())
        .Select(probe => probe.GetSchedule().GetAt())
        .DefaultIfEmpty()
        .Min();

    private static DateTime FindFullEnergy(DataBase data)
    {
        var points = data.GetLobby().GetActionPointData().GetActionPoint();
        return points > FewPoints ? default : data.Now.AddSeconds((double)Configs.Current.GetActionPointRegenSec() * (Configs.Current.GetMaxActionPoint() - points));
    }

    private static bool IsOn(string key, int usual) => Runtime.Current.Settings.GetInt(key, usual) == 1;

    private static void Store(string key, int on) => Runtime.Current.Settings.SetInt(key, on);

    private void OnFocusChanged(bool hasFocus)
    {
        if (hasFocus)
            CancelAll();
        else
            ScheduleAll();
    }

    // Plans a reminder. Returns false if its time has already passed.
    private bool TrySchedule(int id, string key, DateTime at)
    {
        var delaySec = (at - GetFramework().GetNow()).TotalSeconds;
        if (delaySec is < 1 or > int.MaxValue)
            return false;
        Schedule(id, RowText.GetText(key), RowText.GetText($"{key}Explain"), (int)delaySec);
        return true;
    }
}
