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

    /// <summary>The training that brings the most combat power for its price, among those that the player can pay now.</summary>
    public static (WeaponSubCategory Kind, ItemGrade Grade)? FindBestTraining()
    {
        var payable = OperationRankDataWrapper.BandKinds.SelectMany(_ => OperationRankDataWrapper.BandGrades, (kind, grade) => (Kind: kind, Grade: grade))
            .Where(band => CanTrain(band.Kind, band.Grade)).ToList();
        return payable.Count == 0 ? null : payable.MinBy(band => GetPrice(band.Kind, band.Grade));
    }

    public static bool CanRunFortune() => Data.GetOperationRank().IsUnlocked(OperationRankUnlock.Fortune) && Data.GetLobby().GetFortune().CanRun();

    public static bool CanSummonRelic() => HasRelics
        && (Data.GetSchedule().GetSchedule(ScheduleDataId.FreeSummonRelic).GetAt() < Data.Now || Data.GetLobby().GetSummon(SummonIds.Relics).CanPay());

    public static bool CanLevelUpRelic() => HasRelics && Data.GetLobby().GetInventory().GetRelicItems().Any(relic => relic.CanLevelUp());

    // What a point of combat power costs with the next level of this training.
    private static float GetPrice(WeaponSubCategory kind, ItemGrade grade)
    {
        var level = Data.GetOperationRank().GetMaxWeaponLevel(kind, grade);
        var (now, next) = (Data.Tables.FindOperationRankWeapon(level, grade), Data.Tables.FindOperationRankWeapon(level + 1, grade));
        return (float)now.Cost / Math.Max(1, next.Combat - now.Combat);
    }

    private static bool HasRelics => Data.GetOperationRank().IsUnlocked(OperationRankUnlock.Relic);
}
