using Game.Tests.Data;
using Game.UI.Widgets;

namespace Game.Tests.UI;

/// <summary>The red dots, which call the player to whatever waits for him.</summary>
public sealed class BadgeTests : NewPlayerTests
{
    private static DataBase Data => DataBase.Current;

    private static IEnumerable<TestCaseData> Calls =>
    [
        new(UIRedDot.Type.Star, () => Data.GetWorldMap().GetDungeonStar(3).SetStar2()),
        new(UIRedDot.Type.Probe, () => SendOut(Data.GetWorldMap().GetProbe(1))),
        new(UIRedDot.Type.Fortune, () => Data.GetRecord().SetRecord(RecordType.EnterDungeon, 4)),
        new(UIRedDot.Type.RelicSummon, () => Grow(OperationRankUnlock.Relic)),
        new(UIRedDot.Type.BaseCamp, () => Grow(OperationRankUnlock.Relic)),
        new(UIRedDot.Type.BeginnerQuest, () => Finish(Data.Tables.GetRows<RowBeginnerQuest>().First().QuestId)),
    ];

    [TestCaseSource(nameof(Calls))]
    public void A_badge_calls_within_three_seconds_once_something_waits(UIRedDot.Type type, Action happen)
    {
        var root = new Entity("mark");
        var badge = Game.Place(new UIRedDot { levelUpType = type, root = root });
        root.SetParent(badge.Entity);
        Game.Step(0.1);
        Assert.That(root.ActiveSelf, Is.False);
        happen();
        Game.Step(3);
        Assert.That(root.ActiveSelf);
    }

    private static void Grow(OperationRankUnlock until)
    {
        var level = OperationRankUnlockQueries.FindUnlock(Data.Tables, until).Level;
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
        var quest = QuestQueries.FindQuest(Data.Tables, questId);
        Data.GetRecord().AddRecord(quest.QuestType, quest.Condition);
    }
}
