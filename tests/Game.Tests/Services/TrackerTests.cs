using System.Globalization;
using System.Text.Json.Nodes;
using Game.Platform.Accounts;
using Game.Services.Consent;
using Game.Tests.Data;
using Game.Tests.Logs;
using Sdk.Ads.Reports;
using Sdk.Analytics;
using Sdk.Push;
using Sdk.Remote;
using Sdk.Consent;

namespace Game.Tests.Services;

public sealed class TrackerTests
{
    private const string Receipt = """{"Payload":"{\"json\":\"words\",\"signature\":\"sign\"}"}""";

    private TemporaryFolder folder = null!;
    private CollectorWire wire = null!;
    private SavedPlayer player = null!;
    private ATracking hub = null!;

    [SetUp]
    public void Start()
    {
        folder = new TemporaryFolder();
        wire = CollectorWire.Lay();
        player = new SavedPlayer(folder.Path);
        AnalyticsServices.Current = new AnalyticsServices();
        hub = player.Game.Place(new ATracking());
    }

    [TearDown]
    public void End()
    {
        player.Dispose();
        CollectorWire.Cut();
        folder.Dispose();
    }

    public static IEnumerable<TestCaseData> Reports()
    {
        yield return Report("Login", hub => hub.LogEvent(new EventParam(false, "Login")),
            "Firebase: login", "Facebook: fb_mobile_activate_app", "AppsFlyer: af_login", "GameAnalytics: design id=event:login value=0");
        yield return Report("FirstOpen", hub => hub.LogEvent(new EventParam(true, "FirstOpen")), "GameAnalytics: design id=event:firstopen value=0");
        yield return Report("QuestDaily", hub => hub.LogEvent(new EventParam(false, "QuestDaily", 2, Param2: "3")),
            "Firebase: af_quest_daily", "AppsFlyer: af_quest_daily", "GameAnalytics: design id=event:questdaily:3 value=2");
        yield return Report("training", hub => hub.LogEvent(new EventParam(false, "BaseCampTraining", 0, "S", "4", "9903", "20")),
            "Firebase: af_training_basecamp type=S levelup_triyng=4 using_goods=9903 using_count=20",
            "AppsFlyer: af_training_basecamp type=S levelup_triyng=4 using_goods=9903 using_count=20",
            "GameAnalytics: design id=event:basecamptraining:s:4 value=0");
        yield return Report("step", hub => hub.LogStep("launch:Table"), "GameAnalytics: design id=ob:launch:table");
        yield return Report("dungeon", hub => hub.LogProgressionComplete(new ContentsParam("Dungeon", "7", Score: 100)),
            "Firebase: af_level_archived af_level=0007", "GameAnalytics: progression complete 1=Dungeon 2=7 3= score=100");
        yield return Report("advertisement", hub => hub.LogProgressionComplete(new ContentsParam("Ad", "1002")),
            "Firebase: view_promotion promotion_name=Ad", "GameAnalytics: dimension 1 value=UserAd", "GameAnalytics: progression complete 1=Ad 2=1002 3= score=0");
        yield return Report("currency", hub => hub.LogCurrencySpent(new CurrencyParam("Cash", 30, "InApp", "EnterDungeon")),
            "GameAnalytics: resource sink currency=Cash amount=30 item_type=InApp item_id=EnterDungeon");
        yield return Report("top dungeon", hub => hub.LogScore(new ScoreParam("TopDungeon", 1)),
            "Firebase: af_level_achieved_0001", "Firebase: af_level_achieved af_level=1", "Facebook: fb_mobile_level_achieved value=1",
            "AppsFlyer: af_level_achieved_0001", "AppsFlyer: af_level_achieved af_level=1",
            "GameAnalytics: dimension 2 value=Chapter1", "GameAnalytics: design id=top:topdungeon value=1");
        yield return Report("top combat", hub => hub.LogScore(new ScoreParam("TopCombat", 1500)),
            "Firebase: post_score score=1500", "GameAnalytics: design id=top:topcombat value=1500");
        yield return Report("purchase", hub => hub.LogPurchase(new InAppPurchaseParam("USD", 9.99m, "$9.99", "com.ambergate.kova.vipn1", "Pack", "T1", Receipt)),
            "Firebase: purchase transaction_id=T1 value=9.99 currency=USD items=[{\"item_id\":\"com.ambergate.kova.vipn1\",\"item_name\":\"Pack\",\"price\":9.99,\"quantity\":1}]",
            "Firebase: purchase transaction_id=T1 affiliation=Default currency=USD custom_price=9.99",
            "Facebook: purchase amount=9.99 currency=USD mygame_packagename=com.ambergate.kova.vipn1",
            "AppsFlyer: af_purchase af_revenue=9.99 af_currency=USD af_quantity=1 af_content_id=com.ambergate.kova.vipn1 af_order_id=T1",
            "AppsFlyer: af_purchase_newbiepack af_content_id=com.ambergate.kova.vipn1 custom_price=9.99 af_currency=USD af_quantity=1",
            "GameAnalytics: dimension 1 value=UserIAP",
            "GameAnalytics: business currency=USD amount=999 item_type=IAP item_id=com.ambergate.kova.vipn1 cart_type=Default receipt=words signature=sign");
        yield return Report("web store", hub => hub.LogPurchase(new InAppPurchaseParam("USD", 9.99m, "", "com.ambergate.kova.vipn1", "Pack", "T1", "", "orvell")),
            "Firebase: af_web_purchase transaction_id=T1 value=9.99 currency=USD items=[{\"item_id\":\"com.ambergate.kova.vipn1\",\"item_name\":\"Pack\",\"price\":9.99,\"quantity\":1}]",
            "AppsFlyer: af_web_purchase af_revenue=9.99 af_currency=USD af_quantity=1 af_content_id=com.ambergate.kova.vipn1 af_order_id=T1");

        static TestCaseData Report(string name, Action<ITracker> report, params string[] expected) => new TestCaseData(report, expected).SetArgDisplayNames(name);
    }

    [TestCaseSource(nameof(Reports))]
    public void Each_service_hears_what_it_wants_in_its_own_words(Action<ITracker> report, string[] expected)
    {
        Agree();
        AddTrackers();
        report(hub);
        player.Game.Step(5);
        Assert.That(Told, Is.Empty, "nobody has signed in");
        player.Login();
        player.Game.Step(5);
        Assert.That(Told.Where(IsReport), Is.EquivalentTo(expected));
    }

    [Test]
    public void Who_has_paid_once_stays_a_payer()
    {
        Agree();
        AddTrackers();
        player.Login();
        hub.LogEvent(new EventParam(true, "Signup"));
        hub.LogPurchase(new InAppPurchaseParam("USD", 1, "$1", "gems", "Gems", "T1", "no receipt"));
        player.Game.ExpectError("Receipt Parsing Error");
        hub.LogProgressionComplete(new ContentsParam("Ad", "1002"));
        player.Game.Step(5);
        Assert.That(Told.Where(call => call.Contains("dimension 1")), Is.EqualTo(new[] { "GameAnalytics: dimension 1 value=UserFree", "GameAnalytics: dimension 1 value=UserIAP" }));
    }

    [TestCase(false, false, "")]
    [TestCase(true, false, "Firebase GameAnalytics")]
    [TestCase(true, true, "Firebase Facebook AppsFlyer GameAnalytics")]
    public void Nobody_hears_what_the_player_has_not_agreed_to(bool agrees, bool allowsAdvertising, string services)
    {
        AgreementPrefs.SaveAgreement(agrees, agrees, optional: false);
        if (allowsAdvertising)
            QelAdMediationNativeManager.Instance.Init(null);
        AddTrackers();
        player.Login();
        hub.LogEvent(new EventParam(false, "Login"));
        player.Game.Step(1);
        MaxFirebaseAnalytics.LogInitialized();
        player.Game.Step(5);
        Assert.That(Told.Contains("Firebase: max_initialized"), Is.EqualTo(agrees), "the mediation of advertisements speaks through the same tracker");
        Assert.That(string.Join(' ', wire.Collector.Arrivals.Select(arrival => arrival.From).Distinct()), Is.EqualTo(services));
        if (agrees)
            Assert.That(Told, Has.Some.EqualTo($"Firebase: set consent ad_personalization={Word} ad_storage={Word} analytics_storage=granted ad_user_data={Word}"));
    }

    [TestCase("ko", "en", false, ExpectedResult = false)]
    [TestCase("ko", "en", true, ExpectedResult = true)]
    [TestCase("en", "ko", false, ExpectedResult = true, Description = "he has agreed to all at once")]
    public bool An_answer_counts_in_every_language(string asked, string now, bool optional)
    {
        QelAdMediationNativeManager.Instance.Init(null);
        CultureInfo.CurrentUICulture = new CultureInfo(asked);
        AgreementPrefs.SaveAgreement(terms: true, privacy: true, optional);
        CultureInfo.CurrentUICulture = new CultureInfo(now);
        return AgreementPrefs.AllowsAdvertising;
    }

    [Test]
    public void Whoever_goes_over_to_another_account_is_known_by_it()
    {
        Agree();
        AddTrackers();
        player.Login();
        player.Game.Step(1);
        player.SwitchTo("anna");
        hub.LogEvent(new EventParam(false, "Login"));
        player.Game.Step(5);
        Assert.That(Told.Where(call => call.Contains("user_id=") || call.Contains("login")).Skip(3), Is.EquivalentTo(new[]
        {
            $"Firebase: set user id user_id={AuthService.UserId}", "Firebase: login",
            $"AppsFlyer: set customer user id user_id={AuthService.UserId}", "AppsFlyer: af_login",
            $"GameAnalytics: set custom user id user_id={AuthService.UserId}", "GameAnalytics: design id=event:login value=0",
        }));
    }

    [Test]
    public void A_view_of_a_service_stops_the_game_and_gives_it_back_its_pace()
    {
        var (facebook, messages) = (new ViewService(), new Messages());
        AnalyticsServices.Current = new AnalyticsServices { Facebook = facebook, Messaging = messages };
        Agree();
        AddTrackers();
        player.Login();
        player.Game.Step(1);
        var clock = player.Game.Runtime.Clock;
        clock.TimeScale = 0.3333f;
        facebook.Hide(true);
        facebook.Hide(true);
        Assert.That(clock.TimeScale, Is.Zero);
        facebook.Hide(false);
        Assert.That(clock.TimeScale, Is.EqualTo(0.3333f));

        messages.Send("one");
        messages.Send("one");
        messages.Send("two");
        player.Game.Step(2);
        Assert.That(Told.Where(call => call.Contains("token")), Is.EqualTo(new[] { "AppsFlyer: update uninstall token token=one", "AppsFlyer: update uninstall token token=two" }));
    }

    [TestCase("""{"af_status":"ORGANIC","media_source":"friend"}""", "organic")]
    [TestCase("""{"af_status":"Non-organic","media_source":"friend"}""", "friend")]
    [TestCase("{}", "non_organic")]
    [TestCase("soon", null)]
    public void Where_the_player_comes_from_is_kept_for_ever(string data, string? expected)
    {
        AnalyticsSettings.Instance.conversionData = data;
        AppsFlyerInstallSource.Boot();
        player.Game.Runtime.Scenes.Persistent.Add(AppsFlyerObject.Build());
        var answers = new List<string?>();
        AppsFlyerInstallSource.WhenResolved(answers.Add, 20);
        player.Game.Step(expected == null ? 19 : 1);
        Assert.That(answers, Is.EqualTo(expected == null ? [] : new[] { expected }));
        player.Game.Step(2);
        Assert.That((answers.Single(), AppsFlyerInstallSource.Value), Is.EqualTo((expected, expected)));
        player.Game.Runtime.Scenes.FindByName("AppsFlyerObject")!.Send("onConversionDataSuccess", """{"media_source":"late"}""");
        Assert.That(AppsFlyerInstallSource.Value, Is.EqualTo(expected ?? "late"));
    }

    private static string Word => AgreementPrefs.AllowsAdvertising ? "granted" : "denied";

    private IEnumerable<string> Told => wire.Collector.Arrivals.Select(arrival =>
        $"{arrival.From}: {string.Join(' ', arrival.Fields.Select(value => $"{value.Key}={(value.Value is JsonArray list ? list.ToJsonString() : value.Value)}").Prepend(arrival.Name))}");

    // Whether a call reports something, and does not only set who the player is or what he has agreed to.
    private static bool IsReport(string call) => !call.Contains(": set ") && !call.Contains(": enable ") && !call.Contains("activate app") && !call.Contains("uncaught");

    private static void Agree()
    {
        AgreementPrefs.SaveAgreement(terms: true, privacy: true, optional: false);
        QelAdMediationNativeManager.Instance.Init(null);
    }

    private void AddTrackers()
    {
        foreach (var tracker in new Tracker[] { new AFirebase(), new AFacebook(), new AAppsFlyer(), new AGameAnalytics() })
            hub.Register(player.Game.Place(tracker));
    }

    private sealed class ViewService : IAnalyticsService
    {
        public event Action<bool>? GameHidden;

        public bool IsInitialized => true;

        public void Initialize(string userId) { }

        public void Report(string call, params IReadOnlyList<(string Key, object? Value)> values) { }

        public void Hide(bool isHidden) => GameHidden?.Invoke(isHidden);
    }

    private sealed class Messages : IPushMessaging
    {
        public event Action<string>? TokenReceived;

        public event Action<PushMessage>? MessageReceived
        {
            add { }
            remove { }
        }

        public bool IsThere => true;

        public Task<DependencyStatus> CheckDependencies() => Task.FromResult(DependencyStatus.Available);

        public Task<string> GetToken() => Task.FromResult("");

        public Task Subscribe(string topic) => Task.CompletedTask;

        public Task Unsubscribe(string topic) => Task.CompletedTask;

        public void Send(string token) => TokenReceived?.Invoke(token);
    }
}
