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
        review.RequestReview(() => done++);
        review.ShowForm = () => ++shown == 1 ? Task.FromException(new TimeoutException("no form")) : Task.CompletedTask;
        review.RequestReview(() => done++);
        review.RequestReview(() => done++);
        review.RequestReview(() => done++);
        Assert.That((shown, done), Is.EqualTo((2, 1)));
    }

    [Test]
    public void Stars_are_kept_and_the_form_closes_with_the_first_tap_or_without_one()
    {
        game.Runtime.Layouts.AddClasses(typeof(RatingForm).Assembly);
        foreach (var (choose, stars) in new (Func<RatingForm, Component>, int)[] { (form => form.stars[3], 4), (form => form.btnLater, 4) })
        {
            var seen = RatingForm.Ask();
            game.Step(0.5);
            game.Tap(choose(game.Find<RatingForm>()!));
            game.Run(seen);
            game.Step(0.1);
            Assert.That((game.Runtime.Settings.GetInt("StoreRating"), game.Find<RatingForm>() == null), Is.EqualTo((stars, true)));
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
