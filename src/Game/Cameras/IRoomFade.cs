using Engine.Drawing;

namespace Game.Cameras;

/// <summary>Leads the eye from one room into the next.</summary>
public interface IRoomFade
{
    /// <summary>Shows the old room, as the picture has it, and lets it darken.</summary>
    void Darken(CameraPicture picture, DoorType way);

    /// <summary>Lets the next room be seen, as soon as it is dark.</summary>
    void Reveal();
}
