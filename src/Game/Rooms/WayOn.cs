using System.Numerics;
using Game.Play;
using Game.Rooms.Chests;
using Game.Rooms.Doors;
using Game.Rooms.Guides;
using Game.Rooms.Monsters;
using Game.Rooms.Vehicles;
using Game.UI.Battle;

namespace Game.Rooms;

/// <summary>
/// Shows an arrow when the player does not move on: to the fight if it has not begun, then to what ends the stage in this room,
/// otherwise to the nearest open door to a room that the hero has not seen.
/// </summary>
internal sealed class WayOn(DungeonMode mode, RoomLoader loader)
{
    private const double AtDoorSec = 3;
    private const double AfterFightSec = 2;
    private const double LookAroundSec = 6;   // the wait in rooms without a fight: longer, since the player may look for things there
    private const double CheckSec = 0.25;
    private const float AtTurn = 1.2f;   // when the hero is closer to a turn of his way than this, the arrow points at the next one
    private const float Beside = 1.5f;
    private const float InSight = 3;

    private readonly List<IWayOut> ways = [];
    private readonly List<ADoor> doors = [];
    private readonly List<AMonsterSpawner> spawners = [];
    private readonly List<Vector2> corners = [];
    private AIndicator? arrow;
    private AMonsterChecker? monsters;
    private SceneObject? target;
    private Vector3? turn;
    private double quietSince = double.MaxValue;
    private double nextCheckAt;
    private RoomProgress? progress;   // that of the room when the player began to stand about

    private static StageDataWrapper Stage => DataBase.Current.GetDungeon().GetStage();

    public void Begin(AMonsterChecker checker)
    {
        monsters = checker;
        arrow = mode.Take<AIndicator>("Indicator/Indicator");
        Hide();
    }

    public void End()
    {
        arrow.Restore();
        (arrow, monsters) = (null, null);
    }

    public void Hide()
    {
        arrow?.Entity.SetActive(false);
        (target, quietSince, progress) = (null, double.MaxValue, null);
    }

    public void Tick()
    {
        var now = Runtime.Current.Clock.GameTime;
        if (!arrow.Exists())
            return;
        if (now >= nextCheckAt)
        {
            nextCheckAt = now + CheckSec;
            Look(now);
            turn = target.Exists() && mode.Player is { } hero ? FindTurn(hero.Transform.Position.Flat(), target.Transform.Position.Flat()) : null;
            mode.GetUIManager().FindPage<UIPageDungeon>()?.SetGoal(FindExit());
        }
        if (target.Exists())
            arrow.PointAt(target, turn);
    }

    // Finds where the hero goes next, also before the arrow says so. The panels of the screen must not cover it.
    private SceneObject? FindExit() => target is AMonsterSpawner ? null : target
        ?? (progress == RoomProgress.Finished && mode.Player is { } hero ? FindDoor(hero.Transform.Position) : null);

    // Finds where the way to a place turns, as at a bridge, so that the arrow does not lead the hero to the edge of a pit.
    private Vector3? FindTurn(Vector2 here, Vector2 there)
    {
        var navigation = Runtime.Current.Navigation;
        if (!navigation.FindNearest(there, Beside, out var end) || !navigation.FindPath(here, end, corners))
            return null;
        if (Vector2.Distance(here, there) < InSight && FindLength(here) < 2 * InSight)
            return null;   // the hero has only to go round something small
        for (var i = 0; i < corners.Count - 1; i++)
        {
            if (Vector2.Distance(here, corners[i]) > AtTurn)
                return new Vector3(corners[i], 0);
        }
        return null;
    }

    private float FindLength(Vector2 from)
    {
        var length = 0f;
        foreach (var corner in corners)
        {
            length += Vector2.Distance(from, corner);
            from = corner;
        }
        return length;
    }

    private void Look(double now)
    {
        if (!IsQuiet() || mode.Player is not { } hero || hero.IsDead())
        {
            Hide();
            return;
        }
        if (progress != loader.Progress || (target.Exists() && target is IWayOut { IsWayOut: false }))
        {
            Hide();
            (progress, quietSince) = (loader.Progress, now);
        }
        if (target.Exists() || now - quietSince < PatienceSec)
            return;
        target = progress == RoomProgress.Loaded && !HasOnlyDummies ? FindFight(hero.Transform.Position) : null;
        target ??= FindWayOut(hero.Transform.Position) ?? FindDoor(hero.Transform.Position);
        if (target == null)
            return;
        arrow!.picture.SetSprite(target switch
        {
            IWayOut way => way.Sign,
            AHelicopterInteractor => "icon/helicopter",
            AMonsterSpawner => "icon/skull",
            _ => "icon/door",
        });
        arrow.Show();
    }

    // How long the player may stand around before the arrow appears. The arrow to the hard stage has to appear at once, since a player who knows the stages
    // passes the usual gate within three seconds.
    private double PatienceSec => IsBetweenStages ? AEntranceHard.IsAsked ? 0 : AfterFightSec
        : progress == RoomProgress.Loaded ? AtDoorSec
        : progress == RoomProgress.Finished || Stage.GetCurrentRoom().GetRoomType().HasFight() ? AfterFightSec : LookAroundSec;

    // There is nothing to find there, and the gates are out of sight. In the hall of the tower, which is such a room as well, the player chooses a gun.
    private static bool IsBetweenStages => Stage.GetCurrentRoom().GetRoomType() == RoomType.Ready && !DataBase.Current.GetDungeon().IsRoguelikeDungeon();

    private bool IsQuiet() => !mode.IsOver && !HasArrow && (HasOnlyDummies
        || (mode.GetLiveMonsterCount() == 0
            && (loader.Progress == RoomProgress.Loaded || Stage.GetCurrentRoom().GetRoomState() is RoomState.Clear or RoomState.Finish)));

    // Whether the room itself leads the hero with an arrow.
    private bool HasArrow => loader.GetRoomRoot()?.Entity.GetInChildren<ATriggerIndicatorTarget>() is { IsPointing: true };

    // In a room with only training dummies there is something to find, not to fight.
    private bool HasOnlyDummies => monsters.Exists() && monsters.HasOnlyDummies();

    // Finds where the fight begins: at the helicopter, if there is one for the hero, or else at the nearest monsters.
    private SceneObject? FindFight(Vector3 here)
    {
        spawners.Clear();
        foreach (var root in loader.Roots)
        {
            if (root.Entity.GetInChildren<AHelicopterInteractor>() is { } seat)
                return seat;
            root.Entity.GetAllInChildren(spawners);
        }
        return spawners.MinBy(one => Vector3.DistanceSquared(one.Transform.Position, here));
    }

    // Finds what the arrow points to in this room. The nearest chest comes first, and the chest that ends the run comes last.
    private SceneObject? FindWayOut(Vector3 here)
    {
        ways.Clear();
        foreach (var root in loader.Roots)
            root.Entity.GetAllInChildren(ways);
        var isGoal = Stage.GetCurrentRoom().GetRoomCategory() == RoomCategory.Goal;
        var found = ways.Find(static way => way.IsWayOut) as SceneObject;
        foreach (var way in ways)
        {
            if (found is ATreasureChest first && way is ATreasureChest { IsWayOut: true } chest && Order(chest).CompareTo(Order(first)) < 0)
                found = chest;
        }
        return found;

        (bool, float) Order(ATreasureChest chest) => (isGoal && chest.FinishesRoom, Vector3.DistanceSquared(chest.Transform.Position, here));
    }

    // Finds the door to the nearest room that the hero has not seen; the door to the goal only when no other room is left. From a dead end the arrow leads
    // back to where the way goes on.
    private ADoor? FindDoor(Vector3 here)
    {
        if (!Stage.HasMap())
            return null;
        var wanted = StageWays.FindDoors(Stage, (x, y) => IsNew(x, y) && Stage.GetRoom(x, y).GetRoomCategory() != RoomCategory.Goal, most: 1);
        if (wanted == 0)
            wanted = StageWays.FindDoors(Stage, IsNew);
        doors.Clear();
        loader.GetRoomRoot()?.Entity.GetAllInChildren(doors);
        ADoor? nearest = null;
        foreach (var door in doors)
        {
            if (door.IsOpen && (door.GetDoorType() & wanted) != 0
                && (nearest == null || Vector3.Distance(door.Transform.Position, here) < Vector3.Distance(nearest.Transform.Position, here)))
                nearest = door;
        }
        return nearest;
    }

    // After a restart of the game only the saved state of a room tells whether the hero has been there.
    private bool IsNew(int x, int y) => !loader.HasSeen(x, y) && Stage.GetRoom(x, y).GetRoomState() != RoomState.Finish
        && Stage.GetRoom(x, y).GetRoomCategory() != RoomCategory.Start;
}
