using System.Numerics;
using Game.Fights;
using Game.Fights.Characters;
using Game.Fights.Characters.Heroes;
using Game.Fights.Characters.Monsters;
using Game.Fights.Weapons;

namespace Game.Start.Practice;

/// <summary>
/// A room to try out a weapon, a monster or a change of the balance: monsters keep coming in waves. Only the gallery opens
/// it, players never get here.
/// </summary>
public sealed class APracticeRoom : SceneObject
{
    private const float PauseSec = 1.2f;
    private const float HabitSec = 1;
    private const float Room = 0.7f;   // how far a monster has to be from walls

    /// <summary>Chooses what is tried out, once the tables are loaded.</summary>
    public required Func<ITableStore, PracticeSetup> Choose { get; init; }

    public PracticeSetup Setup { get; private set; } = new();

    private readonly List<AMonster> monsters = [];
    private PracticePlayer? player;
    private double nextWaveTime;
    private double nextHabitTime;

    /// <summary>The number of the present wave, from 1.</summary>
    public int Wave { get; private set; }

    public IReadOnlyList<AMonster> Monsters => monsters;

    public APlayer? Hero => this.GetPlayer();

    protected override void OnStart() => Open().Forget();

    protected override void Tick(float deltaTime)
    {
        if (this.GetPlayer() is not { IsLocked: false } hero || hero.IsDead())
            return;
        if (Setup.Habit is { } habit && Runtime.Current.Clock.GameTime >= nextHabitTime)
        {
            nextHabitTime = Runtime.Current.Clock.GameTime + HabitSec;
            habit(hero);
        }
        monsters.RemoveAll(static monster => !monster.Exists() || !monster.IsActive());
        if (monsters.Count > 0)
        {
            nextWaveTime = Runtime.Current.Clock.GameTime + PauseSec;
            return;
        }
        if (Runtime.Current.Clock.GameTime >= nextWaveTime)
            SendWave(hero.Transform.Position);
    }

    protected override void Release()
    {
        player?.Dispose();
        base.Release();
    }

    private async Task Open()
    {
        await PracticeData.LoadTables(GetFramework());
        Setup = Choose(this.GetTableStore());
        if (!DataBase.HasLoaded)
        {
            player = new PracticePlayer();
            await player.Login(Entity);
        }
        PracticeData.StartRun(Setup);
        ((GameFramework)GetFramework()).EnterPractice();
    }

    private void SendWave(Vector3 around)
    {
        if (Wave++ == 0)
        {
            foreach (var id in Setup.Monsters)
                this.ReserveMonsters(id, Setup.MonstersInWave).Forget();
        }
        var random = this.GetRandom();
        for (var i = 0; i < Setup.MonstersInWave + Setup.Company.Length; i++)
        {
            var row = this.GetTableStore().FindMonsterNew(i < Setup.MonstersInWave ? random.OneOf(Setup.Monsters) : Setup.Company[i - Setup.MonstersInWave]);
            if (this.Take<AMonster>(row.Path) is not { } monster)
                continue;
            monster.SetUp(row.Id, FindPlace(around)).Forget();
            monsters.Add(monster);
        }
    }

    // Finds a place on the floor where a monster fits, away from the hero.
    private Vector3 FindPlace(Vector3 around)
    {
        var (random, navigation) = (this.GetRandom(), Runtime.Current.Navigation);
        for (var i = 0; i < 20; i++)
        {
            var way = Vector3.UnitX.Turned(random.Range(0f, 360f)) * random.Range(Setup.Distance.Near, Setup.Distance.Far);
            if (navigation.FindNearest((around + way).Flat(), 0.3f, out var place)
                && !CollisionLayers.IsWallBetween(around.Flat(), place)
                && Runtime.Current.Physics.OverlapCircle(place, Room, CollisionLayers.WallMask | CollisionLayers.ObjectMask) == null
                && !IsTaken(place))
                return new Vector3(place, 0);
        }
        return around;
    }

    private bool IsTaken(Vector2 place)
    {
        foreach (var monster in monsters)
        {
            if (Vector2.Distance(monster.Transform.Position.Flat(), place) < Room)
                return true;
        }
        return false;
    }
}
