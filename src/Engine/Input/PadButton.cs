namespace Engine.Input;

/// <summary>Buttons of a game pad by their position: <see cref="South"/> is the lowest of the four at the right thumb.</summary>
public enum PadButton
{
    South,
    East,
    West,
    North,
    Up,
    Down,
    Left,
    Right,
    LeftShoulder,
    RightShoulder,
    LeftTrigger,
    RightTrigger,
    LeftStick,
    RightStick,
    Menu,
    View,
}
