using Game.Cameras;
using Game.Sound;
using Game.Stats;

namespace Game.Play.Runs;

/// <summary>The ways in which a stage can end: cleared, failed or given up. A hero who dies may be revived; then the stage does not fail.</summary>
public sealed class StageEnds(DungeonMode mode)
{
    private const float ClearPauseSec = 0.2f;
    private const float RevivalWaitSec = 1;
    private const float SparedSec = 1;

    // The records that count how often the second, third and fourth stage of a dungeon was cleared.
    private static readonly RecordType[] clearRecords = [RecordType.ClearStage2, RecordType.ClearStage3, RecordType.ClearStage4];

    private bool isReviving;

    private static DungeonDataWrapper Run => DataBase.Current.GetDungeon();

    private static RecordDataWrapper Records => DataBase.Current.GetRecord();

    private static ITableStore Tables => DataBase.Current.Tables;

    public async Task ClearDungeon(bool isByHelicopter)
    {
        if (!TryWin())
            return;   // a side run that was lost also clears its room, but does not count as won
        var stage = Run.GetStage();
        var prize = HardPrize;
        Run.AddHardReward();
        ACommonLog.FloorCleared(mode, stage.GetDungeon(), stage.GetStage());
        Records.AddRecord(RecordType.ClearDungeon, 1);
        CountStage(prize != null);
        Run.SetEnd(true);   // if the game is restarted now, the player sees the result and cannot win the stage again
        mode.GetGameCamera()?.UseCutSceneCamera();
        if (!isByHelicopter)
            mode.HelicopterCutScene?.PlayLeave(null).Forget();
        if (Run.GetDynamicQuest().IsActive())
            await EndQuest(DynamicQuestType.Dungeon, DynamicQuestType.Stage);
        else if (prize == null)
            await Wait.Seconds(ClearPauseSec, mode.Token);
        await Present(prize);
        await Wait.Until(() => mode.HelicopterCutScene?.IsFetching != true, mode.Token);
        mode.GetGameCamera()?.hold = false;
        mode.GetUIManager().SetBlocked(false);
        mode.ShowResult();
    }

    public async Task NextStage()
    {
        if (!TryWin())
            return;
        var cleared = Run.GetStage();
        var (dungeonId, stageId, prize) = (cleared.GetDungeon(), cleared.GetStage(), HardPrize);
        Run.AddHardReward();
        Run.NextStage();
        PrepareReadyRoom();
        ApplyStageClearRelics();
        CountStage(prize != null);
        ACommonLog.FloorCleared(mode, dungeonId, stageId);
        var number = stageId - Tables.FindDungeon(dungeonId).StartStage;
        if (number >= 1 && number <= clearRecords.Length)
            Records.AddRecord(clearRecords[number - 1], 1);
        await EndQuest(DynamicQuestType.Stage);
        await Present(prize);
        mode.GetGameFramework()?.EnterDungeon();
    }

    /// <summary>Gives the health and gold that relics bring for a cleared stage.</summary>
    public void ApplyStageClearRelics()
    {
        mode.CollectAll();   // gold that is still flying to the hero counts too
        if (mode.Player is not { } hero)
            return;
        var record = Run.GetHero();
        var health = record.GetHealth() + (hero.MaxHealth() * hero.Stats.GetRelicValue(RelicActionType.StageClearHealth));
        record.SetHealth(MathF.Min(health, hero.MaxHealth()));
        var gold = Run.GetInventory().GetAmount(ItemIds.Gold);
        Run.GetInventory().AddItem(ItemIds.Gold, NumberFormat.FloorToInt(hero.Stats.GetRelicValue(RelicActionType.StageClearGold) * gold));
    }

    /// <summary>Ends a run that is lost or given up. Returns false, and changes nothing, if it had ended before.</summary>
    public bool Fail(bool giveUp)
    {
        if (!mode.TryEnd())
            return false;
        mode.Player?.Lock();
        if (giveUp)
            ACommonLog.GaveUp(mode);
        else if (!Run.IsSubDungeon())
            ACommonLog.FloorFailed(mode);
        if (Run.IsSubDungeon())
            mode.ClearRoom();   // a side run does not fail, so the player keeps what it has brought
        else
            Run.SetFailed();
        mode.ShowResult();
        return true;
    }

    /// <summary>Revives the hero for another try. Returns false when no retry is left.</summary>
    public bool Retry()
    {
        if (Run.GetRetryCount() < 1)
            return false;
        if (mode.IsFightWon)
            mode.ClearRoom();   // the last monsters died after the hero, so the room is cleared
        if (mode.Player?.IsDead() == true)
            Runtime.Current.Settings.SetInt(StoredNotes.Rising, 1);
        mode.Player?.Respawn();
        Run.Retry();
        mode.GetGameFramework()?.EnterDungeon();
        return true;
    }

    public void OnPlayerDead()
    {
        if (isReviving || Run.IsOver())
            return;
        if (!mode.IsOver && Run.CanRevive() && mode.Player?.RollRevival() == true)
        {
            Revival().Forget();
            return;
        }
        Runtime.Current.Settings.SetInt(StoredNotes.BeatenBy, mode.Player?.BeatenBy ?? 0);
        if (!Fail(giveUp: false))
            return;
        ADungeonSound.Instance?.PlayDie();
        Records.AddRecord(RecordType.PlayerDead, 1);
    }

    private async Task Revival()
    {
        isReviving = true;
        await Wait.Seconds(RevivalWaitSec, mode.Token);
        isReviving = false;
        if (mode.IsOver || mode.Player is not { } hero)
            return;   // the player gave up before the hero was revived
        hero.Respawn();
        hero.ShowRising();
        hero.SetNoDamage(SparedSec);
        Run.UseRevival();
    }

    // Marks the stage as won before its end is shown. From then on nothing can take the victory from the player.
    private bool TryWin()
    {
        if (Run.IsEnd() || !mode.TryEnd())   // if the game is restarted at the result, the room is cleared again, which must not count as a second victory
            return false;
        mode.Player?.NoDamage = true;
        return true;
    }

    // Counts a cleared stage, and also counts it as hard if it was. The last stage is counted here too, because in the first area only that one has a hard
    // version.
    private static void CountStage(bool isHard)
    {
        Records.AddRecord(RecordType.ClearStage, 1);
        if (isHard)
            Records.AddRecord(RecordType.ClearHardStage, 1);
    }

    /// <summary>Prepares the first room of the next stage, with the prize for playing it hard.</summary>
    private void PrepareReadyRoom()
    {
        var stage = Run.GetStage();
        var reward = ItemDropQueries.RollDrops(Tables, Tables.FindStage(stage.GetStage()).HardBouns).FirstOrDefault();
        var bonus = 1 + (mode.Player?.Stats.GetRelicValue(RelicActionType.HardReward) ?? 0);
        stage.SetUpReadyRoom(reward.Id, reward.Amount + StatsPlayer.RollCount(bonus * reward.Amount));
    }

    /// <summary>The prize for a hard stage; null after a normal one.</summary>
    private static (int ItemId, int Amount)? HardPrize =>
        Run.GetStage() is var stage && stage.IsHard() ? (stage.GetHardReward().GetItemId(), stage.GetHardReward().GetAmount()) : null;

    private async Task Present((int ItemId, int Amount)? prize)
    {
        if (prize is ( > 0, _) and var (itemId, amount))
            await mode.News.ReportPrize(itemId, amount);
    }

    // Ends a timed quest together with the stage. A completed quest gives its reward.
    private async Task EndQuest(params DynamicQuestType[] types)
    {
        var timed = Run.GetDynamicQuest();
        var row = Tables.FindDynamicQuest(timed.GetId());
        if (!timed.IsActive() || !types.Contains(row.Type))
            return;
        var isInTime = DataBase.Current.GetQuest().GetQuest(row.QuestId).IsCompleted();
        var isSeen = mode.News.ReportQuestEnd(isInTime);
        if (isInTime)
            timed.Complete();
        else
            timed.Fail();
        await isSeen;
    }
}
