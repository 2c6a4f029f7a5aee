using Game.Fights.Characters.Monsters;

namespace Game.Fights.Weapons;

/// <summary>Prepares monsters that appear during a fight, with their weapons.</summary>
public static class MonsterReserve
{
    public static async Task ReserveMonsters(this SceneObject user, int monsterId, int count)
    {
        var row = user.GetTableStore().FindMonsterNew(monsterId);
        user.GetSceneObjectFactory().Reserve<AMonster>(row.Path, count);
        if (user.Take<AMonster>(row.Path) is { } monster)
        {
            monster.WarmUp();
            monster.Restore();
        }
        await ReserveWeapons(user, row.WeaponId1, count);
        await ReserveWeapons(user, row.WeaponId2, count);
        await ReserveWeapons(user, row.WeaponId3, count);
    }

    // Prepares the weapons of a monster, but not the monsters that these weapons call: two kinds may call each other, and this would never end.
    private static async Task ReserveWeapons(SceneObject user, int weaponId, int count)
    {
        var path = user.GetTableStore().FindWeaponNew(weaponId).Path;
        user.GetSceneObjectFactory().Reserve<AWeapon>(path, count);
        if (user.Take<AWeapon>(path) is not { } weapon)
            return;
        if (weapon is not AWeaponSummon)
            await weapon.WarmUp(weaponId);
        weapon.Restore();
    }
}
