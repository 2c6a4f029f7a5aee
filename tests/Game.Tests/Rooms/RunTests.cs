using System.Numerics;
using Engine.Maps;
using Game.Characters;
using Game.Characters.Heroes;
using Game.Characters.Monsters;
using Game.Play;
using Game.Rooms.Chests;
using Game.Rooms.Doors;
using Game.Tests.Data;
using Game.UI.Battle;
using Game.UI.Rooms;

namespace Game.Tests.Rooms;

/// <summary>Real rooms of a real run, without a window.</summary>
public sealed class RunTests
{
    private TemporaryFolder folder = null!;
    private SavedPlayer player = null!;

    private DungeonMode Mode => (DungeonMode)player.Game.Framework.GetCurrentMode()!;

    private APlayer Hero => Mode.Player!;

    private static StageDataWrapper Stage => DataBase.Current.GetDungeon().GetStage();

    [SetUp]
    public void Start()
    {
        folder = new TemporaryFolder();
        player = new SavedPlayer(folder.Path);
        player.Login();
        player.DataBase.Reward();   // the first lesson, in which nobody dies, is over
        GameTemplates.Register();
        CollisionLayers.SetUp();
    }

    [TearDown]
    public void End()
    {
        player.Dispose();
        folder.Dispose();
    }

    [Test]
    public void A_fight_begins_behind_the_hero_and_ends_with_the_last_monster()
    {
        Enter("crypts-moat");
        Assert.That(Mode.GetRoomState(), Is.EqualTo(RoomState.Ready));
        Hero.Transform.Position = Mode.GetRoomRoot()!.GetStartPosition() - new Vector3(4, 0, 0);
        Mode.StartRoom();
        player.Game.Step(0.2);
        Assert.That(Mode.GetLiveMonsterCount(), Is.GreaterThan(1), "they count before they are seen");
        KillAll();
        player.Game.Step(1);
        Assert.That(Stage.GetCurrentRoom().GetRoomState(), Is.EqualTo(RoomState.Finish), "the hero stands in the finish area");
    }

    [TestCaseSource(nameof(Fights))]
    public void Every_fight_ends(string map)
    {
        Enter(map);
        Mode.StartRoom();
        KillAll();
    }

    [Test]
    public void A_finished_room_leads_on_and_keeps_what_was_done_in_it()
    {
        Enter("crypts-chest");
        ShowView<HUD>();
        var chest = player.Game.FindAll<ATreasureChest>().First(one => one is { bonusChest: false, keyId: 0 });
        Open(chest);
        Assert.That(chest.GetState(), Is.EqualTo(ATreasureChest.State.Opened));
        Assert.That(Stage.GetCurrentRoom().GetRoomState(), Is.EqualTo(RoomState.Finish));

        var east = player.Game.FindAll<ADoor>().Single(door => door.GetDoorType() == DoorType.East);
        Hero.Transform.Position = east.Transform.Position;
        player.Game.RunUntil(() => Stage.GetPosX() == 2 && Mode.GetRoomRoot()?.Entity.Name == "RoomRoot_2_0", 5);
        player.Game.Step(0.2);
        var west = player.Game.FindAll<ADoor>().Single(door => door.GetDoorType() == DoorType.West);
        Assert.That(Vector3.Distance(Hero.Transform.Position, west.GetEnterPosition()), Is.LessThan(0.3f));

        Mode.MoveThroughDoor(DoorType.West);
        player.Game.RunUntil(() => Mode.GetRoomRoot()?.Entity.Name == "RoomRoot_1_0", 5);
        player.Game.Step(0.5);
        Assert.That(chest.Entity.ActiveInHierarchy, "the design has stayed");
        Assert.That(chest.GetState(), Is.EqualTo(ATreasureChest.State.Opened));
    }

    private static IEnumerable<string> Fights()
    {
        string[] types = ["Monster", "GoalBattle", "GoalHelicopter", "Boss"];
        var all = Directory.EnumerateFiles(Path.Combine(new RuntimeOptions().ContentFolder, "rooms"), "*.tmx")
            .Select(TiledMap.Read)
            .Where(map => types.Contains(map.Properties.Text("RoomType")) && map.Properties.Has("dungeons"))
            .Select(map => map.Name).Order(StringComparer.Ordinal).ToList();
        return Environment.GetEnvironmentVariable("KOVA_LONG_TESTS") == null ? all.Where((_, i) => i % 25 == 0) : all;
    }

    /// <summary>Lays out a stage whose second room is that of the map, and lets the hero come in from the west.</summary>
    private void Enter(string map)
    {
        var rows = DataBase.Current.Tables.GetRows<RowRoom>();
        var room = rows.First(row => row.Room == map);
        player.DataBase.StartDungeonRun(room.Dungeon, room.Stage);
        FixedStages.Current = new FixedStages
        {
            stages =
            [
                new FixedStages.Stage
                {
                    dungeonId = room.Dungeon,
                    stageId = room.Stage,
                    enterDungeonCount = DataBase.Current.GetRecord().GetRecord(RecordType.EnterDungeon, 0),
                    sizeX = 3,
                    sizeY = 1,
                    rooms =
                    [
                        new() { roomId = Find(RoomCategory.Start).Id, x = 0 },
                        new() { roomId = room.Id, x = 1 },
                        new() { roomId = Find(RoomCategory.Goal).Id, x = 2 },
                    ],
                    links = [new() { fromX = 0, toX = 1 }, new() { fromX = 1, toX = 2 }],
                },
            ],
        };
        Stage.BuildStage(isHard: false);
        Stage.MoveRight();
        player.Game.Framework.Change<DungeonMode>();
        player.Game.RunUntil(() => player.Game.Framework.GetCurrentMode() is DungeonMode mode && mode.GetRoomRoot() != null, 20);
        player.Game.Step(0.5);

        RowRoom Find(RoomCategory category) => rows.First(row => row.Category == category && row.Dungeon == room.Dungeon);
    }

    private void Open(ATreasureChest chest)
    {
        Hero.Transform.Position = chest.Transform.Position - new Vector3(0, 0.8f, 0);
        player.Game.Step(0.1);
        player.Game.Find<UITreasureChest>()!.Button1.open.Click();
        player.Game.Step(0.5);
    }

    private void ShowView<T>()
        where T : UIObject => player.Game.Runtime.Scenes.Persistent.Add(player.Game.Runtime.Layouts.Build<T>().Entity);

    /// <summary>Until the room is over, however many waves it has.</summary>
    private void KillAll() => player.Game.RunUntil(() =>
    {
        foreach (var monster in player.Game.FindAll<AMonster>())
        {
            if (monster.IsFighting() && monster.IsTargetable())
                monster.Hit(new HitInfo { Damage = 1e9f, HitPoint = monster.GetPosition(), Direction = Vector3.UnitX });
        }
        return Stage.GetCurrentRoom().GetRoomState() is RoomState.Clear or RoomState.Finish;
    }, 120);
}
