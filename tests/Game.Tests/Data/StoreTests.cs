namespace Game.Tests.Data;

/// <summary>Tests what the save remembers about purchases, offers and passes.</summary>
public sealed class StoreTests : NewPlayerTests
{
    private const string Vip = "com.ambergate.kova.vip1";

    private static readonly TimeSpan oneDay = TimeSpan.FromDays(1);

    private StoreDataWrapper Store => Save.GetStore();

    [Test]
    public void The_random_store_has_new_offers_every_day_and_a_few_times_more()
    {
        var offers = Store.GetStoreRandom();
        var manual = Configs.Current.randomStoreRefreshCount;
        Assert.That((offers.GetRefreshCount(), Enumerable.Range(0, 6).All(i => offers.GetItem(i).GetId() > 0)), Is.EqualTo((manual, true)));
        offers.GetItem(0).SetSoldOut();
        Store.Refresh();
        Assert.That(offers.GetItem(0).IsSoldOut(), "the same day");
        for (var i = 0; i < manual; i++)
        {
            offers.Refresh(useRefreshCount: true);
            Assert.That(Enumerable.Range(0, 6).Select(place => Save.Tables.FindStoreRandomItem(offers.GetItem(place).GetId()).ItemId), Is.Unique);
        }
        Assert.That((offers.GetRefreshCount(), offers.GetItem(0).IsSoldOut()), Is.EqualTo((0, false)));
        offers.GetItem(0).SetSoldOut();
        offers.Refresh(useRefreshCount: true);
        Assert.That(offers.GetItem(0).IsSoldOut(), "none left today");
        LetPass(oneDay);
        Store.Refresh();
        Assert.That((offers.GetRefreshCount(), offers.GetItem(0).IsSoldOut()), Is.EqualTo((manual, false)));

        var withoutGift = new StoreRandomDataWrapper(new StoreRandomData { items = [new() { index = 1, id = 7 }] });
        Assert.That((withoutGift.GetItem(0).IsSoldOut(), withoutGift.GetItem(1).GetId(), withoutGift.GetItem(5).GetId()), Is.EqualTo((true, 7, 0)));
    }

    [Test]
    public void Weekly_packages_can_be_bought_again_every_monday()
    {
        var week = StoreDataWrapper.GetPackagePeriod(RepeatPackageType.Weekly);
        for (var day = 0; day < 7; day++)
        {
            week.SetAt(default);   // as if the player had not come for long
            Store.RenewPackages(RepeatPackageType.Weekly);
            Assert.That(week.GetAt().DayOfWeek, Is.EqualTo(DayOfWeek.Monday));
            Assert.That((week.GetAt() - Save.Now.Date).Days, Is.InRange(1, 7));
            LetPass(oneDay);
        }
    }

    [Test]
    public void A_package_is_offered_while_its_conditions_hold()
    {
        ((TableStore)Save.Tables).Append(
        [
            new RowStorePackageItem { Id = 901, Pid = "late", ConditionTopDungeon = 5, LimitMinute = 60, LimitCount = 2 },
            new RowStorePackageItem { Id = 902, Pid = "after", ConditionPackage = 901 },
            new RowStorePackageItem { Id = 903, Pid = "hero", RewardType = PackageRewardType.SelectHeroSS },
            new RowStorePackageItem { Id = 904, Pid = "event", LimitMinute = 60 },
        ]);
        Save.GetRecord().SetRecord(RecordType.TopDungeon, 4);
        Store.Refresh();
        Assert.That((Item("late").IsValid(), Item("after").IsAvailable()), Is.EqualTo((false, true)));
        Save.GetRecord().SetRecord(RecordType.TopDungeon, 5);
        Store.Refresh();
        Assert.That((Item("late").IsAvailable(), Item("after").IsAvailable()), Is.EqualTo((true, false)));
        Item("late").AddBuyCount();
        Item("late").AddBuyCount();
        Assert.That((Item("late").IsAvailable(), Item("after").IsAvailable()), Is.EqualTo((false, true)), "bought as often as it can be");
        Item("late").ResetPeriodBuyCount();
        Assert.That(Item("late").IsAvailable());
        LetPass(TimeSpan.FromHours(2));
        Assert.That(Item("late").IsAvailable(), Is.False, "its time is over");
        Store.RegiestPackage("late");
        Assert.That(Item("late").IsAvailable(), Is.False, "for good");

        Assert.That(Item("hero").IsAvailable());
        foreach (var hero in Save.Tables.FindRows<RowHeroNew>(row => row.Grade == ItemGrade.SS).ToList())
            Inventory.AddItem(hero.Id, 1);
        Assert.That(Item("hero").IsAvailable(), Is.False, "no hero is left to choose");
        Assert.That(() => Store.RegiestPackage("unknown"), Throws.ArgumentException);
    }

    [Test]
    public void A_pass_of_some_days_ends_with_its_last_reward()
    {
        var vip = Store.GetStoreVIP();
        Assert.That((vip.GetNewbieVipState(Vip), vip.IsAdFree()), Is.EqualTo((NewbieVipState.CanBuy, false)));
        var points = Configs.Current.GetMaxActionPoint();
        vip.AddItem(Vip);
        Store.GetStoreIAP().FindItem(Vip).AddBuyCount();
        var row = Save.Tables.FindStoreVIPItemByPid(Vip);
        Assert.That(Configs.Current.GetMaxActionPoint(), Is.EqualTo(points + row.MaxActionPoint));
        var days = Save.Tables.FindRows<RowStoreVIPItem>(day => day.Pid == Vip).Max(day => day.Day);
        for (var day = 0; day < days; day++)
            vip.Reward(Vip);
        Assert.That((vip.FindItem(Vip).GetDay(), vip.GetNewbieVipState(Vip)), Is.EqualTo((days, NewbieVipState.Doing)));
        vip.Reward(Vip);
        Assert.That((vip.GetNewbieVipState(Vip), vip.HasQuickDungeon()), Is.EqualTo((NewbieVipState.Finished, false)));
    }

    [Test]
    public void Every_pass_gives_what_it_promises()
    {
        var (vip, configs, key) = (Store.GetStoreVIP(), Configs.Current, Save.Tables.GetRows<RowSubDungeonKey>().First());
        var (energy, seconds, keys) = Measure();
        foreach (var pass in Save.Tables.GetRows<RowStoreVIPItem>().DistinctBy(row => row.Pid))
        {
            CurrentSave.Data.store.storeVIPData.items.Clear();
            vip.AddItem(pass.Pid);
            Assert.That(Measure(), Is.EqualTo((energy + pass.MaxActionPoint, Math.Max(1, seconds - pass.ActionPointRegenSec), keys + pass.MaxSubDungeonKey)), pass.Pid);
            Assert.That((vip.HasDungeon2X(), vip.HasQuickDungeon(), vip.HasQuickSubDungeon(), vip.HasProbeSlot()),
                Is.EqualTo((pass.Dungeon2X, pass.QuickDungeon, pass.QuickSubDungeon, pass.ProbeSlot)), pass.Pid);
        }

        (int, int, int) Measure() => (configs.GetMaxActionPoint(), configs.GetActionPointRegenSec(), key.GetMaxAmount());
    }

    [Test]
    public void The_bank_fills_and_then_waits_for_a_while()
    {
        var (bank, row) = (Store.GetStoreBank(), Save.Tables.FindStoreBank(1));
        bank.AddAmount(row.Max - 1);
        Assert.That(bank.GetSchedule().IsUnset());
        bank.AddAmount(row.Max);
        var deadline = bank.GetSchedule().GetAt();
        Assert.That((bank.GetAmount(), deadline - Save.Now), Is.EqualTo(((2 * row.Max) - 1, TimeSpan.FromMinutes(row.LimitMinute))));
        LetPass(TimeSpan.FromMinutes(5));
        bank.AddAmount(1);
        Assert.That(bank.GetSchedule().GetAt(), Is.EqualTo(deadline));
        for (var i = 0; i < 10; i++)
            bank.Advance();
        Assert.That((bank.GetLevel(), bank.GetAmount(), bank.GetSchedule().IsUnset()), Is.EqualTo((Save.Tables.GetRows<RowStoreBank>().Count(), 0, true)));
    }

    [Test]
    public void Claims_of_the_season_and_of_the_tower_begin_anew()
    {
        var (pass, fund) = (Store.GetStoreBattlePass(), Store.GetStoreFund().GetFundItem(FundCategory.Roguelike));
        pass.AddExp(10);
        pass.GetReward("pass").SetRewarded(3);
        fund.GetReward("fund").SetRewarded(3);
        fund.AddAdsRewarded(7);
        Save.GetRecord().SetRecord(RecordType.TopRoguelike, 9);
        var sold = Item(Save.Tables.GetRows<RowStoreFund>().First(row => row.Category == FundCategory.Roguelike && row.Pid.Length > 0).Pid);
        sold.AddBuyCount();
        Assert.That((fund.GetProgress(), fund.IsAdsRewardAvailable(7)), Is.EqualTo((9, false)));
        LetPass(oneDay * 8);
        Store.Refresh();
        Assert.That((fund.GetProgress(), fund.GetReward("fund").GetRewarded(), fund.IsAdsRewardAvailable(7), sold.GetPeriodBuyCount()), Is.EqualTo((0, 0, true, 0)));
        LetPass(oneDay * StoreBattlePassQueries.GetSeasonDays(Save.Tables));
        Store.Refresh();
        pass = Store.GetStoreBattlePass();
        Assert.That((pass.GetExp(), pass.GetReward("pass").GetRewarded()), Is.EqualTo((0, 0)));
    }

    [Test]
    public void What_was_earned_but_not_taken_comes_when_season_and_week_are_over([Values] bool hasHero)
    {
        while (!Save.GetOperationRank().IsUnlocked(OperationRankUnlock.BattlePass))
            Save.GetOperationRank().LevelUp();
        var steps = Save.Tables.GetRows<RowStoreBattlePass>().Where(row => row.Layer != BattlePassLayer.Replace).ToList();
        var floors = Save.Tables.GetRows<RowStoreFund>().Where(row => row.Category == FundCategory.Roguelike && row.Step <= 2).ToList();
        var (last, hero) = (steps.Max(row => row.Step), steps[^1]);
        Reach(last - 2);
        Item(hero.Pid).GetSchedule().SetAt(Store.GetStoreBattlePass().GetSchedule().GetAt());
        Save.GetRecord().SetRecord(RecordType.TopRoguelike, floors.Max(row => row.Exp));
        Item(floors[^1].Pid).AddBuyCount();
        if (hasHero)
            Inventory.AddItem(hero.ItemId, 1);
        var due = steps.Where(row => row.Step > last - 2).Select(row => hasHero && row == hero ? StoreBattlePassQueries.GetSubstituteReward(Save.Tables) : row)
            .Cast<IRewardStep>().Concat(floors.Cast<IRewardStep>()).Select(step => new Drop(step.ItemId, step.Amount, RewardSplit: 0, isNew: false)).ToList();
        var before = CountItems();

        LetPass(oneDay * StoreBattlePassQueries.GetSeasonDays(Save.Tables));
        Store.Refresh();
        Store.Refresh();
        Assert.That(CountItems(), Is.EqualTo(before.Zip(due.AddUp(), (had, drop) => had + drop.Amount)));
        Assert.That((SeasonRest.TakeNews(), SeasonRest.TakeNews().Count), Is.EqualTo((due, 0)));

        Reach(0);
        Store.GetStoreBattlePass().GetReward(steps[0].Pid).SetRewarded(last);
        LetPass(oneDay * StoreBattlePassQueries.GetSeasonDays(Save.Tables));
        Store.Refresh();
        Assert.That(SeasonRest.TakeNews(), Is.Empty, "the pass was bought for one season");

        List<int> CountItems() => due.AddUp().ConvertAll(drop => Inventory.GetAmount(drop.Id));

        void Reach(int taken)
        {
            var pass = Store.GetStoreBattlePass();
            pass.AddExp(steps.Sum(row => row.Exp));
            foreach (var row in steps)
                pass.GetReward(row.Pid).SetRewarded(taken);
        }
    }

    private StoreIAPItemDataWrapper Item(string pid) => Store.GetStoreIAP().FindItem(pid);
}
