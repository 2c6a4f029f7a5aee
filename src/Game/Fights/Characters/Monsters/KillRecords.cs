/*
 * Adds kills of monsters to the record of the current DataBase. Count sorts a kill by its weapon,
 * while CountForRoom raises the totals and gives a season point; neither calls the other, and both
 * write through Add.
 */
using Game.Fights.Weapons;

namespace Game.Fights.Characters.Monsters;

internal static class KillRecords
{
    /// <summary>
    /// One kill raises up to three records: a Throw weapon of subcategory Bow and grade S raises
    /// ThrowingWeaponKillMonster, KillMonsterBowWeapon and KillMonsterGradeS.
    /// </summary>
    public static void Count(IPoolable monster, AWeapon? weapon)
    {
        // The rows below are found by the weapon's id, so a kill without a weapon counts nothing
        // here.
        if (!weapon.Exists() || !DataBase.HasLoaded)
            return;
        var tables = monster.GetTableStore();
        var row = tables.FindWeaponNew(weapon.GetId());
        Add(row.Category switch
        {
            WeaponCategory.Moving => RecordType.MovingWeaponKillMonster,
            WeaponCategory.Fixed => RecordType.FixedWeaponKillMonster,
            WeaponCategory.Throw => RecordType.ThrowingWeaponKillMonster,
            _ => RecordType.None,
        });
        Add(row.SubCategory switch
        {
            WeaponSubCategory.Point => RecordType.KillMonsterPointWeapon,
            WeaponSubCategory.Area => RecordType.KillMonsterAreaWeapon,
            WeaponSubCategory.Bow => RecordType.KillMonsterBowWeapon,
            WeaponSubCategory.Etc => RecordType.KillMonsterEtcWeapon,
            _ => RecordType.None,
        });
        Add(tables.FindItem(weapon.GetId()).ItemGrade switch
        {
            ItemGrade.C => RecordType.KillMonsterGradeC,
            ItemGrade.B => RecordType.KillMonsterGradeB,
            ItemGrade.A => RecordType.KillMonsterGradeA,
            ItemGrade.S => RecordType.KillMonsterGradeS,
            ItemGrade.SS => RecordType.KillMonsterGradeSS,
            _ => RecordType.None,
        });
    }

    /// <summary>Counts the kill of a monster that belongs to the room, not of one that was called by another monster.</summary>
    public static void CountForRoom(AFoe fallen)
    {
        Add(RecordType.KillMonster);
        // A boss raises two records, KillMonster and KillBoss.
        if (fallen.GetHitterType() == HitterType.Boss)
            Add(RecordType.KillBoss);
        // The point goes into the run's inventory, not into the record.
        if (DataBase.Current.GetDungeon() is var run && run.IsNormalDungeon())
            run.GetInventory().AddItem(ItemIds.SeasonPoint, 1);
    }

    private static void Add(RecordType record)
    {
        // None marks a category, subcategory or grade without a record, so the switches can pass
        // it on unchecked.
        if (record != RecordType.None)
            DataBase.Current.GetRecord().AddRecord(record, 1);
    }
}
