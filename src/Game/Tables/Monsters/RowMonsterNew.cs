namespace Game.Tables.Monsters;

/// <summary>A monster, before a dungeon makes it stronger.</summary>
public readonly record struct RowMonsterNew(
    int Id,
    string Path, // key of a template
    MonsterType Type,
    int WeaponId1, int WeaponId2, int WeaponId3,
    float DamageMultiplier,
    float Health,
    int Armor, // subtracted from the damage of every hit
    float Evade,
    float MoveSpeed,
    float DetectRange,
    int Drop) : ITableRow // id of a drop group
{
    public bool IsValid() => Id > 0;
}

public static class MonsterNewQueries
{
    private static readonly RowKey<RowMonsterNew, int> byId = new(row => row.Id);

    public static RowMonsterNew FindMonsterNew(this ITableStore store, int monsterId) => store.FindRow(byId, monsterId);

    /// <summary>The first monster that uses the weapon.</summary>
    public static RowMonsterNew FindWeaponOwner(this ITableStore store, int weaponId) =>
        store.GetRows<RowMonsterNew>().FirstOrDefault(row => weaponId > 0 && (row.WeaponId1 == weaponId || row.WeaponId2 == weaponId || row.WeaponId3 == weaponId));

    /// <summary>The text key of the monster's name.</summary>
    public static string FindName(ITableStore store, int monsterId) => $"MonsterName_{FindNamed(store, monsterId)}";

    /// <summary>The text key of the monster's description.</summary>
    public static string FindDescription(ITableStore store, int monsterId) => $"MonsterDesc_{FindNamed(store, monsterId)}";

    /// <summary>The text key of the advice against a boss's attack. There is advice only for attacks that no other monster has.</summary>
    public static string FindAdvice(ITableStore store, in RowMonsterNew boss, int weaponId)
    {
        var place = weaponId == boss.WeaponId1 ? 1 : weaponId == boss.WeaponId2 ? 2 : 3;
        return $"MonsterTip_{FindNamed(store, boss.Id)}{place}";
    }

    // Some monsters have several rows; the texts belong to the first one.
    private static int FindNamed(ITableStore store, int monsterId)
    {
        var path = FindMonsterNew(store, monsterId).Path;
        return store.GetRows<RowMonsterNew>().FirstOrDefault(row => row.Path == path).Id;
    }
}
