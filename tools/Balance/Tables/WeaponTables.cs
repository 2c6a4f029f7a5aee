namespace Balance.Tables;

internal static class WeaponTables
{
    private const int CampWeapon = 214003; // the scene of summons and the quick run use it; players cannot own it

    public static IEnumerable<RowWeaponNew> Guns() => Gun.All.Select(gun => new RowWeaponNew
    {
        Id = gun.Id,
        Order = 100 * (int)gun.Grade + gun.Id % 100,
        Grade = gun.Grade,
        Category = WeaponCategory.Fixed,
        SubCategory = gun.Kind,
        Path = $"Weapon/{gun.Sprite}",
        DamagePath = $"Damage/{gun.Sprite}",
        Damage = gun.Damage,
        Range = gun.Range,
        RPM = gun.Rpm,
        DPS = Curve.Near(250 * gun.Grade.Pick(1, 1.15, 1.35, 1.8, 2.3) * ByKind(gun.Kind, 1, 0.7f, 0.9f, 0.85f), 5),
        HeadShotChance = ByKind(gun.Kind, 0.06f, 0, 0.04f, 0.02f),
        CriticalChance = ByKind(gun.Kind, 0.1f, 0.05f, 0.15f, 0.1f),
        Accuracy = ByKind(gun.Kind, 0.95f, 1, 0.95f, 1),
        Reload = gun.Magazine,
        EquipCooldown = gun.Range < 3 ? 0.15f : 0.3f,   // a hero who is close to monsters cannot wait for his weapon
        ReloadCooldown = gun.ReloadSec,
        CumulateFever = FeverOfShot(gun.Rpm, gun.Magazine, gun.ReloadSec),
        DamageUp = 0.04f,
        MaxLevel = Curve.RankCap[^1],
        EnforceDamageUp = 0.1f,
        MaxEnforce = 5,
    }).Append(new RowWeaponNew
    {
        Id = CampWeapon,
        Category = WeaponCategory.Fixed,
        Path = "Weapon/minigun",
        DamagePath = "Damage/minigun",
        Damage = 100,
        Range = 9,
        RPM = 600,
        DPS = 1000,
        Accuracy = 1,
        Reload = 10,
        EquipCooldown = 0.3f,
        ReloadCooldown = 0.5f,
    });

    public static IEnumerable<RowWeaponNew> Companions() => Companion.All.Select(gun => new RowWeaponNew
    {
        Id = gun.Id,
        Order = 100 * (int)gun.Grade + gun.Id / 10 % 10,
        Grade = gun.Grade,
        Category = WeaponCategory.Moving,
        Path = $"Weapon/{gun.Sprite}",
        DamagePath = $"Damage/{gun.Sprite}",
        Damage = gun.Damage,
        Range = gun.Range,
        RPM = gun.Rpm,
        DPS = gun.Grade.Pick(90, 105, 130, 160, 200),
        HeadShotChance = 0.02f,
        CriticalChance = 0.05f,
        Accuracy = 0.9f,
        Reload = gun.Magazine,
        EquipCooldown = 0.3f,
        ReloadCooldown = gun.ReloadSec,
        CumulateFever = FeverOfShot(gun.Rpm, gun.Magazine, gun.ReloadSec),
        DamageUp = 0.08f,
        MaxLevel = 10,
        EnforceDamageUp = 0.1f,
        MaxEnforce = 5,
        TotalDamageUp = 0.005f,
        TotalDamageUpPerStar = 0.05f,
    });

    public static IEnumerable<RowWeaponNew> Grenades() =>
        SpecialGun.Grenades.Select(gun => Special(gun, WeaponCategory.Throw) with
        {
            ReloadCooldown = 60f / gun.Rpm, // with a short pause for the hand
            CumulateFever = 200,
        });

    public static IEnumerable<RowWeaponNew> Fever() => SpecialGun.Fever.Select(gun => Special(gun, WeaponCategory.Fever) with
    {
        DamageUp = 0.15f,   // as much as other guns grow until then, so that a fever is worth the same in all dungeons
    });

    public static IEnumerable<RowWeaponNew> Helicopter() =>
        SpecialGun.Helicopter.Select(gun => Special(gun, WeaponCategory.Helicopter) with { ReloadCooldown = 1.5f, DamageUp = 0, MaxLevel = 1 });

    public static IEnumerable<RowWeaponNew> CriticalStrikes() => new[] { 80, 115, 150 }.Select((damage, i) => new RowWeaponNew
    {
        Id = 500001 + i,
        Grade = ItemGrade.A + i,
        Category = WeaponCategory.CriticalStrike,
        Path = $"Weapon/strike-{i + 1}",
        DamagePath = $"Damage/strike-{i + 1}",
        Damage = damage,
        Range = 8,
        RPM = 600,
        Accuracy = 1,
        Reload = 3,
        DamageUp = 0.2f,   // a rank gives about five trainings
        MaxLevel = 20,
    });

    /// <summary>The weapons of monsters. They aim well and pause between attacks, and reload quickly.</summary>
    public static IEnumerable<RowWeaponNew> Monsters() => Monster.All.Concat(Monster.Couriers).SelectMany(monster => monster.IsBoss
        ? [.. Arms(monster, monster.Id, monster.Sprite), .. Arms(monster, monster.TwinId, monster.TwinSprite)]
        : monster.Attacks.Select((attack, slot) => Arm(monster, monster.WeaponId(slot, monster.Id), attack, monster.Sprite)));

    private static IEnumerable<RowWeaponNew> Arms(Monster boss, int id, string sprite) => BossFight.Of(sprite).Blows.Take(boss.Blows).Select((blow, slot) =>
    {
        var row = Arm(boss, boss.WeaponId(slot, id), blow.Attack, sprite);
        return row with
        {
            Damage = (boss.IsLastBoss ? BossFight.Of(sprite).Hit : 1) * (blow.HitPart > 0 ? boss.Hit * blow.HitPart : row.Damage),
            Range = blow.Range > 0 ? blow.Range : row.Range,
            RPM = blow.Shots > 1 ? (int)MathF.Round(60 / blow.PauseSec) : row.RPM,
            Reload = blow.Shots,
            EquipCooldown = BossFight.WarningSec,
            ReloadCooldown = blow.RestSec,
        };
    });

    private static RowWeaponNew Arm(Monster monster, int id, Attack attack, string sprite)
    {
        var (rpm, range, part, magazine) = Numbers(attack);
        return new RowWeaponNew
        {
            Id = id,
            Category = WeaponCategory.Monster,
            Path = $"MonsterWeapon/{attack}/{sprite}",
            DamagePath = attack == Attack.Summon ? "None" : $"MonsterDamage/{attack}/{sprite}",
            Damage = monster.Hit * part,
            Range = monster.Range ?? range,
            RPM = rpm,
            Accuracy = 1,
            Reload = magazine,
            EquipCooldown = 0.5f,
            ReloadCooldown = Math.Max(0.1f, (monster.AttackSec ?? 60f / rpm) - 1.75f), // the monster itself adds a pause of half a second to two
        };
    }

    /// <summary>The weapon wheels. The prizes grow with each area, so every dungeon from the second area on has its own wheel.</summary>
    public static IEnumerable<RowWeaponRoulette> Wheels() => Wheel(RowDungeon.Any, 1).Concat(Enumerable.Range(7, Curve.Dungeons - 6).SelectMany(d => Wheel(d, Curve.Area(d))));

    private static IEnumerable<RowWeaponRoulette> Wheel(int id, int area)
    {
        (WeaponRouletteEntity Entity, int[] ByGrade)[] entries =
        [
            (WeaponRouletteEntity.GradeUp, [50, 45, 30, 10, 0]),
            (WeaponRouletteEntity.GradeUpPlus, [10, 8, 3, 0, 0]),
            (WeaponRouletteEntity.Enforce, [20, 25, 40, 50, 55]),
            (WeaponRouletteEntity.EnforcePlus, [5, 7, 12, 20, 25]),
            (WeaponRouletteEntity.Change, [0, 0, 0, 10, 10]), // there is only one plain gun of each kind, so it cannot be exchanged
            (WeaponRouletteEntity.Pass, [10, 10, 10, 5, 5]),
            (WeaponRouletteEntity.Drop, [5, 5, 5, 5, 5]),
        ];
        return Grades.All.SelectMany(grade => entries.Where(entry => entry.ByGrade[(int)grade - 1] > 0).Select(entry => new RowWeaponRoulette
        {
            Id = id,
            Grade = grade,
            Entity = entry.Entity,
            Chance = entry.ByGrade[(int)grade - 1],
            Min = entry.Entity == WeaponRouletteEntity.GradeUp && grade < ItemGrade.A ? 1 : 0,
            Drop = DropTables.Wheel + area,
        }));
    }

    /// <summary>What a shot adds to the fever gauge, so that all guns fill it equally fast.</summary>
    private static int FeverOfShot(int rpm, int magazine, float reloadSec)
    {
        const int PerSecond = 250;   // what a second of firing adds to the gauge, with the time for reloads
        return Curve.Near(PerSecond * ((60f / rpm) + (reloadSec / magazine)), 5);
    }

    private static RowWeaponNew Special(SpecialGun gun, WeaponCategory category) => new()
    {
        Id = gun.Id,
        Order = 100 * (int)gun.Grade + gun.Id % 100,
        Grade = gun.Grade,
        Category = category,
        Path = $"Weapon/{gun.Sprite}",
        DamagePath = $"Damage/{gun.Sprite}",
        Damage = gun.Damage,
        Range = gun.Range,
        RPM = gun.Rpm,
        DPS = (int)(gun.Damage * gun.Rpm / 60),
        Accuracy = 1,
        Reload = gun.Magazine,
        DamageUp = 0.3f, // their level is the rank of the camp
        MaxLevel = 20,
    };

    /// <summary>Shots a minute, range, damage relative to the monster's plain hit, and shots in one attack.</summary>
    private static (int Rpm, float Range, float Part, int Magazine) Numbers(Attack attack) => attack switch
    {
        Attack.Bite => (45, 1, 1, 1),
        Attack.Slash => (40, 1, 1, 1),
        Attack.Stamp => (15, 3, 1.5f, 1),
        Attack.Explode => (60, 1, 2, 1),
        Attack.Rush => (20, 5, 1, 1),
        Attack.Ram => (15, 9, 1, 1),
        Attack.Leap => (23, 5, 1, 1),
        Attack.Tunnel => (15, 6, 1, 1),
        Attack.Shoot => (30, 6, 1, 1),
        Attack.Burst => (20, 6, 1, 1),
        Attack.Throw => (20, 6, 1.3f, 1),
        Attack.Catch => (20, 7, 1, 1),
        Attack.Mend => (15, 8, 0, 1), // heals other monsters instead
        Attack.Map => (20, 20, 1, 1),
        Attack.Summon => (5, 20, 0, 1),
        Attack.Breath => (300, 20, 0.3f, 10),
        Attack.Fist => (15, 20, 1, 1),
        Attack.Quake => (10, 20, 1, 1),
        _ => throw new ArgumentOutOfRangeException(nameof(attack), attack, null),
    };

    private static float ByKind(WeaponSubCategory kind, float point, float area, float bow, float etc) => kind switch
    {
        WeaponSubCategory.Point => point,
        WeaponSubCategory.Area => area,
        WeaponSubCategory.Bow => bow,
        _ => etc,
    };
}
