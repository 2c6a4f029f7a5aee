using Engine.Drawing;

namespace Game.Cameras;

public interface IRoomFade
{
    /// <summary>Shows the picture of the old room and darkens it.</summary>
    void Darken(CameraPicture picture, DoorType way);

    /// <summary>Shows the next room, as soon as the picture is dark.</summary>
    void Reveal();
}
