namespace Game.Data.Runs;

/// <summary>Gives the player the loot of a run, and ends the run.</summary>
internal static class RunReward
{
    private static ScheduleInfoDataWrapper TowerCard => DataBase.Current.GetSchedule().GetSchedule(ScheduleDataId.TowerCard);

    public static void Give(DataBase dataBase)
    {
        var run = dataBase.GetDungeon();
        if (!run.IsInProgress())
            return;
        var multi = run.GetRewardMulti();
        foreach (var item in dataBase.Data!.dungeon!.inventory.items)
            GiveItem(dataBase, item.id, item.amount, multi);
        if (run.FindWeaponToKeep() is > 0 and var gun)
            dataBase.GetOperationRank().AddWeapon(gun, 1);   // adds the gun at the training level of the player's other guns of its kind
        if (run.IsNormalDungeon())
            dataBase.Data.lobby.startItems = StartItemsData.Default();
        if (CountHeroCards(run) is > 0 and var cards)
        {
            dataBase.GetLobby().GetInventory().AddItem(ItemIds.HeroCard, cards);
            if (run.IsRoguelikeDungeon())
                TowerCard.SetToTomorrow();
        }
        dataBase.Data.isTutorialDungeon = false;
        dataBase.ClearDungeonData();
    }

    /// <summary>
    /// The hero cards that come on top of the loot, after a side run or the day's first climb in the tower. A climb costs nothing, so with a card for each of
    /// them the first floor alone would bring any number of heroes.
    /// </summary>
    public static int CountHeroCards(DungeonDataWrapper run) =>
        run.IsNormalDungeon() || (run.IsRoguelikeDungeon() && (run.IsFruitless || !TowerCard.IsPassed())) ? 0 : run.GetRewardMulti();

    private static void GiveItem(DataBase dataBase, int id, int found, int multi)
    {
        var (row, amount) = (dataBase.Tables.FindItem(id), MathUtil.Multiply(found, multi));
        if (!row.LobbyItem)
        {
            if (id == ItemIds.Gold && dataBase.GetDungeon().GetLoot(id) > 0)
                AddItem(dataBase, ItemIds.Scrap, dataBase.GetDungeon().GetScrapForGold());
            return;
        }
        switch (row.ItemType)
        {
            case ItemType.BattlePass:
                dataBase.GetStore().GetStoreBattlePass().AddExp(found);   // without the run's bonus, which would let the player finish the season's steps too soon
                break;
            case ItemType.Equipment:
                for (var i = 0; i < amount; i++)
                    dataBase.GetLobby().GetInventory().AddNewItem(id, exp: 0);
                break;
            default:
                AddItem(dataBase, id, amount);
                if (id == ItemIds.Cash)
                    dataBase.GetStore().GetStoreBank().AddAmount(amount);
                break;
        }
    }

    private static void AddItem(DataBase dataBase, int id, int amount)
    {
        dataBase.GetLobby().GetInventory().AddItem(id, amount);
        dataBase.ReportReward(id, amount);
    }
}
