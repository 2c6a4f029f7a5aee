using System.Numerics;

namespace Engine.UI;

/// <summary>
/// Lets an element spring up to its size when it becomes active, even while the game is paused. In tall windows, where everything is
/// smaller but there is room, the element grows until it is as wide as the window, away from the edge to which it is anchored.
/// </summary>
public sealed class PopUp : Component
{
    private const float Seconds = 0.18f;
    private const float FirstScale = 0.88f;
    private const float Swing = 1.9f;   // how far the element swings beyond its final size
    private const float Margin = 48;
    private const float MostGrown = 16 / 9f;

    private Vector3 designedScale;
    private float time;
    private Vector2 window;
    private Vector3 shift;   // how far an enlarged element is moved, so that it stays at its edge of the window

    protected internal override FrameGroup FrameGroup => FrameGroup.Views;

    /// <summary>Shows the element at its final size at once.</summary>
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
        if (time >= Seconds && window == Runtime.Current.Screen.Size)
            return;
        time += Runtime.Current.Clock.RealFrameTime;
        Show();
    }

    protected internal override void OnDisabled()
    {
        Transform.LocalScale = designedScale;
        ShiftTo(default);
    }

    private void Show()
    {
        var left = 1 - MathF.Min(1, time / Seconds);
        var grown = 1 - (left * left * (((Swing + 1) * left) - Swing));
        window = Runtime.Current.Screen.Size;
        var element = Entity.Get<Element>()!;
        var room = FindRoom(element);
        Transform.LocalScale = designedScale * (FirstScale + ((1 - FirstScale) * grown)) * room;
        ShiftTo(new Vector3((element.Pivot - element.AnchorMin) * element.Size * (room - 1), 0));
    }

    private float FindRoom(Element element)
    {
        if (element.AnchorMin != element.AnchorMax || element.Parent?.Canvas is not { IsOutermost: true })
            return 1;   // elements that stretch with their parent, or lie inside another view, don't grow
        var room = MathF.Min(window.Y / Screen.LeastHeight, (window.X - (2 * Margin)) / element.Width);
        return Math.Clamp(room, 1, MostGrown);
    }

    private void ShiftTo(Vector3 wanted)
    {
        Transform.LocalPosition += wanted - shift;
        shift = wanted;
    }
}
