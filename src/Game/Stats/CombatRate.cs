using Game.Platform.Games;

namespace Game.Stats;

/// <summary>
/// The player's combat power as one number, and its effect in the current dungeon: a player below the expected power deals less
/// damage and takes more.
/// </summary>
public sealed class CombatRate : FrameworkObject
{
    private const int NeutralRate = 1000;   // in per mille: leaves the damage as it is

    /// <summary>Raised with the old and the new combat power.</summary>
    public static event Action<int, int>? OnChangeHandler;

    /// <summary>Set to false while a summon is shown, so that the number changes only afterwards.</summary>
    public bool CanRecalculate { get; set; } = true;

    public int CurrentCombatRate { get; private set; }

    public int WeaponCombat { get; private set; }

    public int EquipmentCombat { get; private set; }

    public int VipCombat { get; private set; }

    public int PlayerAttackRate { get; private set; } = NeutralRate;

    public int MonsterAttackRate { get; private set; } = NeutralRate;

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
        // During a run the power that its own dungeon expects counts, not that of the hero's place on the map, where the tower is missing. The tower is
        // equally hard for every player.
        var run = data.GetDungeon();
        var dungeon = run.IsInProgress() ? run.GetStage().GetDungeon() : record.GetRecord(RecordType.CurrentDungeon, 0);
        var row = Tables.FindDungeonCombat(dungeon);
        (PlayerAttackRate, MonsterAttackRate) = row.IsValid()
            ? (row.GetPlayerAttackRate(CurrentCombatRate), row.GetMonsterAttackRate(CurrentCombatRate))
            : (NeutralRate, NeutralRate);
    }

    private ITableStore Tables => this.GetTableStore();

    private void Announce(int before)
    {
        PlatformLeaderboard.ReportScore(CurrentCombatRate);
        PlatformAchievements.ReportCombatRate();
        OnChangeHandler?.Invoke(before, CurrentCombatRate);
        this.GetTracking()?.LogScore(new ScoreParam("TopCombat", CurrentCombatRate));
    }

    private static int SumEquipment()
    {
        var lobby = DataBase.Current.GetLobby();
        return lobby.GetEquipment().GetEquippedUids().Sum(uid => lobby.GetInventory().FindItemByUid(uid).GetCombat());
    }
}
