#pragma warning disable RS0030 // the one place where the main thread may sleep
using System.Diagnostics;
using static Engine.Sdl;

namespace Engine.Display;

/// <summary>
/// Keeps the game from running faster than the display when the display does not slow it down: with a minimised window, a driver that
/// ignores vertical sync, or a virtual screen.
/// </summary>
internal sealed class FramePacer(IntPtr window)
{
    private const int FramesBetweenLooks = 60;
    private const double RestingFrame = 1 / 30.0;

    private double frame;
    private int untilLook;
    private long last = Stopwatch.GetTimestamp();
    private int waits;   // how many frames in a row came too early and had to wait

    /// <param name="isResting">the player is away: half the frame rate looks nearly as good and keeps the computer cool</param>
    public void Wait(bool isResting)
    {
        if (untilLook-- == 0)
            (frame, untilLook) = (1.0 / FindRefreshRate(), FramesBetweenLooks);   // the player may have moved the window to another display
        // A little less than a whole frame, so that a display which does limit the game keeps its own rhythm.
        var shortest = waits > 30 ? frame : 0.9 * frame;
        var left = shortest - Stopwatch.GetElapsedTime(last).TotalSeconds;
        waits = left > 0 ? waits + 1 : 0;
        while (left > 0)
        {
            Thread.Sleep(left > 0.002 ? (int)(left * 1000) - 1 : 0);
            left = shortest - Stopwatch.GetElapsedTime(last).TotalSeconds;
        }
        if (isResting)
            Thread.Sleep((int)(1000 * Math.Max(0, RestingFrame - (0.9 * frame))));   // the wait above has already taken 0.9 of a frame
        last = Stopwatch.GetTimestamp();
    }

    private int FindRefreshRate()
    {
        var isKnown = SDL_GetCurrentDisplayMode(Math.Max(0, SDL_GetWindowDisplayIndex(window)), out var mode) == 0;
        return isKnown && mode.RefreshRate > 0 ? mode.RefreshRate : 60;
    }
}
