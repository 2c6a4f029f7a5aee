using Engine;
using Engine.Storage;

namespace Sdk.Logs;

/// <summary>Runs the common log in each frame, and measures the player's play time.</summary>
public sealed class QelCommonLogRunner : Component
{
    private const string SecondsKey = "qel_cl_playtime_pending_sec";
    private const string LevelKey = "qel_cl_playtime_pending_level";
    private const string StageKey = "qel_cl_playtime_pending_stage";
    private const float LongestFrameSec = 5;
    private const float SecondsBetweenSaves = 30;   // how often the play time is saved; if the process is killed, at most so much of it is lost
    private const double LongestAnswerSec = 1;

    private QelCommonLogConfig config = new();
    private float sinceSave;
    private bool isPaused;
    private bool skipsNextFrame;

    /// <summary>The play time that was not yet reported to the collector.</summary>
    public float PlayTimeSec { get; private set; }

    private static Settings Stored => Runtime.Current.Settings;

    public static QelCommonLogRunner Create(QelCommonLogConfig config)
    {
        var runner = Runtime.Current.Scenes.Persistent.Add(new Entity(QelCommonLog.Tag)).Add(new QelCommonLogRunner { config = config });
        if (config.TrackPlayTime)
            RestorePlayTime();
        return runner;
    }

    /// <summary>Does the same as when the player minimises the window, for testers.</summary>
    public void SimulatePause() => OnPaused(true);

    public void SimulateResume() => OnPaused(false);

    protected override void OnCreated()
    {
        Runtime.Current.Application.Paused += OnPaused;
        Runtime.Current.Application.Leaving += OnLeaving;
        Runtime.Current.Application.Ended += OnQuit;
    }

    protected override void OnDestroyed()
    {
        Runtime.Current.Application.Paused -= OnPaused;
        Runtime.Current.Application.Leaving -= OnLeaving;
        Runtime.Current.Application.Ended -= OnQuit;
    }

    protected override void OnFrame(float frameTime)
    {
        QelCommonLog.Tick();
        if (!config.TrackPlayTime || isPaused)
            return;
        var seconds = skipsNextFrame ? 0 : MathF.Min(Runtime.Current.Clock.RealFrameTime, LongestFrameSec);
        skipsNextFrame = false;
        PlayTimeSec += seconds;
        sinceSave += seconds;
        if (sinceSave < SecondsBetweenSaves)
            return;
        sinceSave = 0;
        SavePlayTime();
    }

    private void OnPaused(bool isAway)
    {
        if (!isAway)
            (isPaused, skipsNextFrame) = (false, true);
        else if (!isPaused)
        {
            isPaused = true;
            SendPlayTime();
            QelCommonLog.FlushNow();
        }
    }

    // Sends the last logs while the game ends, and waits a moment for the answer. Without an answer they are sent again at the next start.
    private async Task OnLeaving()
    {
        OnPaused(true);
        if (!await Wait.Until(() => !QelCommonLog.IsFlushing, LongestAnswerSec))
            return;
        QelCommonLog.FlushNow();   // sends what was logged while earlier logs were on their way
        await Wait.Until(() => !QelCommonLog.IsFlushing, LongestAnswerSec);
    }

    private void OnQuit()
    {
        if (!isPaused)
            SendPlayTime();
        QelCommonLog.FlushNow();
    }

    private void SendPlayTime()
    {
        if (!config.TrackPlayTime)
            return;
        var seconds = (int)MathF.Round(PlayTimeSec);
        PlayTimeSec = sinceSave = 0;
        ClearSavedPlayTime();
        if (seconds > 0)
            LogPlayTime(seconds, QelCommonLog.Level, QelCommonLog.CurrentStageId);
    }

    private void SavePlayTime()
    {
        Stored.SetInt(SecondsKey, (int)MathF.Round(PlayTimeSec));
        Stored.SetInt(LevelKey, QelCommonLog.Level ?? -1);
        Stored.SetText(StageKey, QelCommonLog.CurrentStageId ?? "");
    }

    private static void RestorePlayTime()
    {
        var (level, stage) = (Stored.GetInt(LevelKey, -1), Stored.GetText(StageKey));
        if (Stored.GetInt(SecondsKey) is > 0 and var seconds)
            LogPlayTime(seconds, level >= 0 ? level : null, stage.Length > 0 ? stage : null);
        ClearSavedPlayTime();
    }

    private static void ClearSavedPlayTime()
    {
        if (!Stored.Has(SecondsKey))
            return;
        Stored.Delete(SecondsKey);
        Stored.Delete(LevelKey);
        Stored.Delete(StageKey);
    }

    private static void LogPlayTime(int seconds, int? level, string? stage) =>
        QelCommonLog.Log("playtime", LogFields.Build(null, ("play_time", seconds), ("level", level), ("current_stage_id", stage)), CommonLogCodes.Stats);
}
