using Game.Services.Ads;
using Game.Services.Remote;
using Game.Tests.Data;
using Game.UI.Store;

namespace Game.Tests.Services;

public sealed class AdTests : NewPlayerTests
{
    private readonly List<bool> answers = [];
    private Provider provider = null!;
    private AdService ads = null!;

    [SetUp]
    public void Start()
    {
        provider = new Provider();
        ads = new AdService(provider);
    }

    [TestCase(true, "True False", 1)]
    [TestCase(false, "True False", 0)]
    public void A_reward_is_asked_for_shown_and_booked(bool succeeds, string waiting, int expected)
    {
        provider.Succeeds = succeeds;
        var covered = new List<bool>();
        ads.OnWaiting += covered.Add;
        var question = Game.PlaceView<UIPopupAdConfirm>();
        ads.ShowRewarded(AdPlacement.FreeItem, answers.Add);
        Assert.That((answers.Count, question.IsOpen(), question.txtReward.Content), Is.EqualTo((0, true, RowText.GetText("Ads_Brings"))));
        question.toggleConfirm.IsOn = true;
        Game.Tap(question.btnConfirm);
        Assert.That((answers.Single(), question.IsOpen()), Is.EqualTo((succeeds, false)));
        Assert.That((string.Join(' ', covered), Count(RecordType.Ads)), Is.EqualTo((waiting, expected)));
        Assert.That(ads.IsShowing, Is.False, "or no new day would begin any more");

        ads.ShowRewarded(AdPlacement.FreeItem, answers.Add);
        Assert.That(answers, Has.Count.EqualTo(2), "not asked again today");
    }

    [Test]
    public void Who_has_paid_is_rewarded_without_seeing_anything()
    {
        Save.GetStore().GetStoreVIP().SetLifeTimeAdFree(true);
        ads.ShowRewarded(AdPlacement.FreeItem, answers.Add);
        ads.ShowInterstitial(AdPlacement.AfterDungeon, answers.Add);
        Assert.That((answers, provider.Shown, Count(RecordType.Ads)), Is.EqualTo((new[] { true, true }, 0, 1)));
    }

    [Test]
    public void Interruptions_keep_to_the_policy()
    {
        var framework = Game.Framework;
        var remote = framework.SetService(new RemoteConfigFirebase());
        var state = framework.SetService(Game.Place(new UserState()));
        Assert.That(state.CanShowInterstitial(), Is.False, "no policy");
        remote.Config = new() { sec_npu_to_npu2 = 60, NPU1 = new() { daily_cap = 9, dungeon_per_ad = 1 }, NPU2 = new() { daily_cap = 2, dungeon_per_ad = 2 } };
        Save.GetSchedule().GetSchedule(ScheduleDataId.CheckUserType).SetAt(default);   // otherwise a new player would see no advertisements for a day
        for (var dungeon = 0; dungeon < 8; dungeon++, state.EnterDungeon())
            ads.ShowInterstitial(AdPlacement.AfterDungeon, null);
        Assert.That(provider.Shown, Is.EqualTo(2), "before dungeons 1 and 3, then the day's number is reached");

        state.ScheduleTypeCheck();
        Assert.That(state.EvaluateType(), Is.EqualTo(UserState.Type.CurrentAdUser));
        Game.Step(61);
        Assert.That(state.EvaluateType(), Is.EqualTo(UserState.Type.NoAdUser));
    }

    [Test]
    public void The_day_has_so_many_and_no_more()
    {
        Assert.That(ads.GetDungeonChestAdCount(), Is.EqualTo(Configs.Current.adsDungeonChest));
        for (var i = 0; i < 20; i++)
            ads.UseDungeonChestAd();
        Assert.That((ads.GetDungeonChestAdCount(), ads.HasDungeonChestAd()), Is.EqualTo((0, false)));
        ads.UseSubDungeonAd(DungeonSubType.Thema1);
        Assert.That((ads.HasSubDungeonAd(DungeonSubType.Thema1), ads.HasSubDungeonAd(DungeonSubType.BigPig)), Is.EqualTo((false, true)));
        Assert.That((FundHelper.Fund(FundCategory.Dungeon), FundHelper.Fund(FundCategory.Roguelike), FundHelper.Fund((FundCategory)9)), Is.EqualTo((1006, 1010, 1006)));
    }

    private int Count(RecordType record) => Save.GetRecord().GetRecord(record, 0);

    private sealed class Provider : IAdProvider
    {
        public bool Succeeds { get; set; } = true;

        public int Shown { get; private set; }

        public void ShowRewarded(int placement, Action<bool> done) => Show(done);

        public void ShowInterstitial(int placement, Action<bool> done) => Show(done);

        public void ShowExtra1(int placement, Action<bool> done) => Show(done);

        public void ShowExtra2(int placement, Action<bool> done) => Show(done);

        private void Show(Action<bool> done)
        {
            Shown++;
            done(Succeeds);
        }
    }
}
