using System.Numerics;
using Game.Characters;
using Game.Characters.Heroes;
using Game.Characters.Monsters;
using Game.Play;
using Game.Rooms.Doors;
using Game.Tests.Data;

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
        EnterRoom(RoomType.Monster);
        var doors = player.Game.FindAll<ADoor>();
        Assert.That(doors, Is.Not.Empty);
        Assert.That(Mode.GetRoomState(), Is.EqualTo(RoomState.Ready));

        Hero.Transform.Position = Mode.GetRoomRoot()!.GetStartPosition();   // past the band before the door
        Mode.StartRoom();
        player.Game.RunUntil(() => player.Game.FindAll<AMonster>().Count > 0, 5);
        Assert.That(Mode.GetLiveMonsterCount(), Is.GreaterThan(1));
        KillAll();
        player.Game.Step(1);
        Assert.That(Stage.GetCurrentRoom().GetRoomState(), Is.EqualTo(RoomState.Finish), "the hero stands in the finish area");
    }

    private void EnterRoom(RoomType type)
    {
        player.DataBase.StartDungeonRun(dungeonId: 1, stageId: 1);
        Stage.BuildStage(isHard: false);
        GoTo(type);
        player.Game.Framework.Change<DungeonMode>();
        player.Game.RunUntil(() => player.Game.Framework.GetCurrentMode() is DungeonMode { Player: not null } mode && mode.GetRoomRoot() != null, 20);
        player.Game.Step(0.5);
    }

    /// <summary>Puts the run into the first room of that type, whatever lies between.</summary>
    private static void GoTo(RoomType type)
    {
        var cells = Enumerable.Range(0, 20).SelectMany(y => Enumerable.Range(0, 20).Select(x => (X: x, Y: y)));
        var (x, y) = cells.First(cell => Stage.GetRoom(cell.X, cell.Y).GetRoomType() == type);
        while (Stage.GetPosX() < x)
            Stage.MoveRight();
        while (Stage.GetPosX() > x)
            Stage.MoveLeft();
        while (Stage.GetPosY() < y)
            Stage.MoveDown();
        while (Stage.GetPosY() > y)
            Stage.MoveUp();
    }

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
