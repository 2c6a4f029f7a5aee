namespace Engine.Input;

/// <summary>Which keys or buttons are down, and which went down or up in this frame; both can be true of a quick one.</summary>
public sealed class Buttons<T>
    where T : struct, Enum
{
    private readonly HashSet<T> down = [];
    private readonly HashSet<T> wentDown = [];
    private readonly HashSet<T> wentUp = [];
    private readonly List<(T Button, bool IsDown)> news = [];

    public bool IsDown(T button) => down.Contains(button);

    public bool WentDown(T button) => wentDown.Contains(button);

    public bool AnyWentDown => wentDown.Count > 0;

    public bool WentUp(T button) => wentUp.Contains(button);

    /// <summary>Tells what the player does; it counts from the next frame on.</summary>
    public void Set(T button, bool isDown) => news.Add((button, isDown));

    /// <summary>Takes over what came since the last frame; true when something went down.</summary>
    internal bool BeginFrame()
    {
        wentDown.Clear();
        wentUp.Clear();
        for (var i = 0; i < news.Count; i++)
        {
            var (button, isDown) = news[i];
            if (isDown && down.Add(button))
                wentDown.Add(button);
            else if (!isDown && down.Remove(button))
                wentUp.Add(button);
        }
        news.Clear();
        return AnyWentDown;
    }
}
