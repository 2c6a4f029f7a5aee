using System.Numerics;

namespace Engine.UI;

/// <summary>
/// Lets an element spring up to its size whenever it becomes active, also while the game's clock stands still. Windows that are higher
/// than wide show all things smaller, but have room: there it grows until it is as wide as the window.
/// </summary>
public sealed class PopUp : Component
{
    private const float Seconds = 0.18f;
    private const float FirstScale = 0.88f;
    private const float Swing = 1.9f;   // how far it shoots over before it rests
    private const float Margin = 48;
    private const float MostGrown = 16 / 9f;

    private static readonly Vector2 Middle = new(0.5f);

    private Vector3 designedScale;
    private float time;
    private Vector2 window;

    protected internal override FrameGroup FrameGroup => FrameGroup.Views;

    /// <summary>Has its size at once.</summary>
    public void Rest()
    {
        time = Seconds;
        Show();
    }

    protected internal override void OnEnabled()
    {
        (designedScale, time) = (Transform.LocalScale, 0);
        Show();
    }

    protected internal override void OnFrame(float frameTime)
    {
        if (time >= Seconds && window == Window)
            return;
        time += Runtime.Current.Clock.RealFrameTime;
        Show();
    }

    protected internal override void OnDisabled() => Transform.LocalScale = designedScale;

    private static Vector2 Window => new(Runtime.Current.Screen.Width, Runtime.Current.Screen.Height);

    private void Show()
    {
        var left = 1 - MathF.Min(1, time / Seconds);
        var grown = 1 - (left * left * (((Swing + 1) * left) - Swing));
        window = Window;
        Transform.LocalScale = designedScale * (FirstScale + ((1 - FirstScale) * grown)) * FindRoom();
    }

    private float FindRoom()
    {
        var element = Entity.Get<Element>()!;
        if (element.AnchorMin != Middle || element.AnchorMax != Middle)
            return 1;   // it belongs to an edge
        var room = MathF.Min(window.Y / Screen.LeastHeight, (window.X - (2 * Margin)) / element.Width);
        return Math.Clamp(room, 1, MostGrown);
    }
}
