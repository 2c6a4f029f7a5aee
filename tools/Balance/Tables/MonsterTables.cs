namespace Balance.Tables;

internal static class MonsterTables
{
    public static IEnumerable<RowMonsterNew> Monsters() =>
    [
        .. Monster.All.Concat(Monster.Couriers).Select(monster => Row(monster, monster.Id, monster.Sprite)),
        .. Monster.All.Select(monster => Row(monster, monster.TwinId, monster.TwinSprite) with { Path = monster.TwinTemplate, DamageMultiplier = monster.TwinHit }),
    ];

    /// <summary>The row of a monster. In the second world it has the weapons of its twin in the first, unless it is a boss.</summary>
    private static RowMonsterNew Row(Monster monster, int id, string sprite) => new()
    {
        Id = id,
        Path = monster.Template,
        Type = monster.Class switch
        {
            MonsterClass.Elite => MonsterType.Elite,
            MonsterClass.Boss or MonsterClass.Giant => MonsterType.Boss,
            _ => MonsterType.Normal,
        },
        WeaponId1 = monster.WeaponId(0, id),
        WeaponId2 = monster.WeaponId(1, id),
        WeaponId3 = monster.WeaponId(2, id),
        DamageMultiplier = 1,
        Health = monster.Health * (monster.IsLastBoss ? BossFight.Of(sprite).Health : 1),
        Armor = monster.Armor,
        Evade = monster.Evade,
        MoveSpeed = monster.MoveSpeed,
        DetectRange = monster.DetectRange,
        Drop = monster.GoldPart > 0 ? id : 0,
    };
}
