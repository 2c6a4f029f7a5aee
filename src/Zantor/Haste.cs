namespace Zantor;

/// <summary>Lets the player speed up a sequence that he has seen before: time runs faster once he presses anything.</summary>
public sealed class Haste
{
    private const float Speed = 8;

    private bool isAllowed;
    private bool isRunning;

    public void Begin(bool isKnown) => isAllowed = isKnown;

    /// <summary>To be called in every frame of the sequence.</summary>
    public void Tick()
    {
        if (!isAllowed || isRunning || !Runtime.Current.Input.AnyWentDown || Runtime.Current.Clock.FrameTime == 0)
            return;   // while the game is paused, the press is meant for a view in front of the sequence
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
