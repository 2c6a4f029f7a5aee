using System.Numerics;
using Game.Fights.Characters;
using Game.Fights.Characters.Heroes;
using Game.Fights.Characters.Monsters;

namespace Game.Start.Practice;

/// <summary>
/// The scenes in which the gallery shows fights: "practice", "practice/weapon/shotgun" with that weapon,
/// "practice/monster/slime" with that monster, "practice/unarmed/monster/slime" with one monster and a hero without a gun,
/// "practice/dash" with a hero who keeps dashing.
/// </summary>
/// <param name="map">the map to fight on, if not the practice room's own</param>
public sealed class PracticeScenes(string? map = null)
{
    private const int Dummy = 604;   // a monster that stands still and takes any damage

    private static readonly Action<APlayer> anger = static hero => Wound(hero, left: 0.49f);
    private static readonly Action<APlayer> defeat = static hero => Wound(hero, left: 0);
    private static readonly Action<APlayer> fever = static hero => hero.Fever.AddCumulate(15000);

    public void Register()
    {
        Add("practice", static _ => new PracticeSetup());
        AddHabit("dash", static hero => hero.Dash(hero.GetRandom().Range(0, 1) == 0 ? Vector3.UnitX : -Vector3.UnitX));
        AddHabit("ghost", static hero =>
        {
            hero.LeaveGhost();
            hero.Dash(Vector3.UnitX);
        }, heroId: 4);
        AddHabit("walk", static hero => hero.SetMoveInput(Directions.Scatter()));
        AddHabit("fever", fever);
        AddHabit("shield", static hero => hero.AddShield(200), heroId: 7);
        AddHabit("critical-strike", static hero => hero.CriticalStrike.Trigger(), heroId: 10);
        AddHabit("perfect-reload", static hero => hero.Reload(perfectReload: true));
        AddHabit("death", static hero => hero.Hit(new HitInfo { Damage = 100000, Direction = Vector3.UnitX, HitPoint = hero.GetCenterPosition() }));
        var giant = new PracticeSetup { Room = "heights-boss", HasGiant = true, MonstersInWave = 0 };
        Add("practice/boss/giant", _ => giant);
        Add("practice/angry/boss/giant", _ => giant with { Habit = anger });
        Add("practice/defeat/boss/giant", _ => giant with { Habit = defeat });
        foreach (var name in Runtime.Current.Sprites.Names())
        {
            if (name.StartsWith("weapon/", StringComparison.Ordinal))
                Add("practice/" + name, store => WithWeapon(store, "Weapon/" + name["weapon/".Length..]));
            else if (name.StartsWith("monster/", StringComparison.Ordinal))
                AddMonster(name, "Monster/" + name["monster/".Length..]);
            else if (name.StartsWith("boss/", StringComparison.Ordinal))
                AddMonster(name, "Boss/" + name["boss/".Length..]);
            else if (name.StartsWith("hero/", StringComparison.Ordinal))
                Add("practice/" + name, store => WithHero(store, "Hero/" + name["hero/".Length..]));
        }
    }

    private void Add(string key, Func<ITableStore, PracticeSetup> choose) => Runtime.Current.Assets.AddScene(key, scene =>
        scene.Add(new Entity("PracticeRoom")).Add(new APracticeRoom { Choose = store => PutIntoMap(choose(store)) }));

    private PracticeSetup PutIntoMap(PracticeSetup setup) => map == null || setup.HasGiant ? setup : setup with { Room = map };

    // "practice/unarmed/monster/bat" shows what a single monster does to a hero who does not shoot back.
    private void AddMonster(string name, string path)
    {
        Add("practice/" + name, store => WithMonster(store, path));
        Add("practice/angry/" + name, store => WithMonster(store, path) with { Habit = anger });
        Add("practice/defeat/" + name, store => WithMonster(store, path) with { Habit = defeat });
        Runtime.Current.Assets.AddScene("motions/" + name, scene => scene.Add(new Entity("Motions")).Add(new MotionShow { Template = path }));
        Add("practice/unarmed/" + name, store => WithCompany(
            WithMonster(store, path) with { MonstersInWave = 1, Distance = (1.8f, 2.2f), MovingWeapon = 0, FixedWeapon = 0 },
            MonsterLooks.Find(name[(name.IndexOf('/') + 1)..]).Manner));
    }

    // Some monsters need somebody to play with or to heal.
    private static PracticeSetup WithCompany(PracticeSetup setup, Manner manner) => manner switch
    {
        Manner.PlaysCatch or Manner.Pops => setup with { Company = setup.Monsters },
        Manner.Nurses => setup with { Company = [Dummy], Habit = static _ => HurtPatients() },
        _ => setup,
    };

    private static void HurtPatients()
    {
        foreach (var one in Runtime.Current.Scenes.FindAll<AMonster>())
        {
            if (one.manner != Manner.Nurses && one.GetHp() > 0.8f * one.GetHpMax())
                one.Hit(new HitInfo { Damage = 0.3f * one.GetHpMax(), Direction = Vector3.UnitX, HitPoint = one.GetCenterPosition() });
        }
    }

    // Lowers the health of the hero's target to the given share.
    private static void Wound(APlayer hero, float left)
    {
        if (hero.GetTarget() is ACharacter target && target.GetHp() > left * target.GetHpMax())
            target.Hit(new HitInfo { Attacker = hero, Damage = target.GetHp() - (left * target.GetHpMax()), Direction = Vector3.UnitX, HitPoint = target.GetCenterPosition() });
    }

    private void AddHabit(string name, Action<APlayer> habit, int heroId = 1) =>
        Add("practice/" + name, _ => new PracticeSetup { Habit = habit, HeroId = heroId, HeroStar = 5 });

    private static PracticeSetup WithWeapon(ITableStore store, string path)
    {
        var row = store.GetRows<RowWeaponNew>().FirstOrDefault(row => row.Path == path);
        if (row.Id == 0)
            Log.Error($"No weapon of the tables is {path}");
        var setup = new PracticeSetup { Monsters = [Dummy], MonstersInWave = 4, Distance = (1, MathF.Max(1.6f, row.Range * 0.8f)) };
        return row.Category switch
        {
            WeaponCategory.Moving => setup with { MovingWeapon = row.Id, FixedWeapon = 0 },
            WeaponCategory.Fever => setup with { HeroId = store.GetRows<RowFeverNew>().First(fever => fever.FeverWeaponId == row.Id).Id, HeroStar = 5, Habit = fever },
            WeaponCategory.Throw => setup with { ThrowWeapon = row.Id, FixedWeapon = 0, Habit = static hero => hero.Throw() },
            _ => setup with { FixedWeapon = row.Id },
        };
    }

    private static PracticeSetup WithMonster(ITableStore store, string path) =>
        store.GetRows<RowMonsterNew>().FirstOrDefault(row => row.Path == path) is { Id: > 0 } row
            ? new PracticeSetup { Monsters = [row.Id], MonstersInWave = row.Type == MonsterType.Normal ? 4 : 1, Dungeon = row.Id > 1000 ? 31 : 1 }
            : new PracticeSetup();

    private static PracticeSetup WithHero(ITableStore store, string path) =>
        new() { HeroId = store.GetRows<RowHeroNew>().FirstOrDefault(row => row.Path == path) is { Id: > 0 } row ? row.Id : 1 };
}
