using Engine.UI;
using Game.Play;

namespace Game.UI.Rooms;

/// <summary>
/// Lets the player press the buttons that float above things in the room, except on the way through a door: a press there
/// would already count for the next room.
/// </summary>
public sealed class RoomTouches : SceneObject
{
    private CanvasGroup views = null!;

    protected override void Init() => views = Entity.GetOrAdd<CanvasGroup>();

    protected override void Tick(float deltaTime) => views.TakesTouches = this.GetMode<DungeonMode>()?.IsChangingRoom != true;
}
