/*
 * Draws a test panel whose buttons drive the shared remote config helper and shows what came of
 * each press in a log. Write lays out the controls on each draw; a press starts a call on the
 * helper, and the callbacks report to the same TestLog that WriteLog shows beside the buttons. The
 * buttons that fetch, activate or read values go through WhenInitialized, so one of the two
 * Initialize buttons has to succeed first. Real-time updates arrive on their own through listeners
 * that are held from OnStart to OnDestroyed.
 */
using System.Globalization;
using System.Numerics;
using Engine;
using Engine.UI.Panels;
using Sdk.Remote;

namespace Testers;

internal sealed class FirebaseRemoteConfigTestUI : TesterPanel
{
    private static readonly Color red = new(1, 0, 0, 1);
    private static readonly Color green = new(0, 1, 0, 1);

    private readonly FirebaseRemoteConfigHelper remoteConfig = FirebaseRemoteConfigHelper.Instance;
    /// <summary>
    /// New lines go at the end, which is why WriteLog jumps to the bottom when the log has changed.
    /// </summary>
    private readonly TestLog log = new("[RemoteConfigTest]", newestFirst: false);
    private Vector2 logScroll;
    /// <summary>
    /// The line count at the last draw; WriteLog compares it with the present count to notice a
    /// change.
    /// </summary>
    private int shownLines;
    private int realtimeUpdates;
    private bool autoFetch;
    private string keyText = "";

    protected override void OnStart()
    {
        // Named methods are used instead of lambdas so that OnDestroyed can hand over equal
        // delegates to take them off again.
        remoteConfig.AddConfigUpdatedListener(OnConfigUpdated);
        remoteConfig.AddConfigErrorListener(OnConfigError);
        log.Write("Firebase Remote Config Test UI Ready");
    }

    protected override void OnDestroyed()
    {
        remoteConfig.RemoveConfigUpdatedListener(OnConfigUpdated);
        remoteConfig.RemoveConfigErrorListener(OnConfigError);
    }

    protected override void Write(PanelWriter panel)
    {
        panel.Tint = remoteConfig.IsInitialized ? green : red;
        panel.LabelAt(new Rect(20, 20, 300, 30), remoteConfig.IsInitialized ? "Status: Initialized" : "Status: Not Initialized");
        // Sets the tint back, or the status colour would carry over to the controls drawn below.
        panel.Tint = Color.White;
        panel.LabelAt(new Rect(20, 60, 300, 30), $"Real-time Updates: {realtimeUpdates}");
        WriteActions(panel);
        panel.LabelAt(new Rect(20, 460, 50, 30), "Key:");
        using (panel.Area(new Rect(70, 460, 150, 30)))
            keyText = panel.TextField(keyText);
        if (panel.ButtonAt(new Rect(20, 500, 200, 50), "Get Value"))
            WhenInitialized(GetValue);
        // The toggle gives back its state on each draw, not only on a click, so SetAutoFetch has
        // to ignore an unchanged state.
        using (panel.Area(new Rect(20, 560, 200, 30)))
            SetAutoFetch(panel.Toggle(autoFetch, "Auto Fetch on Update"));
        if (panel.ButtonAt(new Rect(20, 600, 200, 50), "Clear Log"))
            log.Clear();
        WriteLog(panel);
    }

    /// <summary>
    /// A number without a named member would print as digits, so it is shown as "Unknown" instead.
    /// </summary>
    private static string NameOf(ValueSource source) => Enum.IsDefined(source) ? source.ToString() : "Unknown";

    private void WriteActions(PanelWriter panel)
    {
        if (panel.ButtonAt(new Rect(20, 100, 200, 50), "Initialize (Callback)"))
        {
            log.Write("Initializing (callback)...");
            remoteConfig.Initialize(null, () => log.Write("Initialize SUCCESS"), message => log.Write($"Initialize FAILED: {message}"));
        }
        if (panel.ButtonAt(new Rect(20, 160, 200, 50), "Initialize (Async)"))
            OnInitializeAsyncClicked().Forget();
        if (panel.ButtonAt(new Rect(20, 220, 200, 50), "Fetch & Activate"))
            WhenInitialized(() => Fetch("Fetching and activating...", "Fetch & Activate", remoteConfig.FetchAndActivate));
        if (panel.ButtonAt(new Rect(20, 280, 200, 50), "Fetch"))
            WhenInitialized(() => Fetch("Fetching...", "Fetch", remoteConfig.Fetch));
        if (panel.ButtonAt(new Rect(20, 340, 200, 50), "Activate"))
        {
            WhenInitialized(() =>
            {
                log.Write("Activating...");
                remoteConfig.Activate(changed => log.Write($"Activate completed. Changed: {changed}"));
            });
        }
        if (panel.ButtonAt(new Rect(20, 400, 200, 50), "Get All Keys"))
            WhenInitialized(GetAllKeys);
    }

    private void WriteLog(PanelWriter panel)
    {
        // Starts right of the buttons, which end at 220. A panel 1000 wide gives a log 600 wide
        // that ends at 840.
        var place = new Rect(240, 20, panel.Width - 400, panel.Height - 40);
        // Scrolls to the end only when the count has changed, so that a reader who has scrolled up
        // isn't pulled down on each draw.
        if (shownLines != log.Lines.Count)
            logScroll.Y = float.MaxValue;
        shownLines = log.Lines.Count;
        using (panel.Area(place, PanelStyle.Box))
        using (panel.Scroll(ref logScroll))
            panel.Label(log.Text, PanelStyle.Label with { Wraps = true, HasTags = false });
    }

    private void WhenInitialized(Action action)
    {
        if (remoteConfig.IsInitialized)
            action();
        else
            log.Write("Not initialized. Click 'Initialize' first.");
    }

    /// <summary>
    /// Nobody awaits this task, so it catches its own exceptions; otherwise a failed start would
    /// leave no line in the log.
    /// </summary>
    private async Task OnInitializeAsyncClicked()
    {
        log.Write("Initializing (async/await)...");
        try
        {
            await remoteConfig.InitializeAsync();
            log.Write("Initialize SUCCESS (async)");
        }
        catch (Exception error)
        {
            log.Write($"Initialize FAILED (async): {error.Message}");
        }
    }

    /// <summary>
    /// Shared by both fetch buttons, which differ only in their words and in the helper method
    /// passed as the last argument. Exactly one of the two callbacks below is meant to report the
    /// outcome.
    /// </summary>
    private void Fetch(string doing, string name, Action<Action, Action<string>> fetch)
    {
        log.Write(doing);
        fetch(
            () =>
            {
                log.Write($"{name} SUCCESS");
                // Without info the log ends at the SUCCESS line.
                if (remoteConfig.GetInfo() is not { } info)
                    return;
                // The time is empty when FetchedAt is null. The invariant culture keeps the colons
                // and the calendar the same on each machine.
                log.Write(string.Create(CultureInfo.InvariantCulture, $"Last Fetch: {info.FetchedAt?.ToLocalTime():yyyy-MM-dd HH:mm:ss}"));
                // The missing time is tested first, so it reads "Pending" even if HasFailed is
                // set.
                log.Write($"Last Fetch Status: {(info.FetchedAt == null ? "Pending" : info.HasFailed ? "Failure" : "Success")}");
            },
            message => log.Write($"{name} FAILED: {message}"));
    }

    private void GetAllKeys()
    {
        var values = remoteConfig.GetAllValues();
        if (values.Count == 0)
        {
            log.Write("No keys found. Try Fetch & Activate first.");
            return;
        }
        log.Write($"=== All Keys ({values.Count}) ===");
        foreach (var (key, value) in values)
            log.Write($"  [{NameOf(value.Source)}] {key} = {value.Text}");
        log.Write("=== End ===");
    }

    private void GetValue()
    {
        if (keyText.Length == 0)
        {
            log.Write("Please enter a key name.");
            return;
        }
        log.Write($"Key: {keyText}");
        // The empty default makes a missing key look like an empty value, so the source is logged
        // next to help tell them apart.
        log.Write($"Value: {remoteConfig.GetString(keyText, "")}");
        log.Write($"Source: {NameOf(remoteConfig.GetValueSource(keyText))}");
    }

    private void SetAutoFetch(bool on)
    {
        // Without this return the helper would be set and a line logged on each draw.
        if (on == autoFetch)
            return;
        autoFetch = on;
        remoteConfig.SetAutoActivate(on);
        log.Write($"Auto-fetch on config update: {(on ? "ENABLED" : "DISABLED")}");
    }

    private void OnConfigUpdated(ConfigUpdateInfo update)
    {
        realtimeUpdates++;
        log.Write($"[Real-time] Config updated! Keys: {string.Join(", ", update.UpdatedKeys)}");
    }

    private void OnConfigError(RemoteError error) => log.Write($"[Real-time] Error: {error}");
}
