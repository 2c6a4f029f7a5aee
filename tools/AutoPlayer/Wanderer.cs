using System.Numerics;
using Game.Play;
using Game.Rooms;
using Game.Rooms.Chests;
using Game.Rooms.Doors;
using Game.Rooms.Goals;
using Game.Rooms.Monsters;
using Game.Rooms.People;
using Game.Rooms.Tutorial;
using Game.Rooms.Vehicles;

namespace AutoPlayer;

/// <summary>Finds the way through the rooms to the goal of the stage when there is no monster left to fight.</summary>
internal sealed class Wanderer(Runtime runtime, DungeonMode mode, bool explores, bool takesHardWay)
{
    private static readonly (DoorType Door, int X, int Y)[] steps =
        [(DoorType.East, 1, 0), (DoorType.South, 0, 1), (DoorType.West, -1, 0), (DoorType.North, 0, -1)];

    private const float RoomSize = 40;

    private readonly Ways ways = new(runtime);
    private readonly HashSet<(int X, int Y)> seen = [];
    private readonly Finds finds = new(runtime, mode);
    private bool stepsBack;
    private (int X, int Y) cell;   // the place of the current room on the map of the stage
    private Vector3? place;        // where the hero was when the run entered that room

    /// <summary>What the player is walking to, for messages.</summary>
    public string Target { get; private set; } = "";

    public Vector2 FindWay()
    {
        if (FindPlace() is not { } place)
        {
            Target = "nowhere";
            return Vector2.Zero;
        }
        return ways.StepTo(mode.Player!.Transform.Position.Flat(), place.Flat());
    }

    private static StageDataWrapper Stage => DataBase.Current.GetDungeon().GetStage();

    private Vector3? FindPlace()
    {
        if (IsBetweenRooms())
            return null;
        seen.Add((Stage.GetPosX(), Stage.GetPosY()));
        if (mode.Player!.GetFixedWeapon() == null && FindHere<ANpc>().FirstOrDefault() is { } mechanic)
            return Go("to the wheel", mechanic.triggerInteraction);
        if (mode.Player.GetFixedWeapon() == null && FindHere<AWeaponSelectItem>().FirstOrDefault() is { } pedestal)
            return Go("to a gun", pedestal);   // the tower cannot be entered without a gun
        if (explores && finds.FindNext() is { } find)
            return Go("to the " + find.GetType().Name, find);
        if (FindGoal() is { } goal)
            return goal;
        if (!Stage.HasMap())
            return ComeTo(FindEntrance());
        if (FindHere<AHelicopterInteractor>().FirstOrDefault() is { trigger.Entity.ActiveSelf: true } seat)
            return Go("to the helicopter", seat.trigger);
        if (mode.GetRoomState() == RoomState.Start && finds.FindNext() is { } prize)
            return Go("to the " + prize.GetType().Name, prize);   // some rooms have their chests open as long as the clock runs
        if (Stage.GetCurrentRoom().GetRoomState() is RoomState.Ready or RoomState.Start)
            return Go("into the room", FindFight() ?? mode.GetRoomRoot());
        if (Stage.GetCurrentRoom().GetRoomCategory() == RoomCategory.Goal || FindDoor() is not { } wanted)
        {
            // In the last room the way out appears only after the chest is opened.
            return FindHere<ATreasureChest>().FirstOrDefault(chest => chest.GetState() != ATreasureChest.State.Opened && chest.CanOpen()) is { } closed
                ? Go("to the chest", closed)
                : Go("into the room", mode.GetRoomRoot());
        }
        var door = FindHere<ADoor>().FirstOrDefault(door => door.GetDoorType() == wanted);
        var (_, x, y) = Array.Find(steps, one => one.Door == wanted);
        return Go($"{wanted}", door?.exitTrigger) + new Vector3(x, -y, 0);   // a little beyond the door, to walk through it and not only up to it
    }

    // A fight begins behind the door, or at a place of its own that the door refers to.
    private SceneObject? FindFight() =>
        (SceneObject?)FindHere<ADoor>().FirstOrDefault(door => door.enterTrigger.Entity is { ActiveSelf: true } place && place.Parent != door.Entity)?.enterTrigger
        ?? FindHere<AMonsterSpawner>().MinBy(one => Vector3.Distance(one.Transform.Position, mode.Player!.Transform.Position));

    // Whether the hero has still to appear in the next room. The run enters it at once, the hero only after the picture has faded.
    private bool IsBetweenRooms()
    {
        var (next, here) = ((Stage.GetPosX(), Stage.GetPosY()), mode.Player!.Transform.Position);
        if (cell != next && place is { } last && Vector3.Distance(last, here) < RoomSize)
            return true;
        (cell, place) = (next, here);
        return false;
    }

    // Steps back from an entrance whose question was closed, because it asks again only when the hero comes again.
    private Vector3? ComeTo(AEntrance? entrance)
    {
        var distance = entrance == null ? float.MaxValue : Vector3.Distance(entrance.triggerSelect.Transform.Position, mode.Player!.Transform.Position);
        stepsBack = distance < (stepsBack ? 2 : 0.8f);
        return stepsBack ? Go("back from the entrance", mode.GetRoomRoot()) : Go("to the entrance", entrance?.triggerSelect);
    }

    // The entrance to the normal or the hard stage. Entrances of the tower have trials instead.
    private AEntrance? FindEntrance()
    {
        var entrances = FindHere<AEntrance>().ToList();
        return entrances.Find(entrance => entrance is AEntranceHard == takesHardWay) ?? entrances.FirstOrDefault();
    }

    private Vector3? FindGoal()
    {
        foreach (var point in FindHere<SceneObject>())
        {
            if (point is ANext next)
                return Go("to the next stage", next.trigger);
            if (point is AClear clear)
                return Go("to the goal", clear.trigger);
            if (point is ATrialClear floor)
                return Go("to the next floor", floor.trigger);
        }
        return null;
    }

    private Vector3? Go(string what, SceneObject? to)
    {
        Target = what;
        return to?.Transform.Position;
    }

    // Only in the current room, because visited rooms are kept, far away.
    private IEnumerable<T> FindHere<T>()
        where T : SceneObject =>
        runtime.Scenes.FindAll<T>().Where(one => Vector3.Distance(one.Transform.Position, mode.Player!.Transform.Position) < RoomSize);

    // The first door on the way to the nearest room that was not played. The goal comes last.
    private DoorType? FindDoor()
    {
        var stage = Stage;
        var doors = StageWays.FindDoors(stage, (x, y) => !IsGoal(x, y)
            && (stage.GetRoom(x, y).GetRoomState() is RoomState.Ready or RoomState.Start || (explores && !seen.Contains((x, y)))));
        if (doors == 0)
            doors = StageWays.FindDoors(stage, IsGoal);
        return Array.Find(steps, step => (step.Door & doors) != 0) is { Door: not 0 } step ? step.Door : null;

        bool IsGoal(int x, int y) => stage.GetRoom(x, y).GetRoomCategory() == RoomCategory.Goal;
    }
}
