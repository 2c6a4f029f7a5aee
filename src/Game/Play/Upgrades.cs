namespace Game.Play;

/// <summary>Improves weapons, heroes and armour, and takes the price from the player.</summary>
public static class Upgrades
{
    private static DataBase Data => DataBase.Current;

    /// <summary>Trains all guns of one kind and grade by one level. Returns false if that is not possible.</summary>
    public static bool TrainWeapon(this LobbyMode mode, WeaponSubCategory subCategory, ItemGrade grade)
    {
        var (rank, inventory) = (Data.GetOperationRank(), Data.GetLobby().GetInventory());
        var level = rank.GetMaxWeaponLevel(subCategory, grade);
        if (level >= rank.WeaponLevelCap)
            return mode.Refuse(RowText.GetText("MustLevelUpOperationRank", NumberFormat.FormatLevel(rank.GetLevel() + 1)));
        var row = Data.Tables.FindOperationRankWeapon(level, grade);
        if (!row.IsValid() || inventory.GetAmount(row.CostItemId) < row.Cost)
            return false;
        if (!inventory.GetFixedWeaponItemsBy(subCategory, grade).Any())
            return mode.Refuse(RowText.GetText("NoWeapon"));
        mode.Spend(row.CostItemId, row.Cost, "TrainingWeapon");
        mode.GetTracking()?.LogEvent(new EventParam(IsUnique: false, "BaseCampTraining", 0, grade.ToString(), $"{level}", $"{row.CostItemId}", $"{row.Cost}"));
        rank.TrainWeaponBand(subCategory, grade);
        Data.GetRecord().AddRecord(RecordType.LevelUpWeapon, 1);
        return true;
    }

    /// <summary>Gives a hero another star. Returns false if he has all stars or the player cannot pay.</summary>
    public static bool UpgradeHero(this LobbyMode mode, int heroId)
    {
        var (inventory, hero) = (Data.GetLobby().GetInventory(), Data.GetLobby().GetHeroDatas().GetHero(heroId));
        if (inventory.GetAmount(heroId) == 0)
            return TooPoor.Tell(mode);
        var cost = hero.FindNextStar();
        if (!cost.IsValid())
            return mode.Refuse(RowText.GetText("MaxLevel"));
        if (!PayStar(mode, cost, "UpgradeHero"))
            return false;
        hero.SetStar(hero.GetStar() + 1);
        return true;
    }

    /// <summary>Gives a companion another star. Returns false when the player cannot pay.</summary>
    public static bool UpgradeMovingWeapon(this LobbyMode mode, ItemDataWrapper companion)
    {
        if (!PayStar(mode, companion.FindNextStar(), "UpgradeMovingWeapon"))
            return false;
        companion.AddStar();
        return true;
    }

    /// <summary>Improves a piece of armour by using up others. It may become a piece of the next grade. Returns false if it cannot be improved.</summary>
    public static bool LevelUpEquipment(this LobbyMode mode, long uid, IReadOnlyCollection<long> materialUids)
    {
        var inventory = Data.GetLobby().GetInventory();
        var target = inventory.FindItemByUid(uid);
        if (!target.IsValid())
            return mode.Refuse(RowText.GetText("Equipment_Invalid"));
        if (target.IsFull())
            return mode.Refuse(RowText.GetText("MaxLevel"));
        var levelBefore = target.GetEquipmentLevel();
        var exp = 0;
        foreach (var materialUid in materialUids)
        {
            var material = inventory.FindItemByUid(materialUid);
            if (materialUid == uid || !material.IsValid() || target.IsFull(exp))
                continue;
            exp += material.GetExp() + Data.Tables.FindEquipment(material.GetId()).Exp;
            inventory.RemoveItemByUid(materialUid);
        }
        target.AddExp(exp);
        if (target.GetEquipmentLevel() != levelBefore)
            Data.GetRecord().AddRecord(RecordType.LevelUpEquip, 1);
        while (TurnIntoNext(target)) { }   // many copies at once may be enough for several grades
        TrackingEvents.LogNumberedStep(mode.GetTracking(), "equipment:up");
        return true;
    }

    /// <summary>
    /// Merges equal pieces of armour until none is left twice, including the pieces that result from merging. Returns the uids of the
    /// improved pieces.
    /// </summary>
    public static List<long> LevelUpAllEquipment(this LobbyMode mode)
    {
        var grown = new List<long>();
        while (EquipLevelUpGroup.FindAll() is { Count: > 0 } groups)
        {
            foreach (var group in groups)
                mode.LevelUpEquipment(group.BaseUid, group.OtherUids);
            grown.AddRange(groups.Select(group => group.BaseUid));
        }
        // Leaves out pieces that were improved and later used up for another piece.
        return [.. grown.Distinct().Where(uid => Data.GetLobby().GetInventory().FindItemByUid(uid).IsValid())];
    }

    private static bool PayStar(LobbyMode mode, in RowStarUpgradeCost cost, string purpose)
    {
        if (!Data.GetLobby().GetInventory().CanPay(cost))
            return TooPoor.Tell(mode);
        mode.Spend(cost.CostItemId1, cost.Cost1, purpose);
        mode.Spend(cost.CostItemId2, cost.Cost2, purpose);
        return true;
    }

    private static bool TurnIntoNext(ItemDataWrapper piece)
    {
        var row = piece.GetRow();
        var total = EquipmentLevelUpQueries.GetTotalExp(Data.Tables, row.GetLevelUpCategory(), row.ItemGrade);
        var rung = Data.Tables.FindEquipmentLevelUp(row.GetLevelUpCategory(), row.ItemGrade, piece.GetEquipmentLevel());
        var next = Data.Tables.FindNextEquipment(row.Id);
        if (piece.GetExp() < total || rung.Exp < 1 || !next.IsValid())
            return false;
        piece.ChangeInto(next.Id, piece.GetExp() - total);
        return true;
    }

    /// <summary>Uses all spare copies of companions to improve them. Returns the uids of the improved companions.</summary>
    public static List<long> LevelUpMovingWeapons()
    {
        var inventory = Data.GetLobby().GetInventory();
        // If a save holds a companion twice, only the first one can grow.
        var grown = inventory.GetMovingWeaponItems().DistinctBy(companion => companion.GetId()).Where(companion => companion.CanLevelUp()).ToList();
        foreach (var companion in grown)
        {
            while (companion.CanLevelUp())
                inventory.LevelUpItem(companion.GetId(), companion.FindNextLevel().Amount);
        }
        return [.. grown.Select(companion => companion.GetUid())];
    }

    public static bool LevelUpRelic(this LobbyMode mode, int relicId)
    {
        var inventory = Data.GetLobby().GetInventory();
        var relic = inventory.FindItem(relicId);
        if (!relic.CanLevelUp())
            return TooPoor.Tell(mode);
        var next = relic.FindNextLevel();
        mode.Spend(next.CostItemId, next.Cost, "LevelUpRelic");
        mode.GetTracking()?.LogEvent(new EventParam(IsUnique: false, "RelicLevelup", 0, $"{relicId}", $"{relic.GetLevel()}", $"{next.Cost}"));
        inventory.LevelUpItem(relicId, next.Amount);
        Data.GetRecord().AddRecord(RecordType.LevelUpRelic, 1);
        return true;
    }
}
