/*
 * Closes a finished run in a fixed order: Reward collects what is outstanding, reports the run and
 * leaves notes for the lobby, then pays the loot, saves and goes to the lobby. A tutorial only
 * sends tracking events, while CloseDungeon splits other runs into success and failure. Notes go
 * to the settings, but the best dungeon and the package offers go to the records in DataBase.
 */
using System.Globalization;
using Game.Services.Ads;

namespace Game.Play.Runs;

/// <summary>
/// The last step of every run: reports how it went, stores what guides and offers in the lobby need to know, and gives the player the
/// loot.
/// </summary>
public sealed class RunClosing(DungeonMode mode)
{
    /// <summary>
    /// The limit itself is included: a main dungeon with id 8 ends without an interstitial, one
    /// with id 9 asks for it.
    /// </summary>
    private const int LastDungeonWithoutAds = 8;

    // Lessons that are shown again after each cleared dungeon, not only once.
    private static readonly int[] repeatedTutorials = [3001, 3002];

    private static DataBase Data => DataBase.Current;

    private static Engine.Storage.Settings Stored => Runtime.Current.Settings;

    public void Reward()
    {
        mode.CollectAll();
        try
        {
            if (Data.IsTutorialDungeon())
                CloseTutorial();
            else
                CloseDungeon();
        }
        catch (Exception exception)
        {
            Log.Error("The reports of a run", exception);   // an error in the reports must not cost the player his loot
        }
        // Stands outside the try, so it runs even after a failed report, and before SaveNow, so
        // that the save includes what it changes.
        Data.Reward();
        Data.SaveNow();
        ACommonLog.RefreshContext(mode);
        mode.GetGameFramework()?.GotoLobby();
    }

    private void CloseTutorial()
    {
        mode.GetTracking()?.LogEvent(new EventParam(IsUnique: true, "TutorialComplete"));
        mode.GetTracking()?.LogStep("tuto:reward");
    }

    private void CloseDungeon()
    {
        var run = Data.GetDungeon();
        var (isFailed, stageId) = (run.IsFailed(), run.GetStage().GetStage());
        var dungeon = Data.Tables.FindDungeon(run.GetStage().GetDungeon());
        Report(dungeon, stageId, isFailed);
        if (dungeon.IsRoguelike())
            Stored.SetInt(StoredNotes.ToTower, 1);
        // A lost main dungeon of World1 is counted and may lead to an offer, one of another world
        // only sets a flag, and a lost dungeon of another kind leaves no note of the defeat.
        if (!isFailed)
            RememberSuccess(dungeon);
        else if (dungeon.IsMainDungeon() && dungeon.WorldType == WorldType.World1)
            RememberFailure(dungeon);
        else if (dungeon.IsMainDungeon())
            Stored.SetInt(StoredNotes.DefeatInWorld2, 1);
        if (dungeon.IsMainDungeon() && dungeon.Id > LastDungeonWithoutAds)
            mode.GetAdService()?.ShowInterstitial(AdPlacement.AfterDungeon, null);
    }

    private void Report(in RowDungeon dungeon, int stageId, bool isFailed)
    {
        var tracking = mode.GetTracking();
        var kind = dungeon.IsSubDungeon() ? "SubDungeon" : dungeon.IsRoguelike() ? "Roguelike" : "Dungeon";
        var id = dungeon.Id.ToString(CultureInfo.InvariantCulture);
        if (isFailed)
        {
            tracking?.LogProgressionFail(new ContentsParam(kind, id, Score: dungeon.GetProgressPercent(stageId)));
            return;
        }
        // BigPig reports FirstPig and the other two use their enum name, so Treasure reports
        // FirstTreasure. Other dungeons send only the completion below.
        var first = dungeon.IsSubDungeon() ? dungeon.DungeonSubType : DungeonSubType.None;
        if (first is DungeonSubType.Helicopter or DungeonSubType.BigPig or DungeonSubType.Treasure)
            tracking?.LogEvent(new EventParam(IsUnique: true, first == DungeonSubType.BigPig ? "FirstPig" : $"First{first}"));
        tracking?.LogProgressionComplete(new ContentsParam(kind, id, Score: 100));
    }

    private void RememberFailure(in RowDungeon dungeon)
    {
        Stored.SetInt(StoredNotes.Defeat, 1);
        // Adds up defeats in World1; winning a main dungeon of either world sets the count back to
        // 0 in RememberSuccess.
        Stored.SetInt(StoredNotes.Defeats, Stored.GetInt(StoredNotes.Defeats) + 1);
        if (dungeon.Area != 1)
            Stored.SetInt(StoredNotes.BetterGuns, 0);
        if (mode.HasStore() && Data.GetOperationRank().IsUnlocked(OperationRankUnlock.Equip))
            PrepareOffer();
    }

    // Offers a package in the lobby to players who have lost a run.
    private static void PrepareOffer()
    {
        var (records, store) = (Data.GetRecord(), Data.GetStore());
        var isNew = !Data.GetOperationRank().IsUnlocked(OperationRankUnlock.BeginnerQuest);
        // This package is offered only while BeginnerQuest is locked and ShowPackageEquipA is 0.
        // Once the record is 1, a later defeat falls through to the newcomer package, which sets
        // it to 2.
        if (isNew && records.GetRecord(RecordType.ShowPackageEquipA, 0) == 0 && store.GetStoreIAP().FindItem(ProductIds.ArmourPackage).IsAvailable())
        {
            records.SetRecord(RecordType.ShowPackageEquipA, 1);
            return;
        }
        if (records.GetRecord(RecordType.ShowPackageNewbie, 0) != 0)
            return;
        if (!store.GetStoreIAP().FindItem(ProductIds.NewcomerPackage).IsValid())
            store.RegiestPackage(ProductIds.NewcomerPackage);
        // Looks the item up again because it may just have been registered. Leaving here changes
        // neither record, so a later defeat can try again.
        if (!store.GetStoreIAP().FindItem(ProductIds.NewcomerPackage).IsAvailable())
            return;
        records.SetRecord(RecordType.ShowPackageEquipA, 2);
        records.SetRecord(RecordType.ShowPackageNewbie, 1);
    }

    private void RememberSuccess(in RowDungeon dungeon)
    {
        mode.GetReview()?.RequestReview(OnReviewShown);
        if (!dungeon.IsMainDungeon())
            return;
        Stored.Delete(StoredNotes.Defeat);   // the player may have won before he got the advice for an earlier defeat
        Stored.Delete(StoredNotes.DefeatInWorld2);
        if (dungeon.WorldType == WorldType.World2)
        {
            Data.GetWorldMap().GetArea().OnDungeonCleared(dungeon.Id);
            Stored.SetInt(StoredNotes.Victory, dungeon.Id);
        }
        Stored.SetInt(StoredNotes.Defeats, 0);
        Stored.SetInt(StoredNotes.BetterGuns, 0);
        Stored.SetInt($"{StoredNotes.DefeatsIn}{dungeon.Id}", 0);
        // Repeating the best dungeon is no new record: with 5 stored, winning 5 is skipped and
        // winning 6 goes on to RememberBest.
        if (Data.GetRecord().GetRecord(RecordType.TopDungeon, 0) < dungeon.Id)
            RememberBest(dungeon);
        foreach (var id in repeatedTutorials)
            Data.GetTutorial().Uncomplete(id);
    }

    private void RememberBest(in RowDungeon dungeon)
    {
        Data.GetRecord().SetRecord(RecordType.TopDungeon, dungeon.Id);
        var next = Data.Tables.FindDungeon(dungeon.NextDungeon);
        // If the next dungeon is missing, locked or not a main one, the NewDungeon note stays as
        // it was.
        if (next.IsValid() && next.IsMainDungeon() && !next.Lock)
            Stored.SetInt(StoredNotes.NewDungeon, next.Id);
        mode.GetTracking()?.LogScore(new ScoreParam("TopDungeon", dungeon.Id));
    }

    private void OnReviewShown() => mode.GetTracking()?.LogEvent(new EventParam(IsUnique: true, "Review"));
}
