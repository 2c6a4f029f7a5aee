namespace Game.Data.Runs;

/// <summary>Makes the record of a run when the player enters a dungeon.</summary>
internal static class RunStart
{
    private const float FullHealth = 2147483648;   // the health until the hero appears, who lowers it to his own maximum

    public static void StartDungeon(DataBase dataBase, int dungeonId, int stageId)
    {
        var heroId = dataBase.SelectedHero;
        var rewardMulti = RunBonus.Take(dataBase.Tables.FindDungeon(dungeonId));
        dataBase.SetRun(DungeonData.Default(dungeonId, stageId, rewardMulti));
        FillHero(dataBase, heroId, dataBase.IsTutorialDungeon() ? 0 : FindCompanion(dataBase));

        var run = dataBase.GetDungeon();
        if (run.IsNormalDungeon())
            PackStartItems(dataBase);
        run.GetDynamicQuest().TryStart(DynamicQuestType.Dungeon, dungeonId);
        dataBase.ReportRunStart();
        run.GetStage().BuildStage(isHard: false);
    }

    public static void StartRoguelike(DataBase dataBase)
    {
        var heroId = dataBase.SelectedHero;
        var row = dataBase.Tables.FindRow<RowDungeon>(row => row.IsRoguelike());
        dataBase.SetRun(DungeonData.Default(row.Id, row.StartStage, rewardMulti: 1));
        FillHero(dataBase, heroId, FindCompanion(dataBase));
        dataBase.ReportRunStart();
        dataBase.GetDungeon().GetStage().SetUpTrialReadyRoom();
    }

    private static int FindCompanion(DataBase dataBase)
    {
        var uid = dataBase.GetLobby().GetEquipment().GetEquipped(EquipCategory.MovingWeapon);
        return dataBase.GetLobby().GetInventory().FindItemByUid(uid).GetId();
    }

    private static void FillHero(DataBase dataBase, int heroId, int companionId)
    {
        var hero = dataBase.GetDungeon().GetHero();
        hero.SetId(heroId);
        hero.SetHealth(FullHealth);
        if (dataBase.GetMode<ILeadsHero>()?.PackForRun() is { } kit)
        {
            hero.SetHealth(kit.Health);
            hero.SetShield(kit.Shield);
            dataBase.GetDungeon().GetInventory().AddItem(ItemIds.Gold, kit.Gold);
        }
        FillRunWeapon(dataBase.Tables, companionId, hero.GetMovingWeapon());
        FillRunWeapon(dataBase.Tables, 0, hero.GetFixedWeapon());
        FillRunWeapon(dataBase.Tables, 0, hero.GetThrowWeapon());
    }

    // Puts the start items that the player has bought into the run. They stay in their slots until the run's reward clears them.
    private static void PackStartItems(DataBase dataBase)
    {
        var run = dataBase.GetDungeon();
        var bought = dataBase.GetLobby().GetStartItems();
        foreach (var (slot, row) in bought.GetSlots().Select(slot => slot.GetRow()).Index())
        {
            switch (dataBase.Tables.FindItem(row.ItemId).ItemType)
            {
                case ItemType.None:
                    break;
                case ItemType.MovingWeapon:
                    run.GetHero().GetMovingWeapon().SetId(row.ItemId);
                    break;
                case ItemType.FixedWeapon:
                    run.GetHero().GetFixedWeapon().SetId(row.ItemId);
                    break;
                case ItemType.ThrowWeapon:
                    run.GetHero().GetThrowWeapon().SetId(row.ItemId);
                    run.GetHero().GetThrowWeapon().SetAmmo(row.Amount);
                    break;
                case var _ when row.ItemId == ItemIds.ChestKey:
                    dataBase.GetLobby().GetInventory().AddItem(row.ItemId, row.Amount);   // the key goes to the player's things at home, because chests take their keys from there
                    bought.EmptySlot(slot);   // emptied now, because the player keeps the key whatever becomes of the run
                    break;
                default:
                    run.GetInventory().AddItem(row.ItemId, row.Amount);
                    break;
            }
        }
    }

    private static void FillRunWeapon(ITableStore tables, int itemId, WeaponDataWrapper slot) =>
        slot.SetId(tables.FindWeaponNew(itemId).Id);
}
