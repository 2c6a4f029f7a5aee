using System.Numerics;
using Engine.Animation;
using Engine.Physics;
using Game.Fights;
using Game.Play;
using Game.Sound;

namespace Game.Rooms.Doors;

/// <summary>
/// A door to the next room in one direction. It closes when the hero has come in and opens when the room is finished. Where the map
/// of the stage has no room, the door is walled up.
/// </summary>
public sealed class ADoor : SceneObject, IRoomSetupable, IRoomStartListener, IRoomClearListener, IRoomFinishListener
{
    public required DoorType doorType;
    public required Entity door;
    public required Entity wall;
    public required Animator animator;
    public required Collider doorCollider;
    public required ATrigger enterTrigger;   // lies inside the room; the fight starts when the hero enters it
    public required ATrigger exitTrigger;    // lies on the threshold; the hero leaves the room when he enters it
    public required Transform enterPosition;

    private bool isOpen;
    private bool isWalled;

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
        // The first room stays shut until the hero has a weapon. After a restart of the game, a room whose fight is over stays shut
        // until it is finished.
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

    // Called when the hero comes into the room. He may cross this line again after the fight, while the next room is still being prepared; that must not
    // start a fight.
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
