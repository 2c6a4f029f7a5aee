namespace Game.Data.Lobby;

/// <summary>What the player can do in the camp now.</summary>
public static class CampTasks
{
    private static DataBase Data => DataBase.Current;

    /// <summary>Whether the player has everything that the next rank asks for. A requirement of 0 does not count.</summary>
    public static bool CanRankUp()
    {
        var (record, row) = (Data.GetRecord(), Data.Tables.FindOperationRank(Data.GetOperationRank().GetLevel()));
        return row.IsValid()
            && record.GetRecord(RecordType.TopDungeon, 0) >= row.Dungeon
            && record.GetRecord(RecordType.StarCount, 0) >= row.Star
            && record.GetRecord(RecordType.CombatRate, 0) >= row.Combat;
    }

    public static bool CanTrainAny() => OperationRankDataWrapper.BandKinds.Any(CanTrain);

    public static bool CanTrain(WeaponSubCategory kind) => OperationRankDataWrapper.BandGrades.Any(grade => CanTrain(kind, grade));

    /// <summary>Whether the player can pay the next training step of these guns, and the rank of the camp allows it.</summary>
    public static bool CanTrain(WeaponSubCategory kind, ItemGrade grade)
    {
        var (rank, inventory) = (Data.GetOperationRank(), Data.GetLobby().GetInventory());
        var level = rank.GetMaxWeaponLevel(kind, grade);
        var row = Data.Tables.FindOperationRankWeapon(level, grade);
        return level < rank.WeaponLevelCap && row.IsValid() && inventory.GetAmount(row.CostItemId) >= row.Cost
            && inventory.GetFixedWeaponItemsBy(kind, grade).Any();
    }

    public static bool CanRunFortune() => Data.GetOperationRank().IsUnlocked(OperationRankUnlock.Fortune) && Data.GetLobby().GetFortune().CanRun();

    public static bool CanSummonRelic() => HasRelics
        && (Data.GetSchedule().GetSchedule(ScheduleDataId.FreeSummonRelic).GetAt() < Data.Now || Data.GetLobby().GetSummon(SummonIds.Relics).CanPay());

    public static bool CanLevelUpRelic() => HasRelics && Data.GetLobby().GetInventory().GetRelicItems().Any(relic => relic.CanLevelUp());

    private static bool HasRelics => Data.GetOperationRank().IsUnlocked(OperationRankUnlock.Relic);
}
