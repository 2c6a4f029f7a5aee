namespace Engine.Input;

/// <summary>The buttons of the mouse except the left one, which is a <see cref="Pointer"/>.</summary>
public enum MouseButton
{
    Right,
}
