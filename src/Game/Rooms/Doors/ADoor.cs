using System.Numerics;
using Engine.Animation;
using Engine.Physics;
using Game.Fights;
using Game.Play;
using Game.Sound;

namespace Game.Rooms.Doors;

/// <summary>
/// Leads to the next room in its direction. It shuts when the hero has come in and opens when the room is finished; where
/// the map of the stage has no way on, the opening is walled up.
/// </summary>
public sealed class ADoor : SceneObject, IRoomSetupable, IRoomStartListener, IRoomClearListener, IRoomFinishListener
{
    public required DoorType doorType;
    public required Entity door;
    public required Entity wall;
    public required Animator animator;
    public required Collider doorCollider;
    public required ATrigger enterTrigger;   // on the way into the room: the fight begins
    public required ATrigger exitTrigger;    // on the line: the hero leaves
    public required Transform enterPosition;

    private bool isOpen;
    private bool isWalled;

    /// <summary>Whether the hero can go through.</summary>
    public bool IsOpen => isOpen && !isWalled;

    private DungeonMode? Mode => this.GetMode<DungeonMode>();

    private static RoomDataWrapper Room => DataBase.Current.GetDungeon().GetStage().GetCurrentRoom();

    public Task RoomSetup()
    {
        isOpen = Room.HasDoor(doorType);
        isWalled = !isOpen;
        door.SetActive(isOpen);
        wall.SetActive(isWalled);
        doorCollider.Enabled = false;
        ShowTriggers(enter: isOpen, exit: isOpen);
        if (isOpen)
        {
            enterTrigger.Entered += _ => OnEnterTrigger();
            exitTrigger.Entered += _ => OnExitTrigger();
        }
        return Task.CompletedTask;
    }

    public void OnRoomStart()
    {
        if (!isWalled)
            Close();
    }

    public void OnRoomClear()
    {
        // Nobody leaves the first room without a weapon. Behind a fight the way is still shut for who has closed the game there.
        var isShut = Room.GetRoomType().HasFight() ? Room.GetRoomState() == RoomState.Clear : Room.GetRoomType() == RoomType.Start && this.GetPlayer()?.GetFixedWeapon() == null;
        if (isShut && !isWalled)
            Close();
    }

    public void OnRoomFinish()
    {
        if (isWalled)
            return;
        if (!isOpen)
        {
            animator.SetTrigger("Open");
            this.GetSoundManager()?.PlayCue(nameof(ADoor), "openSound");
        }
        isOpen = true;
        doorCollider.Enabled = false;
        ShowTriggers(enter: false, exit: true);
    }

    public DoorType GetDoorType() => doorType;

    public Vector3 GetEnterPosition() => enterPosition.Position;

    // While the next room is still being prepared the hero may run across the line of one that is over.
    private void OnEnterTrigger()
    {
        if (Room.GetRoomState() is RoomState.Ready or RoomState.Start)
            Mode?.StartRoom();
    }

    private void OnExitTrigger() => Mode?.MoveThroughDoor(doorType);

    private void Close()
    {
        if (isOpen)
        {
            animator.SetTrigger("Close");
            this.GetSoundManager()?.PlayCue(nameof(ADoor), Room.GetRoomType() == RoomType.Boss ? "bossSound" : "closeSound");
        }
        isOpen = false;
        doorCollider.Enabled = true;
        ShowTriggers(enter: false, exit: false);
    }

    private void ShowTriggers(bool enter, bool exit)
    {
        enterTrigger.Entity.SetActive(enter);
        exitTrigger.Entity.SetActive(exit);
    }
}
