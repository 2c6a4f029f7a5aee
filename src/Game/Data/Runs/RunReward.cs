namespace Game.Data.Runs;

/// <summary>Turns the loot of a run into what the player owns, and ends the run.</summary>
internal static class RunReward
{
    private const int Gold = 9001;
    private const int Cash = 9901;
    private const int LobbyGold = 9903;
    private const int SideRunMedal = 9908;

    public static void Give(DataBase dataBase)
    {
        var run = dataBase.GetDungeon();
        if (!run.IsInProgress())
            return;
        var multi = run.GetRewardMulti();
        foreach (var item in dataBase.Data!.dungeon!.inventory.items)
            GiveItem(dataBase, item.id, item.amount, multi);
        KeepWeapon(dataBase, run.GetHero().GetFixedWeapon().GetId());
        if (run.IsNormalDungeon())
            dataBase.Data.lobby.startItems = StartItemsData.Default();
        else
            dataBase.GetLobby().GetInventory().AddItem(SideRunMedal, multi);
        dataBase.Data.isTutorialDungeon = false;
        dataBase.ClearDungeonData();
    }

    private static void GiveItem(DataBase dataBase, int id, int found, int multi)
    {
        var (row, amount) = (ItemQueries.FindItem(dataBase.Tables, id), found * multi);
        if (!row.LobbyItem)
        {
            if (id == Gold && amount >= 1)
                AddItem(dataBase, LobbyGold, Configs.Current.GetExchangeAmount(amount));
            return;
        }
        switch (row.ItemType)
        {
            case ItemType.BattlePass:
                dataBase.GetStore().GetStoreBattlePass().AddExp(found);   // a season is not shortened by a bonus
                break;
            case ItemType.Equipment:
                for (var i = 0; i < amount; i++)
                    dataBase.GetLobby().GetInventory().AddNewItem(id, exp: 0);
                break;
            default:
                AddItem(dataBase, id, amount);
                if (id == Cash)
                    dataBase.GetStore().GetStoreBank().AddAmount(amount);
                break;
        }
    }

    private static void AddItem(DataBase dataBase, int id, int amount)
    {
        dataBase.GetLobby().GetInventory().AddItem(id, amount);
        TrackingEvents.LogRewardCurrency(dataBase.GetTracking(), id, amount, "Dungeon");
    }

    // A rare gun that was carried to the end stays, as well trained as the others of its kind.
    private static void KeepWeapon(DataBase dataBase, int weaponId)
    {
        var inventory = dataBase.GetLobby().GetInventory();
        var grade = ItemQueries.FindItem(dataBase.Tables, weaponId).ItemGrade;
        if (inventory.FindItem(weaponId).IsOwned() || grade is not (ItemGrade.S or ItemGrade.SS))
            return;
        var kind = WeaponNewQueries.FindWeaponNew(dataBase.Tables, weaponId).SubCategory;
        inventory.AddItem(weaponId, 1);
        inventory.FindItem(weaponId).SetLevel(dataBase.GetOperationRank().GetMaxWeaponLevel(kind, grade));
    }
}
