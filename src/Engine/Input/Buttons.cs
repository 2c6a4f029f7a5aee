using System.Runtime.CompilerServices;

namespace Engine.Input;

/// <summary>Which keys or buttons are down, and which were pressed or released in this frame; a quick press can be both.</summary>
public sealed class Buttons<T>
    where T : struct, Enum
{
    // Numbers instead of the enum values: before the runtime has fully optimised the code, a set of enums allocates with each look-up.
    private readonly List<int> down = [];   // in the order in which they were pressed
    private readonly HashSet<int> wentDown = [];
    private readonly HashSet<int> wentUp = [];
    private readonly List<(T Button, bool IsDown)> news = [];

    public bool IsDown(T button) => down.Contains(NumberOf(button));

    /// <summary>The place of a button among those that are down: 1 for the one that has been held longest. 0 when it is not down.</summary>
    public int PlaceOf(T button) => down.IndexOf(NumberOf(button)) + 1;

    public bool WentDown(T button) => wentDown.Contains(NumberOf(button));

    public bool AnyWentDown => wentDown.Count > 0;

    public bool AnyIsDown => down.Count > 0;

    public bool WentUp(T button) => wentUp.Contains(NumberOf(button));

    /// <summary>Reports that a button was pressed or released; it counts from the next frame on.</summary>
    public void Set(T button, bool isDown) => news.Add((button, isDown));

    /// <summary>Applies what was reported since the last frame; true when a button was pressed.</summary>
    internal bool BeginFrame()
    {
        wentDown.Clear();
        wentUp.Clear();
        for (var i = 0; i < news.Count; i++)
        {
            var (button, isDown) = (NumberOf(news[i].Button), news[i].IsDown);
            if (isDown && !down.Contains(button))
            {
                down.Add(button);
                wentDown.Add(button);
            }
            else if (!isDown && down.Remove(button))
                wentUp.Add(button);
        }
        news.Clear();
        return AnyWentDown;
    }

    private static int NumberOf(T button) => Unsafe.BitCast<T, int>(button);
}
