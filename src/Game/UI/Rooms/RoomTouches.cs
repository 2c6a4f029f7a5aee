using Engine.UI;
using Game.Play;

namespace Game.UI.Rooms;

/// <summary>
/// Lets the player press the buttons that float above things in the room. They are blocked while the hero walks through a door, because a press would already
/// count for the next room.
/// </summary>
public sealed class RoomTouches : SceneObject
{
    private CanvasGroup views = null!;

    protected override void Init() => views = Entity.GetOrAdd<CanvasGroup>();

    protected override void Tick(float deltaTime) => views.TakesTouches = this.GetMode<DungeonMode>()?.IsChangingRoom != true;
}
