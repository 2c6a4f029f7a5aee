/*
 * Draws a panel for trying out push messaging: starting up, token, permission and topics, with a
 * log below. Each button gets the helper through EnsurePushComponent, which makes it on first
 * need, and passes a callback that logs the result. Apart from these callbacks, the helper raises
 * events of its own; BindEvents attaches the handlers once per helper, and OnFrame repeats the
 * call so that a helper made elsewhere is also noticed. The helper lives on a persistent entity,
 * so OnDestroyed has to detach the handlers.
 */
using System.Numerics;
using Engine;
using Engine.UI.Panels;
using Sdk.Forms;
using Sdk.Push;

namespace Testers.Push;

internal sealed class FirebaseCloudMessagingTestUI : TesterPanel
{
    private static readonly PanelStyle heading = PanelStyle.Label with { FontSize = 22, IsBold = true };
    private static readonly PanelStyle button = PanelStyle.Button with { FontSize = 26, Height = 70 };

    public string _testTopic = "test_topic";
    /// <summary>
    /// Read only when Initialize is pressed, like the iOS topic below; a later change takes effect
    /// at the next press.
    /// </summary>
    public string _defaultAndroidTopic = "android_all";
    public string _defaultIosTopic = "ios_all";

    private readonly TestLog log = new("[FCM_TEST]");
    private Vector2 logScroll;
    /// <summary>
    /// The helper that has this panel's handlers, or null as long as none has been found.
    /// </summary>
    private FirebaseCloudMessagingHelper? bound;

    protected override void OnStart()
    {
        log.Write("FCM Test UI Ready");
        BindEvents();
    }

    protected override void OnFrame(float frameTime) => BindEvents();

    protected override void OnDestroyed()
    {
        // The helper can outlive the panel and would go on calling its handlers. There is nothing
        // to detach if none was bound or it no longer exists.
        if (bound.Exists())
            Unbind(bound);
    }

    protected override void Write(PanelWriter panel)
    {
        if (Runtime.Current.Scenes.Find<SystemForm>() != null)
            return;   // hides the panel, because it would cover the form that it has opened
        NextSceneButton.Press(panel);
        // The log takes 30% of the height. At a height of 1000 the controls run from 20 to 660 and
        // the log from 680 to 980, with gaps of 20.
        var logHeight = panel.Height * 0.3f;
        using (panel.Area(new Rect(20, 20, panel.Width - 40, panel.Height - logHeight - 60)))
        {
            panel.Label("Firebase Cloud Messaging Test", heading);
            using (panel.Row())
            {
                // Two columns of 47% fit beside each other within the margins: at a width of 1000
                // they take 940 of 960.
                using (panel.Column(panel.Width * 0.47f))
                    WriteCore(panel);
                using (panel.Column(panel.Width * 0.47f))
                    WriteTopics(panel);
            }
        }
        using (panel.Area(new Rect(20, panel.Height - logHeight - 20, panel.Width - 40, logHeight)))
        {
            using (panel.Row())
            {
                panel.Label("Log", heading);
                panel.FlexibleSpace();
                if (panel.Button("Clear", button with { Height = 40 }, 100))
                    log.Clear();
            }
            using (panel.Scroll(ref logScroll))
                panel.Label(log.Text, PanelStyle.Label with { FontSize = 20, Wraps = true, HasTags = false });
        }
    }

    /// <summary>
    /// Tokens pass through here before they are logged, so that the log gets the masked form. Null
    /// and empty both give "(none)".
    /// </summary>
    private static string ShortenForLog(string? token) => string.IsNullOrEmpty(token) ? "(none)" : FirebaseCloudMessagingHelper.MaskToken(token)!;

    private static string Say(bool isDone) => isDone ? "Success" : "Failed";

    private void WriteCore(PanelWriter panel)
    {
        panel.Label("Core", heading);
        if (panel.Button("Initialize", button))
            Initialize();
        if (panel.Button("Get Token", button))
        {
            log.Write("Getting token...");
            // An empty token means failure here, so it is tested before ShortenForLog could turn
            // it into "(none)".
            EnsurePushComponent().GetToken(token => log.Write($"Token: {(string.IsNullOrEmpty(token) ? "Failed to get" : ShortenForLog(token))}"));
        }
        if (panel.Button("Check Status", button))
            CheckStatus();
        panel.Label("Permission", heading);
        if (panel.Button("Request Permission", button))
        {
            log.Write("Requesting permission...");
            EnsurePushComponent().RequestNotificationPermission(status => log.Write($"Permission result: {status}"));
        }
        if (panel.Button("Open Settings", button))
        {
            log.Write("Opening notification settings...");
            EnsurePushComponent().OpenNotificationSettings(status => log.Write($"Returned from settings: {status}"));
        }
    }

    private void WriteTopics(PanelWriter panel)
    {
        panel.Label($"Topic: {_testTopic}", heading);
        if (panel.Button("Subscribe Topic", button))
            Change($"Subscribing to '{_testTopic}'...", $"Subscribe '{_testTopic}'", done => EnsurePushComponent().SubscribeToTopic(_testTopic, done));
        if (panel.Button("Subscribe (+ Permission)", button))
            Change($"Subscribing to '{_testTopic}' with permission check...", $"Subscribe '{_testTopic}'", done => EnsurePushComponent().SubscribeToTopicWithPermission(_testTopic, done));
        if (panel.Button("Unsubscribe Topic", button))
            Change($"Unsubscribing from '{_testTopic}'...", $"Unsubscribe '{_testTopic}'", done => EnsurePushComponent().UnsubscribeFromTopic(_testTopic, done));
        panel.Label("Default Topic", heading);
        if (panel.Button("Subscribe Default", button))
            Change("Subscribing to default topic...", "Subscribe default", done => EnsurePushComponent().SubscribeToDefaultTopic(done));
        if (panel.Button("Unsubscribe Default", button))
            Change("Unsubscribing from default topic...", "Unsubscribe default", done => EnsurePushComponent().UnsubscribeFromDefaultTopic(done));
    }

    /// <summary>
    /// Logs the start, then runs the given call at once with a callback that logs the outcome. For
    /// the topic "test_topic" the log gets "Subscribe 'test_topic': Success" or the same with
    /// "Failed".
    /// </summary>
    private void Change(string doing, string name, Action<Action<bool>> change)
    {
        log.Write(doing);
        change(isDone => log.Write($"{name}: {Say(isDone)}"));
    }

    private void Initialize()
    {
        log.Write("Initializing Firebase...");
        var push = EnsurePushComponent();
        // Comes before Initialize so that the helper already knows its default topics while it
        // starts.
        push.SetDefaultTopics(_defaultAndroidTopic, _defaultIosTopic);
        push.Initialize(isDone =>
        {
            log.Write($"Initialize: {Say(isDone)}");
            // The topics are reported only after a successful start, though they were handed over
            // before it.
            if (isDone)
                log.Write($"Default topics set - Android: {_defaultAndroidTopic}, iOS: {_defaultIosTopic}");
        });
    }

    /// <summary>
    /// Makes the helper if there is none yet, so the status can be that of a brand-new one.
    /// </summary>
    private void CheckStatus()
    {
        var push = EnsurePushComponent();
        // Written as one entry because this log puts the newest first; separate entries would show
        // the status from bottom to top.
        log.Write(string.Join('\n',
            "=== Status ===",
            "Platform: Editor/Other",
            $"Initialized: {push.IsInitialized}",
            $"Permission: {push.PermissionStatus}",
            $"HasToken: {push.HasToken}",
            $"Token: {ShortenForLog(push.Token)}"));
    }

    /// <summary>
    /// Gives back the known helper or adds a new one to the persistent scene, so that it survives a
    /// change of scene.
    /// </summary>
    private FirebaseCloudMessagingHelper EnsurePushComponent()
    {
        if (FirebaseCloudMessagingHelper.Instance is { } known)
            return known;
        var made = Runtime.Current.Scenes.Persistent.Add(new Entity(nameof(FirebaseCloudMessagingHelper))).Add(new FirebaseCloudMessagingHelper());
        // Binds now instead of at the next frame, so that events raised by the caller's very next
        // call are logged too.
        BindEvents();
        return made;
    }

    /// <summary>
    /// Does nothing while there is no helper or the current one is already bound. It runs on each
    /// frame, so without the second test the handlers would pile up and one event would be logged
    /// many times.
    /// </summary>
    private void BindEvents()
    {
        if (FirebaseCloudMessagingHelper.Instance is not { } push || push == bound)
            return;
        bound = push;
        push.OnTokenReceived += OnToken;
        push.OnMessageReceived += OnMessage;
        push.OnPermissionChanged += OnPermission;
        push.OnError += OnError;
        log.Write("Events bound to Helper");
    }

    /// <summary>
    /// Must list the same events and handlers as BindEvents; one added only there would stay
    /// attached.
    /// </summary>
    private void Unbind(FirebaseCloudMessagingHelper push)
    {
        push.OnTokenReceived -= OnToken;
        push.OnMessageReceived -= OnMessage;
        push.OnPermissionChanged -= OnPermission;
        push.OnError -= OnError;
    }

    private void OnToken(string token) => log.Write($"[EVENT] Token: {ShortenForLog(token)}");

    private void OnMessage(FirebaseMessage message) => log.Write($"[EVENT] Message: {message.Title}\n  Body: {message.Body}\n  Data: {message.Data}");

    private void OnPermission(NotificationPermissionStatus status) => log.Write($"[EVENT] Permission changed: {status}");

    private void OnError(string text) => log.Write($"[ERROR] {text}");
}
