using Engine.UI;
using Game.Play;

namespace Game.UI.Rooms;

/// <summary>
/// Lets the player press what hangs on things in the room, but not on the way through a door: whatever he did there would count for the
/// next room.
/// </summary>
public sealed class RoomTouches : SceneObject
{
    private CanvasGroup views = null!;

    protected override void Init() => views = Entity.GetOrAdd<CanvasGroup>();

    protected override void Tick(float deltaTime) => views.TakesTouches = this.GetMode<DungeonMode>()?.IsChangingRoom != true;
}
