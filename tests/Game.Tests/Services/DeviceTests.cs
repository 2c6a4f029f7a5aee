using Game.Services.Device;
using Sdk.Consent;
using Sdk.Rating;

namespace Game.Tests.Services;

public sealed class DeviceTests
{
    private TestGame game = null!;

    [SetUp]
    public void Start() => game = new TestGame();

    [TearDown]
    public void End() => game.Dispose();

    [Test]
    public void The_pad_shakes_unless_the_player_has_switched_it_off()
    {
        var haptic = game.Place(new AHaptic());
        haptic.HeavyImpact();
        haptic.Fire();
        Assert.That(game.Runtime.Input.PadShake, Is.EqualTo(0.7f), "a light shake does not end a heavy one");
        game.Step(1);
        Assert.That(game.Runtime.Input.PadShake, Is.Zero);
        haptic.SetEnabled(false);
        game.Place(new AHaptic()).Vibrate();
        Assert.That(game.Runtime.Input.PadShake, Is.Zero, "the switch is stored");
    }

    [Test]
    public void The_player_is_asked_for_a_rating_until_he_has_seen_the_form()
    {
        var (shown, done) = (0, 0);
        var review = game.Place(new AReview());
        Request();
        review.ShowForm = () => ++shown == 1 ? Task.FromException(new TimeoutException("no form")) : Task.CompletedTask;
        for (var i = 0; i < 3; i++)
            Request();
        Assert.That((shown, done), Is.EqualTo((2, 1)));

        void Request()
        {
            review.RequestReview(() => done++);
            game.Run(review.Ask());
        }
    }

    [Test]
    public void Who_rates_the_game_comes_to_the_page_for_it_and_is_thanked()
    {
        const string Page = "https://store.example/rate";
        var opened = "";
        game.Runtime.Application.AddressOpened += address => opened = address;
        game.Runtime.Layouts.AddClasses(typeof(RatingForm).Assembly);
        foreach (var rates in new[] { false, true })
        {
            var seen = RatingForm.Ask(Page);
            game.Step(0.5);
            var form = game.Find<RatingForm>()!;
            if (rates)
                game.Tap(form.btnRate);
            Assert.That((opened, seen.IsCompleted), Is.EqualTo((rates ? Page : "", false)));
            game.Tap(rates ? form.btnDone : form.btnLater);
            game.Run(seen);
            game.Step(0.1);
            Assert.That(game.Find<RatingForm>(), Is.Null);
        }
    }

    [Test]
    public void The_consent_answers_whoever_waits_last()
    {
        var answers = "";
        var usual = QelAdMediationNativeManager.CreatePlugin;
        QelAdMediationNativeManager.CreatePlugin = () => new SlowPlugin();
        var manager = QelAdMediationNativeManager.Instance;
        Assert.That(manager.CanRequestAds(), Is.False);
        manager.ShowConsentForm(() => answers += "before ");
        manager.Init(() => answers += "never ");
        manager.Init(() => answers += "again ");
        manager.ShowConsentForm(() => answers += "form ");
        manager.OnResponseCallback();
        manager.OnResponseCallback();
        Assert.That((answers, manager.CanRequestAds()), Is.EqualTo(("before again form ", true)));
        QelAdMediationNativeManager.CreatePlugin = usual;
    }

    private sealed class SlowPlugin : AdMediationNativePlugin
    {
        public override void Init() { }

        public override bool CanRequestAds() => true;

        public override void ShowConsentForm() { }

        public override void ConsentReset() { }

        public override void SetTester() { }
    }
}
