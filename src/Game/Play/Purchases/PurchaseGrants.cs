namespace Game.Play.Purchases;

/// <summary>Gives the player the contents of a product. A product can appear in several tables, each of which adds its part.</summary>
internal sealed class PurchaseGrants(PlayMode mode, string pid)
{
    private const int BankSplit = 16;

    private readonly List<Drop> given = [];

    private static DataBase Data => DataBase.Current;

    private static StoreDataWrapper Store => Data.GetStore();

    private static ITableStore Tables => Data.Tables;

    /// <summary>Gives everything and returns it. An error in one part is logged and the rest is still given, since the player has paid.</summary>
    public List<Drop> Give()
    {
        foreach (var part in (ReadOnlySpan<Action>)[BeginSeasons, GiveFirst, GiveCash, GivePackage, GiveRepeatPackage, GiveVip, GiveBattlePass, GiveAdFree, GiveBank])
        {
            try
            {
                part();
            }
            catch (Exception exception)
            {
                Log.Error($"A part of the purchase {pid}", exception);
            }
        }
        return given;
    }

    private StoreIAPItemDataWrapper Purchase => Store.GetStoreIAP().FindItem(pid);

    private void Add(int itemId, int amount, int split)
    {
        mode.AddItem(itemId, amount);
        given.Add(new Drop(itemId, amount, split, isNew: false));
    }

    private void Add(IEnumerable<Drop> drops)
    {
        foreach (var drop in drops.ToList())
            Add(drop.Id, drop.Amount, drop.RewardSplit);
    }

    // A pass that is bought after the end of a season is valid for the next season, even if the player's page still shows the old one.
    private void BeginSeasons() => Store.BeginSeasons();

    private void GiveFirst()
    {
        if (Store.GetStoreIAP().HasNoPurchase())
            Add(StoreFirstIAPQueries.GetFirstIAPDrops(Tables));
    }

    private void GiveCash()
    {
        var row = Tables.FindStoreIAPItemByPid(pid);
        if (!row.IsValid())
            return;
        var isFirst = Purchase.IsNeverBought();
        Data.GetRecord().AddRecord(RecordType.PayedCash, row.Amount);
        Add(row.ItemId, row.Amount, 1);
        if (isFirst)
            Add(row.ItemId, row.FirstBonusAmount, 1);
    }

    private void GivePackage()
    {
        var row = Tables.FindStorePackageItemByPid(pid);
        if (!row.IsValid())
            return;
        Add(ItemDropQueries.RollDrops(Tables, row.Drop));
        if (row.RewardType != PackageRewardType.Fixed && Store.GetStoreSlot().GetItem(pid, 1) is var slot && slot.IsSelected())
            Add(slot.GetSelectedItemId(), slot.GetSelectedAmount(), 0);
    }

    private void GiveRepeatPackage()
    {
        var row = Tables.FindStoreRepeatPackageItemByPid(pid);
        if (!row.IsValid())
            return;
        for (var slot = 1; slot <= 3; slot++)
            GiveSlot(slot, row.GetContent(slot));
        Store.GetStoreSlot().ClearSelections(pid);

        var steps = Data.GetRecord().GetRecord(RecordType.PackageExp, 0) + 1;
        var reward = Tables.FindStorePackageReward(steps);
        if (reward.IsValid())
            Add(ItemDropQueries.RollDrops(Tables, reward.Reward));
        var isLast = steps >= StorePackageRewardQueries.GetLastReward(Tables).Condition;
        Data.GetRecord().SetRecord(RecordType.PackageExp, isLast ? 0 : steps);
    }

    // Gives the item that the player has chosen for a slot of the package, or else the content from the table.
    private void GiveSlot(int index, PackageContent content)
    {
        var chosen = Store.GetStoreSlot().FindItem(pid, index);
        if (chosen.IsSelected())
            Add(chosen.GetSelectedItemId(), chosen.GetSelectedAmount(), 0);
        else
            Add(content.ItemId, content.Amount, 0);
    }

    private void GiveVip()
    {
        var row = Tables.FindStoreVIPItemByPid(pid);
        if (!row.IsValid())
            return;
        if (PassGoods.AreDue)
            Add(PassGoods.Take());   // also gives today's goods of the other passes, since all passes share one day
        Store.GetStoreVIP().AddItem(pid);
        Add(StoreVIPItemQueries.GetVIPDrops(Tables, pid, 0));
        if (row.AdFreeMinite >= 1)
        {
            var schedule = Data.GetSchedule().GetSchedule(ScheduleDataId.AdFree);
            var start = IsRunning(schedule) ? schedule.GetAt() : Data.Now;   // if the time without advertisements is over, the new time starts now and not at the old end
            schedule.SetAt(start.AddMinutes(row.AdFreeMinite));
        }
        Store.GetStoreVIP().Reward(pid);
    }

    private void GiveBattlePass()
    {
        if (!Tables.FindBattlePassByPid(pid).IsValid())
            return;
        var season = Store.GetStoreBattlePass().GetSchedule();
        Purchase.GetSchedule().SetAt(IsRunning(season) ? season.GetAt() : Data.Now.AddDays(StoreBattlePassQueries.GetSeasonDays(Tables)));
    }

    // Before the server time is known, only the computer's clock can tell whether a season or pass is over. Counting from a past end
    // would cost the player time that he has paid for.
    private static bool IsRunning(ScheduleInfoDataWrapper timer) =>
        timer.GetAt() > (Data.IsTimeSynced || timer.GetAt().Year < 1000 ? Data.Now : ServerClock.ToStoredTimeZone(Runtime.Current.Clock.UtcNow));

    private void GiveAdFree()
    {
        var row = Tables.FindStoreAdFreeByPid(pid);
        if (!row.IsValid())
            return;
        Store.GetStoreVIP().SetLifeTimeAdFree(true);
        Add(row.ItemId, row.Amount, 1);
    }

    private void GiveBank()
    {
        var row = Tables.FindStoreBankByPid(pid);
        if (!row.IsValid())
            return;
        Data.GetRecord().AddRecord(RecordType.PayedCash, row.Max);
        Add(ItemIds.Cash, row.Max, BankSplit);
        Store.GetStoreBank().Advance();
    }
}
