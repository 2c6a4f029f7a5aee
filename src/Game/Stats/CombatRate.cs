using Game.Platform.Games;

namespace Game.Stats;

/// <summary>
/// How strong the player is, as one number, and what that means in the current dungeon: whoever comes too early hits more
/// weakly and is hit harder.
/// </summary>
public sealed class CombatRate : FrameworkObject
{
    private const int Unchanged = 1000;   // attack rates are per mille

    /// <summary>Told the rate before and the rate now.</summary>
    public static event Action<int, int>? OnChangeHandler;

    /// <summary>False while a summon shows what it has given: the number is to rise only afterwards.</summary>
    public bool CanRecalculate { get; set; } = true;

    public int CurrentCombatRate { get; private set; }

    public int WeaponCombat { get; private set; }

    public int EquipmentCombat { get; private set; }

    public int VipCombat { get; private set; }

    public int PlayerAttackRate { get; private set; } = Unchanged;

    public int MonsterAttackRate { get; private set; } = Unchanged;

    public void RecalculateCombatRate()
    {
        if (!CanRecalculate)
            return;
        var data = DataBase.Current;
        WeaponCombat = data.GetOperationRank().GetWeaponCombat();
        EquipmentCombat = SumEquipment();
        VipCombat = data.GetStore().GetStoreVIP().GetCombatRate();
        CurrentCombatRate = WeaponCombat + EquipmentCombat + VipCombat;
        var record = data.GetRecord();
        var before = record.GetRecord(RecordType.CombatRate, 0);
        record.SetRecord(RecordType.CombatRate, CurrentCombatRate);
        if (before != CurrentCombatRate)
            Announce(before);
        // The tower stands nowhere on the map, and is as hard for everybody.
        var run = data.GetDungeon();
        var dungeon = run.IsInProgress() ? run.GetStage().GetDungeon() : record.GetRecord(RecordType.CurrentDungeon, 0);
        var row = Tables.FindDungeonCombat(dungeon);
        (PlayerAttackRate, MonsterAttackRate) = row.IsValid()
            ? (row.GetPlayerAttackRate(CurrentCombatRate), row.GetMonsterAttackRate(CurrentCombatRate))
            : (Unchanged, Unchanged);
    }

    private ITableStore Tables => this.GetTableStore();

    private void Announce(int before)
    {
        PlatformLeaderboard.ReportScore(CurrentCombatRate);
        PlatformAchievements.ReportCombatRate();
        OnChangeHandler?.Invoke(before, CurrentCombatRate);
        this.GetTracking()?.LogScore(new ScoreParam("TopCombat", CurrentCombatRate));
    }

    private int SumEquipment()
    {
        var lobby = DataBase.Current.GetLobby();
        var sum = 0;
        foreach (var uid in lobby.GetEquipment().GetEquippedUids())
        {
            var item = lobby.GetInventory().FindItemByUid(uid);
            var row = Tables.FindItem(item.GetId());
            sum += row.ItemType switch
            {
                ItemType.MovingWeapon => Tables.FindLevelUp(LevelUpType.Weapon, row.ItemGrade, item.GetLevel()).Combat,
                ItemType.Equipment => Tables.FindLevelUp(LevelUpType.Equip, row.ItemGrade, item.GetEquipmentLevel()).Combat,
                _ => 0,
            };
        }
        return sum;
    }
}
