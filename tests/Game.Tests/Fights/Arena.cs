using System.Numerics;
using Engine.Navigation;
using Engine.Physics;
using Game.Fights.Characters;
using Game.Fights.Characters.Heroes;
using Game.Fights.Characters.Monsters;
using Game.Fights.Weapons;
using Game.Fights.Weapons.Damage;
using Game.Play;
using Game.Start;
using Game.Tests.Data;

namespace Game.Tests.Fights;

/// <summary>An empty room with four walls, the hero of a new save in its middle, and whatever a test puts there.</summary>
internal sealed class Arena : IDisposable
{
    public const float HalfWidth = 10;
    public const float HalfHeight = 6;

    private readonly TemporaryFolder folder = new();
    private readonly SavedPlayer player;

    /// <summary>Places the hero in the arena. A weapon with the id 0 leaves its slot empty.</summary>
    public Arena(int seed = 1, int movingWeapon = 1101, int fixedWeapon = 2101, int throwWeapon = 3001, int dungeon = 1)
    {
        player = new SavedPlayer(folder.Path, seed: seed);
        player.Login();
        player.DataBase.Reward();   // ends the first lesson, in which nobody can die
        player.DataBase.StartDungeonRun(dungeon, DataBase.Current.Tables.FindDungeon(dungeon).StartStage);
        GameAssets.Register();
        BuildRoom();
        var run = DataBase.Current.GetDungeon().GetHero();
        run.GetMovingWeapon().SetId(movingWeapon);
        run.GetFixedWeapon().SetId(fixedWeapon);
        run.GetThrowWeapon().SetId(throwWeapon);
        run.GetThrowWeapon().SetAmmo(3);
        Game.Framework.Change<ArenaMode>();
        Game.RunUntil(() => Hero is { IsLocked: false } && Hero.GetHp() > 0 && Game.Framework.GetCurrentMode() is ArenaMode { IsReady: true });
        Game.Runtime.Random = new RandomSource(seed);   // so that it does not matter how many random numbers a new save has drawn
    }

    public TestGame Game => player.Game;

    public DungeonMode Mode => (DungeonMode)Game.Framework.GetCurrentMode()!;

    public APlayer Hero => Mode.Player!;

    public AMonster PlaceMonster(int id, Vector3 place)
    {
        var row = Game.Framework.GetTableStore().FindMonsterNew(id);
        var monster = Game.Framework.Take<AMonster>(row.Path)!;
        monster.SetUp(id, place).Forget();
        return monster;
    }

    /// <summary>Places a monster and waits until it can be fought.</summary>
    public AMonster PlaceReadyMonster(int id, Vector3 place)
    {
        var monster = PlaceMonster(id, place);
        Game.RunUntil(() => monster.GetCurrentWeapon() != null || monster.State != MonsterState.Spawn, 5);
        Game.Step(0.6);
        return monster;
    }

    public void Dispose()
    {
        player.Dispose();
        folder.Dispose();
    }

    private void BuildRoom()
    {
        var room = new Entity("Room");
        room.Add(new NavigationArea { Size = new Vector2(2 * HalfWidth, 2 * HalfHeight) });
        AddWall(room, new Vector2(0, HalfHeight), new Vector2(2 * HalfWidth, 1));
        AddWall(room, new Vector2(0, -HalfHeight), new Vector2(2 * HalfWidth, 1));
        AddWall(room, new Vector2(HalfWidth, 0), new Vector2(1, 2 * HalfHeight));
        AddWall(room, new Vector2(-HalfWidth, 0), new Vector2(1, 2 * HalfHeight));
        Game.Runtime.Scenes.Persistent.Add(room);
        Game.Step();
    }

    public static void AddWall(Entity room, Vector2 place, Vector2 size)
    {
        var wall = new Entity("Wall", room) { Layer = CollisionLayers.Wall };
        wall.Transform.Position = new Vector3(place, 0);
        wall.Add(new AWall());
        wall.Add(new BoxCollider { Size = size });
    }

    private sealed class ArenaMode : DungeonMode
    {
        public bool IsReady { get; private set; }

        protected override async Task OnEnter()
        {
            await base.OnEnter();
            Player!.NoDamage = false;
            IsReady = true;
        }

        protected override void OnPlayerDead(ACharacter hero) { }

        // The arena is no stage with rooms.
        protected override void BeginStage()
        {
            foreach (var x in new[] { -3, 0, 3 })
            {
                var node = new Entity("Node");
                node.Transform.Position = new Vector3(x, 0, 0);
                node.Add(new AMapDamageNode());
                node.Add(new AMapSummonNode());
                Runtime.Current.Scenes.Persistent.Add(node);
            }
        }
    }
}
