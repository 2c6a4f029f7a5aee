using Engine.UI;

namespace Game.UI.Battle.Minimap;

/// <summary>A room on the minimap. The cell stays empty until the player has discovered the room.</summary>
public sealed class UIMinimapCell : UIObject
{
    public required Entity root;
    public required Entity start;
    public required Entity goal;
    public required Entity monster;
    public required Entity trap;
    public required Entity shop;
    public required Entity chest;
    public required Entity health;
    public required Entity boss;
    public required Entity goalBattle;
    public required Entity goalHelicopter;
    public required UIMinimapDoor doorEast;
    public required UIMinimapDoor doorWest;
    public required UIMinimapDoor doorSouth;
    public required UIMinimapDoor doorNorth;

    private CanvasGroup? canvasGroup;

    /// <summary>Whether the cell shows a room that the player has discovered.</summary>
    public bool IsShown { get; private set; }

    public void SetUp(int x, int y)
    {
        var room = DataBase.Current.GetDungeon().GetStage().GetRoom(x, y);
        var type = room.GetRoomType();
        root.SetActive(type != RoomType.Empty);
        start.SetActive(type == RoomType.Start);
        goal.SetActive(type == RoomType.Goal);
        monster.SetActive(type == RoomType.Monster);
        trap.SetActive(type == RoomType.Trap);
        shop.SetActive(type == RoomType.Shop);
        chest.SetActive(type == RoomType.Chest);
        health.SetActive(type == RoomType.Health);
        boss.SetActive(type == RoomType.Boss);
        goalBattle.SetActive(type == RoomType.GoalBattle);
        goalHelicopter.SetActive(type == RoomType.GoalHelicopter);
        doorEast.SetUp(room.HasDoor(DoorType.East));
        doorWest.SetUp(room.HasDoor(DoorType.West));
        doorSouth.SetUp(room.HasDoor(DoorType.South));
        doorNorth.SetUp(room.HasDoor(DoorType.North));
        canvasGroup ??= Entity.GetOrAdd<CanvasGroup>();
        canvasGroup.Opacity = room.HasFog() ? 0 : 1;
        IsShown = type != RoomType.Empty && !room.HasFog();
    }

    public void Clear()
    {
        root.SetActive(false);
        IsShown = false;
    }
}
