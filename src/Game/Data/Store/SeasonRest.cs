using System.Globalization;
using Engine.Storage;

namespace Game.Data.Store;

/// <summary>
/// What the player has earned on the season pass or in the tower's fund but not taken in time. He gets it when the next season or week begins, which can be
/// in the middle of a run, and is told of it when he next comes to the map.
/// </summary>
public static class SeasonRest
{
    private static DataBase Data => DataBase.Current;

    private static StoreDataWrapper Store => Data.GetStore();

    private static InventoryDataWrapper Inventory => Data.GetLobby().GetInventory();

    private static Settings Notes => Runtime.Current.Settings;

    /// <summary>What the player has got and not been told of. Each thing is returned once.</summary>
    public static List<Drop> TakeNews()
    {
        var news = Notes.GetText(StoredNotes.SeasonRest).Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(number => int.Parse(number, CultureInfo.InvariantCulture));
        Notes.Delete(StoredNotes.SeasonRest);
        return [.. news.Chunk(2).Select(thing => new Drop(thing[0], thing[1], RewardSplit: 0, isNew: false))];
    }

    internal static void GiveOfPass()
    {
        var pass = Store.GetStoreBattlePass();
        if (pass.GetSchedule().IsUnset())
            return;   // the first season is only about to begin
        var reached = StoreBattlePassQueries.GetStep(Data.Tables, pass.GetExp());
        Give(Data.Tables.GetRows<RowStoreBattlePass>()
            .Where(row => row.Step <= reached && (row.IsFree || IsBought(row.Pid)) && row.Step > pass.GetReward(row.Pid).GetRewarded())
            .Select(row => Inventory.HasHero(row.ItemId) ? StoreBattlePassQueries.GetSubstituteReward(Data.Tables) : row)
            .Cast<IRewardStep>());

        // A bought pass ends with its season.
        bool IsBought(string pid) => Store.GetStoreIAP().FindItem(pid).GetSchedule().GetAt() >= pass.GetSchedule().GetAt();
    }

    internal static void GiveOfTower()
    {
        var fund = Store.GetStoreFund().GetFundItem(FundCategory.Roguelike);
        Give(Data.Tables.GetRows<RowStoreFund>()
            .Where(row => row.Category == FundCategory.Roguelike && row.Exp <= fund.GetProgress() && row.Step > fund.GetReward(row.Pid).GetRewarded()
                && (row.IsFree || Store.GetStoreIAP().FindItem(row.Pid).GetPeriodBuyCount() > 0))
            .Cast<IRewardStep>());
    }

    private static void Give(IEnumerable<IRewardStep> steps)
    {
        if (!Data.GetOperationRank().IsUnlocked(OperationRankUnlock.BattlePass))
            return;
        foreach (var step in steps)
        {
            Inventory.AddItem(step.ItemId, step.Amount);
            if (step.ItemId == ItemIds.Cash)
                Store.GetStoreBank().AddAmount(step.Amount);
            Notes.SetText(StoredNotes.SeasonRest, string.Create(CultureInfo.InvariantCulture, $"{Notes.GetText(StoredNotes.SeasonRest)} {step.ItemId} {step.Amount}"));
        }
        Data.GetRecord().SetRecord(RecordType.HeroCount, Inventory.GetHeroItems().Count());
    }
}
