using System.Runtime.CompilerServices;

namespace Engine.Input;

/// <summary>Which keys or buttons are down, and which went down or up in this frame; both can be true of a quick one.</summary>
public sealed class Buttons<T>
    where T : struct, Enum
{
    // By their numbers: until the runtime has compiled it fully, a set of an enum leaves something to the garbage collector with each look.
    private readonly HashSet<int> down = [];
    private readonly HashSet<int> wentDown = [];
    private readonly HashSet<int> wentUp = [];
    private readonly List<(T Button, bool IsDown)> news = [];

    public bool IsDown(T button) => down.Contains(NumberOf(button));

    public bool WentDown(T button) => wentDown.Contains(NumberOf(button));

    public bool AnyWentDown => wentDown.Count > 0;

    public bool AnyIsDown => down.Count > 0;

    public bool WentUp(T button) => wentUp.Contains(NumberOf(button));

    /// <summary>Tells what the player does; it counts from the next frame on.</summary>
    public void Set(T button, bool isDown) => news.Add((button, isDown));

    /// <summary>Takes over what came since the last frame; true when something went down.</summary>
    internal bool BeginFrame()
    {
        wentDown.Clear();
        wentUp.Clear();
        for (var i = 0; i < news.Count; i++)
        {
            var (button, isDown) = (NumberOf(news[i].Button), news[i].IsDown);
            if (isDown && down.Add(button))
                wentDown.Add(button);
            else if (!isDown && down.Remove(button))
                wentUp.Add(button);
        }
        news.Clear();
        return AnyWentDown;
    }

    private static int NumberOf(T button) => Unsafe.BitCast<T, int>(button);
}
