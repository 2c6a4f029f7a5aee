using Game.Play;
using Game.Play.Tracks;
using Game.Tests.Data;
using Game.UI.Widgets;

namespace Game.Tests.UI;

/// <summary>Tests the red dots, which show where something waits for the player.</summary>
public sealed class BadgeTests : NewPlayerTests
{
    private static DataBase Data => DataBase.Current;

    private static IEnumerable<TestCaseData> Calls =>
    [
        new(UIRedDot.Type.Star, () => Data.GetWorldMap().GetDungeonStar(3).SetStar2(), () => Data.GetWorldMap().GetDungeonStar(3).Reward(2)),
        new(UIRedDot.Type.Probe, () => SendOut(Data.GetWorldMap().GetProbe(1)), () => Data.GetWorldMap().GetProbe(1).Reset()),
        new(UIRedDot.Type.Fortune, () => Data.GetRecord().SetRecord(RecordType.EnterDungeon, 4), () => Wait(ScheduleDataId.Fortune)),
        new(UIRedDot.Type.RelicSummon, () => Grow(OperationRankUnlock.Relic), () => Wait(ScheduleDataId.FreeSummonRelic)),
        new(UIRedDot.Type.BaseCamp, () => Grow(OperationRankUnlock.Fortune), () => Wait(ScheduleDataId.FreeSummonRelic, ScheduleDataId.Fortune)),
        new(UIRedDot.Type.BeginnerQuest, () => Finish(FirstLesson), () => Data.GetQuest().GetQuest(FirstLesson).Reward()),
        new(UIRedDot.Type.Quest, () => Finish(SomeDailyQuest), () => ClaimQuests()),
        new(UIRedDot.Type.BattlePass, () => Data.GetStore().GetStoreBattlePass().AddExp(1000), () => TakeFromPass()),
        new(UIRedDot.Type.Roguelike, () => Items.AddItem(ItemIds.ChestKey, 1), () => Items.RemoveItem(ItemIds.ChestKey, int.MaxValue)),
        new(UIRedDot.Type.BaseCampLevelUp, () => Hold(ItemIds.Scrap, Training), () => Hold(ItemIds.Scrap, Training - 1)),
        new(UIRedDot.Type.Equip, () => Items.AddItem(RareCompanion, 1), () => CarryBest()),
        new(UIRedDot.Type.HeroUpgrade, () => HoldForStar(0), () => HoldForStar(1)),
    ];

    [TestCaseSource(nameof(Calls))]
    public void A_badge_calls_within_three_seconds_as_long_as_something_waits(UIRedDot.Type type, Action happen, Action settle)
    {
        var root = new Entity("mark");
        var badge = Game.Place(new UIRedDot { levelUpType = type, root = root });
        root.SetParent(badge.Entity);
        Game.Step(0.1);
        if (root.ActiveSelf)
            settle();   // takes the presents that wait for a new player
        Game.Step(3);
        Assert.That(root.ActiveSelf, Is.False);
        happen();
        Game.Step(3);
        Assert.That(root.ActiveSelf);
        settle();
        Game.Step(3);
        Assert.That(root.ActiveSelf, Is.False);
    }

    private const int RareCompanion = 1113;

    private static int FirstLesson => Data.Tables.GetRows<RowBeginnerQuest>().First().QuestId;

    private static int SomeDailyQuest => Data.Tables.GetRows<RowDailyQuest>().First(row => Data.Tables.FindQuest(row.QuestId).QuestType == RecordType.KillMonster).QuestId;

    private static int Training => Data.Tables.FindOperationRankWeapon(1, ItemGrade.A).Cost;

    private static InventoryDataWrapper Items => Data.GetLobby().GetInventory();

    private static void Hold(int item, int amount)
    {
        Items.RemoveItem(item, int.MaxValue);
        Items.AddItem(item, amount);
    }

    private static void HoldForStar(int missing)
    {
        var cost = Data.GetLobby().GetHeroDatas().GetSelected().FindNextStar();
        Hold(cost.CostItemId1, cost.Cost1);
        Hold(cost.CostItemId2, cost.Cost2 - missing);
    }

    private static void CarryBest()
    {
        while (Items.CanLevelUpAnyCompanion())
            Upgrades.LevelUpMovingWeapons();
        Data.GetLobby().GetEquipment().SetEquipped(EquipCategory.MovingWeapon, Items.GetMovingWeaponItems().MaxBy(companion => companion.GetCombat()).GetUid());
    }

    private static void ClaimQuests()
    {
        foreach (var row in Data.Tables.GetRows<RowDailyQuest>().Where(row => Data.GetQuest().GetQuest(row.QuestId).IsRewardable()))
            Data.GetQuest().GetQuest(row.QuestId).Reward();
    }

    private static void TakeFromPass()
    {
        var pass = new BattlePassTrack();
        foreach (var step in pass.Steps.Where(step => pass.IsReached(step) && pass.IsOpen(step)))
            pass.SetTaken(step.Pid, step.Step);
    }

    private static void Wait(params ScheduleDataId[] timers)
    {
        foreach (var timer in timers)
            Data.GetSchedule().GetSchedule(timer).SetToTomorrow();
    }

    private static void Grow(OperationRankUnlock until)
    {
        var level = Data.Tables.FindUnlock(until).Level;
        for (var i = Data.GetOperationRank().GetLevel(); i < level; i++)
            Data.GetOperationRank().LevelUp();
    }

    private static void SendOut(ProbeDataWrapper probe)
    {
        probe.Start(1, 0, 0);
        probe.GetSchedule().SetAt(Data.Now);
    }

    private static void Finish(int questId)
    {
        var quest = Data.Tables.FindQuest(questId);
        Data.GetRecord().AddRecord(quest.QuestType, quest.Condition);
    }
}
