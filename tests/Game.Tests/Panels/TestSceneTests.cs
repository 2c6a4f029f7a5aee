/*
 * Opens the testers' scenes by name, as the command line does, presses their buttons and compares
 * the log lines and panel texts with what is expected. Open, Press, Write, Send and Answer act on
 * the game and let it run a little, so the scene has reacted when they return. Listen collects the
 * log messages in said, which Hears then searches. Each test has its own data folder and game, but
 * many SDK services are static, so End puts them back for the tests that follow.
 */
using Engine.Storage;
using Game.Tests.Ads;
using Game.Tests.Logs;
using Sdk.Ads;
using Sdk.Ads.Reports;
using Sdk.Analytics;
using Sdk.Consent;
using Sdk.Logs;
using Sdk.Push;
using Sdk.Remote;
using Sdk.Support;
using Testers;
using Testers.Ads;

namespace Game.Tests.Panels;

/// <summary>Uses each scene for testers from beginning to end, and reads what it shows.</summary>
public sealed class TestSceneTests
{
    /// <summary>
    /// The static defaults are remembered when the fixture is made, before a test can replace them,
    /// and End restores them.
    /// </summary>
    private readonly IPushMessaging usualMessaging = FirebaseCloudMessagingHelper.DefaultMessaging;
    private readonly Func<AdMediationNativePlugin> usualPlugin = QelAdMediationNativeManager.CreatePlugin;
    private readonly List<string> said = [];
    private TemporaryFolder folder = null!;
    private DataFolder data = null!;
    private TestGame game = null!;

    [SetUp]
    public void Begin()
    {
        // Listening starts before the game is made, so lines written during its start are caught
        // as well.
        Log.Written += Listen;
        folder = new TemporaryFolder();
        data = new DataFolder(folder.Path);
        game = new TestGame(options: new RuntimeOptions { DataFolder = data });
        game.Runtime.Screen.SetWindow(1920, 5000);   // the window is so high that nothing has to be scrolled
        // The folder is new and has no such file yet. The test that needs remote values writes it
        // first.
        FirebaseRemoteConfigHelper.Instance = new FirebaseRemoteConfigHelper(new FileRemoteConfig(Path.Combine(folder.Path, "remote.json")));
    }

    [TearDown]
    public void End()
    {
        FirebaseCloudMessagingHelper.DefaultMessaging = usualMessaging;
        AnalyticsServices.Current = new AnalyticsServices();
        game.Dispose();
        folder.Dispose();
        Log.Written -= Listen;
        CollectorWire.Cut();
        QelMaxHelper.Network = null;
        (MaxFirebaseAnalytics.Service, MaxFirebaseAnalytics.DebugLog) = (null, false);
        (PrivacyConsent.Platform, PrivacyConsent.TestDevices) = (new StoredConsent(isNeeded: false), null);
        QelAdMediationNativeManager.CreatePlugin = usualPlugin;
    }

    [Test]
    public void The_command_line_names_a_scene_or_hears_which_there_are()
    {
        // Without --scene there is no scene to open, and the result is null. An unknown name
        // throws, with the known scenes in the message, and so does a push whose word is not of
        // the form key=value.
        Assert.That(TesterOptions.FindScene(["--profile", "two"]) == null);
        Assert.That(() => { TesterOptions.FindScene(["--scene", "nowhere"]); }, Throws.ArgumentException.With.Message.Contains("HelpDeskScene"));
        Assert.That(() => TesterOptions.Send(data, ["--push", "hello"]), Throws.ArgumentException);
    }

    [Test]
    public void Five_scenes_lead_to_each_other_in_a_ring()
    {
        Open("ATTScene");
        Assert.That(said, Has.Member("[ATTTester] iOS 플랫폼에서만 동작합니다."));
        var visited = new List<string>();
        // Five presses lead through the four other scenes and back to the first. The newest scene
        // is the last in Loaded.
        for (var i = 0; i < 5; i++)
        {
            Press("Next Scene");
            visited.Add(game.Runtime.Scenes.Loaded[^1].Key);
        }
        Assert.That(visited, Is.EqualTo(new[] { "FirebaseCloudMessagingScene", "FirebaseCrashlyticsScene", "FirebaseRemoteConfigScene", "GooglePlayGameServiceScene", "ATTScene" }));
        // If scenes were left behind, the five presses would have raised this count above two.
        Assert.That(game.Runtime.Scenes.Loaded, Has.Count.EqualTo(2), "the one before is gone");
    }

    [Test]
    public void Messages_from_the_command_line_reach_the_running_program()
    {
        Open("FirebaseCloudMessagingScene");
        // Pressed before Initialize on purpose: there is no token yet, and the scene has to say
        // so.
        Press("Get Token");
        Hears("[FCM_TEST] Token: Failed to get", "[FCM_TEST] Events bound to Helper");
        game.Step(1);
        Press("Initialize");
        game.Step(1);
        // The scene shows only the ends of the token: "local-" with the first 4 characters of the
        // device id, then the last 10.
        var token = $"local-{data.DeviceId[..4]}...{data.DeviceId[^10..]}";
        Hears($"[FCM_TEST] [EVENT] Token: {token}", "[FCM_TEST] Initialize: Success", "[FCM_TEST] Default topics set - Android: android_all, iOS: ios_all");
        Assert.That(said, Has.None.Contains(data.DeviceId), "no log has the whole token");

        // Title and body have lines of their own, while the other keys are listed as data in the
        // order given.
        Send("title=Hello", "body=Your boots are ready", "gift=5", "from=Spanner");
        Hears("[FCM_TEST] [EVENT] Message: Hello\n  Body: Your boots are ready\n  Data: [gift, 5], [from, Spanner]");
        // Nobody has subscribed to the topic yet, so this message must not arrive. The same goes
        // for the one sent after unsubscribing.
        Send("topic=test_topic", "title=Too early");
        Press("Subscribe (+ Permission)");
        game.Step(0.5);
        // Subscribing waits for the permission, so the form has to be answered before the next
        // message is sent.
        game.Tap(game.Find<NotificationForm>()!.btnYes);
        Send("topic=test_topic", "title=In time");
        Press("Unsubscribe Topic");
        Send("topic=test_topic", "title=Too late");
        // Skips the greeting from above, which had no topic. Of the three messages to the topic
        // only the middle one is left.
        Assert.That(said.Where(line => line.Contains("[EVENT] Message")).Skip(1), Is.EqualTo(new[] { "[FCM_TEST] [EVENT] Message: In time\n  Body: \n  Data: " }));

        foreach (var button in new[] { "Subscribe Topic", "Subscribe Default", "Unsubscribe Default", "Request Permission", "Check Status", "Open Settings" })
            Press(button);
        // The last button has opened the settings page. Only going back from it brings the line
        // about the return.
        game.Step(0.5);
        game.Tap(game.Find<NotificationPage>()!.btnBack);
        Hears("[FCM_TEST] Subscribe 'test_topic': Success", "[FCM_TEST] Subscribe default: Success", "[FCM_TEST] Unsubscribe default: Success",
            "[FCM_TEST] Permission result: Granted", "[FCM_TEST] [EVENT] Permission changed: Granted", "[FCM_TEST] Returned from settings: Granted",
            $"[FCM_TEST] === Status ===\nPlatform: Editor/Other\nInitialized: True\nPermission: Granted\nHasToken: True\nToken: {token}");
    }

    [Test]
    public void Remote_values_are_fetched_read_and_watched()
    {
        folder.Write("remote.json", """{ "MIN_VERSION": "1.0" }""");
        Open("FirebaseRemoteConfigScene");
        // The buttons are pressed in an order that meets each refusal first: not initialized, then
        // no keys before anything is activated, then no key name.
        Press("Get All Keys");
        Hears("[RemoteConfigTest] Not initialized. Click 'Initialize' first.");
        Press("Initialize (Callback)");
        Press("Initialize (Async)");
        Hears("[RemoteConfigTest] Initialize SUCCESS", "[RemoteConfigTest] Initialize SUCCESS (async)");
        Press("Get All Keys");
        Press("Fetch");
        Press("Activate");
        Press("Fetch & Activate");
        Press("Get All Keys");
        Press("Get Value");
        Hears("[RemoteConfigTest] No keys found. Try Fetch & Activate first.", "[RemoteConfigTest] Fetch SUCCESS", "[RemoteConfigTest] Last Fetch Status: Success",
            "[RemoteConfigTest] Activate completed. Changed: True", "[RemoteConfigTest] === All Keys (1) ===", "[RemoteConfigTest]   [Remote] MIN_VERSION = 1.0",
            "[RemoteConfigTest] Please enter a key name.");
        // The field lies 100 to the right of its label.
        Write("Key:", 100, "MIN_VERSION");
        Press("Get Value");
        Hears("[RemoteConfigTest] Value: 1.0", "[RemoteConfigTest] Source: Remote");

        Press("☐ Auto Fetch on Update");
        folder.Write("remote.json", """{ "MIN_VERSION": "2.0" }""");
        // Moves the time of the file far from that of the first write, which may be only moments
        // ago, so that the change can be noticed by it.
        File.SetLastWriteTimeUtc(Path.Combine(folder.Path, "remote.json"), new DateTime(2030, 1, 1, 0, 0, 0, DateTimeKind.Utc));
        // Time for the change to be noticed and, with the box ticked, fetched without another
        // press.
        game.Step(3);
        Press("Get Value");
        // The label carries the state of the box, so finding the ticked one also proves that the
        // first press worked.
        Press("☑ Auto Fetch on Update");
        Hears("[RemoteConfigTest] Auto-fetch on config update: ENABLED", "[RemoteConfigTest] [Real-time] Config updated! Keys: MIN_VERSION", "[RemoteConfigTest] Value: 2.0",
            "[RemoteConfigTest] Auto-fetch on config update: DISABLED");
        Assert.That(game.Runtime.ShowsInPanels("Real-time Updates: 1"));
    }

    [Test]
    public void The_older_logs_reach_the_collector_by_every_button()
    {
        var wire = CollectorWire.Lay();
        Open("BILogScene");
        Press("SendAccessLog");
        Hears("[QelBILogHelper] 먼저 Initialize를 실행하세요!");
        Press("Initialize");
        // The field already holds test_user_123, and typing adds the 4. The arrivals below
        // therefore prove that the edited id is used.
        Write("User ID:", 400, "4");
        foreach (var button in new[] { "SendAccessLog", "SendRegisterLog", "SendPaymentLog", "SendStatsLog", "SendUserActionLog",
            "QueueAccessLog", "QueueRegisterLog", "QueuePaymentLog", "QueueStatsLog", "QueueUserActionLog", "FlushLogs (Bulk 전송)" })
        {
            Press(button);
        }
        // The first five were sent one by one and the same five again from the queue, in the order
        // of the buttons.
        Assert.That(wire.Collector.Arrivals.Select(arrival => arrival.Name), Is.EqualTo(new[]
        {
            "access", "register", "11000", "level_up", "button_click", "access", "register", "11000", "level_up", "button_click",
        }));
        Assert.That(wire.Collector.Arrivals.Select(arrival => arrival.UserId).Distinct(), Is.EqualTo(new[] { "test_user_1234" }));
        // Ten presses queue 100 logs, which fills the queue and sends it. Requests: 5 single, 1
        // flush and 1 full queue make 7. Arrivals: 10 + 100 = 110.
        for (var i = 0; i < 10; i++)
            Press("10개 랜덤 로그 큐잉");
        Assert.That((wire.Requests.Count, wire.Collector.Arrivals.Count, QelBILogHelper.Instance.QueueCount), Is.EqualTo((7, 110, 0)));
        Assert.That(game.Runtime.ShowsInPanels("현재 큐 크기: <b>0</b> / 100"));
    }

    [Test]
    public void The_form_for_help_opens_with_what_the_tester_has_written()
    {
        var opened = new List<string>();
        game.Runtime.Application.AddressOpened += opened.Add;
        // This instance is shared, so its addresses are emptied again before the last check, which
        // may fail.
        var desk = HelpDeskConfig.Instance;
        (desk.globalUrl, desk.krUrl) = ("https://help.example/", "https://help-kr.example/");
        Open("HelpDeskScene");
        Press("Set Value & Reload");
        Assert.That(opened, Is.Empty, "there is no value yet");
        Press("Global");
        Press("KR");
        // Chooses the field that the value is for and opens no page itself.
        Press("Title");
        Write("Value:", 300, "Lost boots");
        Press("Set Value & Reload");
        Press("Close");
        Press("Global");
        (desk.globalUrl, desk.krUrl) = ("", "");
        // Four pages have opened: Global, KR, KR again with the value, and Global after closing.
        // Closing forgets the value, so the last page is like the first. The space and the @ have
        // to be escaped in the address.
        Assert.That(opened.Select(page => (page.Contains("-kr."), page.Contains("12345"), page.Contains("Lost%20boots"), page.Contains("tester%40"))),
            Is.EqualTo(new[] { (false, false, false, true), (true, true, false, true), (true, true, true, true), (false, false, false, true) }));
    }

    [Test]
    public void An_advertisement_waits_for_the_player_to_come_back()
    {
        Open("AppOpenAdScene");
        // Nothing has been loaded, which the scene reports as not loaded and expired at once.
        Press("2. Show Ad");
        Press("MobileAds 초기화");
        Press("1. Load Ad");
        game.Step(3);
        Hears("[AppOpenAdTest] 광고 표시 불가 (loaded=False, expired=True)", "[AppOpenAdTest] MobileAds 초기화 완료: Ready",
            "[AppOpenAdTest] 로드 성공. Response: Kova House a99a99a99a99a901");
        // Coming back to the foreground shows the loaded advertisement, without a press on the
        // button.
        game.Runtime.Application.SetPaused(true);
        game.Runtime.Application.SetPaused(false);
        game.Step(0.1);
        Assert.That(game.Runtime.ShowsInPanels("2. Show Ad"), Is.False, "the panel has made room");
        Viewer.Watch(game.Runtime);
        // Closing the advertisement starts the next load, which needs this time to finish.
        game.Step(3);
        Hears("[AppOpenAdTest] App State changed to: Foreground", "[AppOpenAdTest] App Open Ad 표시", "[AppOpenAdTest] [Opened] 전체화면 열림",
            "[AppOpenAdTest] [Impression] 노출 기록됨", "[AppOpenAdTest] [Paid] 8120 USD", "[AppOpenAdTest] [Closed] 전체화면 닫힘 → 재로드", "[AppOpenAdTest] App Open Ad 제거");

        Assert.That(game.Runtime.ShowsInPanels("상태: <color=green>광고 준비됨</color>"));
        // One frame of four hours is enough to let the loaded advertisement expire.
        game.Runtime.RunFrame(4 * 60 * 60);
        game.Step(0.1);
        Assert.That((game.Runtime.ShowsInPanels("상태: <color=red>광고 없음</color>"), game.Runtime.ShowsInPanels("만료: <color=red>만료됨</color>")), Is.EqualTo((true, true)));
        // It is still loaded but too old, so it is refused. It is then destroyed, and the last
        // button loads a new one and shows it at once.
        Press("2. Show Ad");
        Press("4. Destroy Ad");
        Press("3. Load & Show");
        game.Step(3);
        Viewer.Watch(game.Runtime);
        Hears("[AppOpenAdTest] 광고 표시 불가 (loaded=True, expired=True)", "[AppOpenAdTest] 로드 성공, 바로 표시합니다...");
    }

    [Test]
    public void The_mediation_is_started_asked_and_watched()
    {
        // Lets the logs of this scene end at a collector in the same process.
        CollectorWire.Lay();
        Open("AdMediationScene");
        Press("보상형 지면 (RV+INT)");
        Press("광고 ID 확인 (GAID/IDFA)");
        Press("테스트 기기 등록 (1개)");
        AdTestConfig.TEST_DEVICE_IDS = [];
        // The label counts the ids, so the panel must be drawn again before the button with 0 can
        // be found.
        game.Step(0.1);
        Press("테스트 기기 등록 (0개)");
        Press("Firebase 초기화");
        Press("Max SDK 초기화 (워터폴)");
        game.Step(8);
        // The second press must be answered with a notice instead of another start.
        Press("Max SDK 초기화 (워터폴)");
        Hears("[AdMediationTest] SDK 미초기화", "[AdMediationTest] 등록된 테스트 기기 ID 없음", "[AdMediationTest] Firebase 초기화 완료 - Analytics 로깅 활성화",
            "[AdMediationTest] Facebook SDK 초기화 완료", "[AdMediationTest] 이미 초기화됨");
        Assert.That(game.Runtime.ShowsInPanels("로드 상태: 리워드[O] 전면[O] 배너[O]"));
        Press("전체 로드 상태 확인");
        Hears("[AdMediationTest] === 로드 상태 ===", "[AdMediationTest] 배너: True");

        foreach (var (button, name) in new[] { ("보상형 지면 (RV+INT)", "보상형"), ("전면 지면 (INT+AO+BN)", "전면") })
        {
            // Both rounds expect similar lines, so those of the first must not count for the
            // second.
            said.Clear();
            Press(button);
            Assert.That(Viewer.Watch(game.Runtime));
            game.Step(2);
            Hears($"[AdMediationTest] Revenue 경쟁 Show: {name}", "[AdMediationTest] 결과: SHOWN_SUCCESS");
            // Only the rewarded placement may grant a reward. The full-screen one must end without
            // it.
            Assert.That(said.Contains("[AdMediationTest] 보상 지급!"), Is.EqualTo(name == "보상형"));
        }
        game.Step(8);
        Press("배너 보이기");
        Press("배너 숨기기");
        Press("미디에이션 디버거 열기");
        Hears("[AdMediationTest] 배너 보이기 (placementId=201)", "[AdMediationTest] 배너 숨김");
        Assert.That(said.Where(line => line.StartsWith("[AdMediationTest] [AD]", StringComparison.Ordinal)), Is.Not.Empty);
    }

    [Test]
    public void The_player_can_be_asked_for_consent_in_every_way()
    {
        Open("AdMediationScene");
        // Consent is not required at first, so the privacy form has nothing to ask until the EEA
        // is simulated.
        Press("UMP 업데이트");
        Press("Privacy Options 폼");
        Hears("[AdMediationTest]   ConsentStatus: NotRequired", "[AdMediationTest] Privacy Options 폼이 필요하지 않음 (GDPR 지역이 아님)");
        Press("☐ EEA 지역 시뮬레이션");
        // The answers alternate between no and yes, so CanRequestAds has to change each time. An
        // answer that was not taken over would show at the next step.
        Answer("EEA 테스트", yes: false, "[AdMediationTest] EEA 테스트 완료", "[AdMediationTest]   CanRequestAds: False", "[AdMediationTest]   PrivacyOptions: Required");
        Answer("Privacy Options 폼", yes: true, "[AdMediationTest] Privacy Options 폼 닫힘", "[AdMediationTest]   CanRequestAds: True");
        Answer("강제 폼 표시", yes: false, "[AdMediationTest] 폼 표시 완료!", "[AdMediationTest] CanRequestAds: False");
        Answer("전체 플로우 (GDPR→ATT)", yes: true, "[AdMediationTest] Consent Flow 완료", "[AdMediationTest]   광고 요청 가능: True");
        Press("UMP 전체 리셋");
        // After the reset the start reports that no ads may be requested, although the form is
        // answered with yes. That answer shows in the lines about MAX and the status below.
        Answer("CMP 초기화 (테스터)", yes: true, "[AdMediationTest] CMP 초기화 완료, 광고요청가능: False", "[AdMediationTest] 동의 폼 닫힘");
        Press("MAX에 적용");
        Press("UMP 상태 로그");
        Hears("[AdMediationTest] MAX SDK에 동의 상태 적용됨 - HasConsent: True", "[AdMediationTest] ConsentStatus: Obtained");
    }

    [Test]
    public void An_advertisement_stands_in_the_world()
    {
        Open("AdMediationScene");
        // The first three presses come before the start and have to be refused, each with its own
        // reason.
        Press("테스트 지면 생성");
        Press("지면 재동기화");
        Press("Anzu 종료");
        Press("Anzu 초기화");
        Press("Anzu 초기화");
        game.Step(2);
        game.Runtime.Application.SetPaused(true);
        // The SDK pauses together with the game, so no placement can be made now. The same press
        // works after the return.
        Press("테스트 지면 생성");
        game.Runtime.Application.SetPaused(false);
        Press("테스트 지면 생성");
        // Time for the placement to be filled and seen, so that the status below counts one
        // impression.
        game.Step(4);
        Press("연결 상태 확인");
        Press("지면 재동기화");
        Press("테스트 지면 제거");
        Press("Anzu 종료");
        Hears("[AdMediationTest] [Anzu] SDK가 Active가 아닙니다 (현재 Disabled). 먼저 초기화하세요", "[AdMediationTest] [Anzu] 지면이 없습니다. 먼저 테스트 지면을 만드세요",
            "[AdMediationTest] [Anzu] 이미 종료 상태", "[AdMediationTest] [Anzu] 이미 초기화됨 (State: Active)", "[AdMediationTest] [Anzu] 광고 준비 완료 (OnLogicReady) — 서버 연결 성공",
            "[AdMediationTest] [Anzu] SDK가 Active가 아닙니다 (현재 Paused). 먼저 초기화하세요", "[AdMediationTest] [Anzu] 노출 집계됨 (OnChannelImpression)",
            "[AdMediationTest]   - AnzuTestPlacement ch1 init:True 노출:1 빈응답:0 가시성:1.00", "[AdMediationTest] [Anzu] 테스트 지면 제거", "[AdMediationTest] [Anzu] 종료됨 — State: Disabled");
    }

    /// <summary>
    /// FindScene returns the action that opens the scene, which is called here. The scene is there
    /// after the short step.
    /// </summary>
    private void Open(string scene)
    {
        TesterOptions.FindScene(["--scene", scene])!();
        game.Step(0.2);
    }

    private void Press(string text) => game.Runtime.PressInPanel(text);

    /// <summary>
    /// Taps beside the label to put the cursor into the field, then types. The text is added to
    /// what the field holds, and the step lets the panel take it over.
    /// </summary>
    private void Write(string label, float right, string text)
    {
        game.Runtime.PressInPanel(label, right);
        game.Runtime.Input.Type(text);
        game.Step(0.1);
    }

    /// <summary>
    /// Goes the way of a second program start: the message is left in the data folder, where the
    /// running game finds it within the next second.
    /// </summary>
    private void Send(params string[] words)
    {
        Assert.That(TesterOptions.Send(data, ["--push", .. words]));
        game.Step(1);
    }

    /// <summary>
    /// Forgets the earlier lines first, so the expected ones must come from this press and its
    /// answer. Fails with the name of the button if no form appears.
    /// </summary>
    private void Answer(string button, bool yes, params string[] lines)
    {
        said.Clear();
        Press(button);
        var form = game.Find<ConsentForm>() ?? throw new AssertionException($"'{button}' asks nothing");
        game.Tap(yes ? form.btnYes : form.btnNo);
        game.Step(0.1);
        Hears(lines);
    }

    /// <summary>
    /// Each line must equal a whole message. Order and number are not checked, so a test that cares
    /// about them looks at said itself. On failure everything that was said is printed.
    /// </summary>
    private void Hears(params string[] lines) =>
        Assert.That(lines.Except(said), Is.Empty, string.Join('\n', said));

    private void Listen(LogEntry entry) => said.Add(entry.Message);
}
