using Game.Play;
using Game.Play.Runs;
using Game.Rooms;
using Game.Services.Purchases;
using Game.Tests.Rooms;
using Game.UI.Pages;

namespace Game.Tests.Play;

/// <summary>Tests what the game reports and remembers about a run and its stages.</summary>
public sealed class RunRecordTests
{
    private PlayedRoom room = null!;

    private static DataBase Data => DataBase.Current;

    private static RecordDataWrapper Records => Data.GetRecord();

    private static int Count(RecordType type) => Records.GetRecord(type, 0);

    [SetUp]
    public void Enter() => room = new PlayedRoom("crypts-moat");

    [TearDown]
    public void Leave() => room.Dispose();

    [TestCase(7, 2, false, ExpectedResult = "complete Dungeon 7 100, TopDungeon 7")]
    [TestCase(5, 0, false, ExpectedResult = "complete Dungeon 5 100", Description = "he has been further")]
    [TestCase(7, 2, true, ExpectedResult = "fail Dungeon 7 67", Description = "in the last of three stages")]
    [TestCase(711, 0, false, ExpectedResult = "FirstPig, complete SubDungeon 711 100")]
    [TestCase(900, 0, false, ExpectedResult = "complete Roguelike 900 100")]
    public string Its_end_is_reported(int dungeon, int stagesDone, bool isFailed)
    {
        var witness = room.Game.Place(new Witness());
        room.Game.Framework.SetService<ITracker>(witness);
        Records.SetRecord(RecordType.TopDungeon, 6);
        Data.StartDungeonRun(dungeon, Data.Tables.FindDungeon(dungeon).StartStage + stagesDone);
        witness.Told.Clear();
        if (isFailed)
            Data.GetDungeon().SetFailed();
        room.Mode.Reward();
        Assert.That(Records.GetRecord(RecordType.TopDungeon, 0), Is.EqualTo(dungeon == 7 && !isFailed ? 7 : 6));
        Assert.That(Data.GetDungeon().IsInProgress(), Is.False);
        return string.Join(", ", witness.Told);
    }

    [Test]
    public void Who_is_stuck_is_shown_what_helps_newcomers_once_he_can_wear_it()
    {
        while (!Data.GetOperationRank().IsUnlocked(OperationRankUnlock.Equip))
            Data.GetOperationRank().LevelUp();
        Fail();
        Assert.That(Data.GetStore().GetStoreIAP().FindItem("com.ambergate.kova.newbie").IsValid(), Is.False, "nobody sells it");
        var shop = room.Game.Place(new InApp(room.Game.Place(new TestStore())));
        room.Game.Run(shop.Initialize());
        room.Game.Framework.SetService(shop);
        Fail();
        Assert.That((Count(RecordType.ShowPackageNewbie), Count(RecordType.ShowPackageEquipA)), Is.EqualTo((1, 2)));
        Assert.That(Data.GetStore().GetStoreIAP().FindItem("com.ambergate.kova.newbie").IsAvailable());

        void Fail()
        {
            Data.StartDungeonRun(1, 1);
            Data.GetDungeon().SetFailed();
            new RunClosing(room.Mode).Reward();
        }
    }

    [TestCase(false, 1, 0)]
    [TestCase(true, 0, 1)]
    public void A_lost_run_counts_by_what_has_ended_it(bool givesUp, int timesOver, int givenUp)
    {
        if (givesUp)
            room.Mode.GiveUpDungeon();
        else
            room.Mode.TimeOver();
        Assert.That((Data.GetDungeon().IsFailed(), Count(RecordType.TimeOver), Count(RecordType.GiveUpDungeon)), Is.EqualTo((true, timesOver, givenUp)));
    }

    [TestCase(DynamicQuestType.Room, false)]
    [TestCase(DynamicQuestType.Stage, true)]
    public void A_timed_quest_of_a_room_ends_with_it(DynamicQuestType type, bool goesOn)
    {
        const int Unfinished = 1_000_000;
        var quest = Data.GetDungeon().GetDynamicQuest();
        ((TableStore)Data.Tables).Append([new RowDynamicQuest { Id = Unfinished, Type = type, QuestId = 502 }]);
        quest.Start(Unfinished, limitSec: 100);
        room.Mode.ClearRoom();
        Assert.That(quest.IsActive(), Is.EqualTo(goesOn));
    }

    [Test]
    public void A_cleared_stage_counts_by_its_place_and_by_the_way_that_was_taken()
    {
        var dungeon = Data.Tables.FindDungeon(7);
        Data.StartDungeonRun(dungeon.Id, dungeon.StartStage);
        EnterStage();
        Assert.That(ClearStage(), Is.EqualTo((1, 0, 0)));
        Data.GetDungeon().GetStage().BuildStage(isHard: true);
        Assert.That(ClearStage(), Is.EqualTo((2, 1, 1)));
        Assert.That(Data.GetDungeon().GetStage().HasMap(), Is.False, "the next one begins with the choice of its way");

        (int All, int Second, int Hard) ClearStage()
        {
            room.Game.Run(room.Mode.NextStage());
            EnterStage();
            return (Count(RecordType.ClearStage), Count(RecordType.ClearStage2), Count(RecordType.ClearHardStage));
        }

        void EnterStage()
        {
            room.Game.Framework.EnterDungeon();
            room.Game.Step(1);
            room.Game.RunUntil(() => room.Game.Framework.GetCurrentMode() is DungeonMode { IsOver: false, Player: not null } mode && mode.GetCurrentPage() is PageDungeon, 20);
        }
    }

    [Test]
    public void Relics_heal_and_pay_for_a_cleared_stage_but_never_beyond_full_health()
    {
        var (hero, bag) = (Data.GetDungeon().GetHero(), Data.GetDungeon().GetInventory());
        bag.AddItem(ItemIds.Gold, 900 - bag.GetAmount(ItemIds.Gold));
        room.Mode.SpawnGold(100, room.Hero.Transform.Position, room.Hero.Transform.Position);
        hero.SetHealth(10);
        room.Mode.ApplyStageClearRelics();
        Assert.That((hero.GetHealth(), bag.GetAmount(ItemIds.Gold)), Is.EqualTo((10, 1000)));

        Wear(RelicActionType.StageClearHealth, slot: 0);
        Wear(RelicActionType.StageClearGold, slot: 1);
        var (health, gold) = (room.Hero.Stats.GetRelicValue(RelicActionType.StageClearHealth), room.Hero.Stats.GetRelicValue(RelicActionType.StageClearGold));
        room.Mode.ApplyStageClearRelics();
        Assert.That(hero.GetHealth(), Is.EqualTo(10 + (health * room.Hero.MaxHealth())).Within(0.1).And.GreaterThan(10));
        Assert.That(bag.GetAmount(ItemIds.Gold), Is.EqualTo(1000 + (int)(gold * 1000)).And.GreaterThan(1000));
        hero.SetHealth(room.Hero.MaxHealth());
        room.Mode.ApplyStageClearRelics();
        Assert.That(hero.GetHealth(), Is.EqualTo(room.Hero.MaxHealth()));

        void Wear(RelicActionType action, int slot)
        {
            var relic = Data.Tables.FindRow<RowRelicNew>(row => row.ActionType == action).Id;
            var heroes = Data.GetLobby().GetHeroDatas();
            Data.GetLobby().GetInventory().AddItem(relic, 1);
            heroes.OpenRelicSlot(slot);
            heroes.GetHero(hero.GetId()).GetRelicSlot(slot).Equip(relic);
            room.Hero.Stats.Calculate(hero.GetId());
        }
    }

    private sealed class Witness : Tracker
    {
        public List<string> Told { get; } = [];

        public override void LogEvent(EventParam param) => Told.Add(param.Name);

        public override void LogProgressionComplete(ContentsParam param) => Told.Add($"complete {param.Contents} {param.Progress} {param.Score}");

        public override void LogProgressionFail(ContentsParam param) => Told.Add($"fail {param.Contents} {param.Progress} {param.Score}");

        public override void LogScore(ScoreParam param) => Told.Add($"{param.Contents} {param.Score}");
    }
}
