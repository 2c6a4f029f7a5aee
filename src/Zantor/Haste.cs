namespace Zantor;

/// <summary>Cuts short what the player has seen before: time runs faster as soon as he presses anything.</summary>
public sealed class Haste
{
    private const float Speed = 8;

    private bool isAllowed;
    private bool isRunning;

    public void Begin(bool isKnown) => isAllowed = isKnown;

    /// <summary>In every frame of the show.</summary>
    public void Tick()
    {
        if (!isAllowed || isRunning || !Runtime.Current.Input.AnyWentDown || Runtime.Current.Clock.FrameTime == 0)
            return;   // while time stands still he presses something that lies above the show
        isRunning = true;
        Runtime.Current.Clock.TimeScale = Speed;
    }

    public void End()
    {
        if (isRunning)
            Runtime.Current.Clock.TimeScale = 1;
        isRunning = isAllowed = false;
    }
}
