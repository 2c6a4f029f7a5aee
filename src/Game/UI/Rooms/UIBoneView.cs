using System.Numerics;
using Engine.UI;
using Game.Fights.Characters;

namespace Game.UI.Rooms;

/// <summary>A view that floats above a place in the room, such as the button above a chest.</summary>
public abstract class UIBoneView : UIObject
{
    private const float Margin = 8;

    private ABone? target;

    public void SetUp(ABone bone) => target = bone;

    /// <summary>Whether the view is open for this place. Several places of a room can share one view.</summary>
    public bool IsShownAt(ABone bone) => IsShown && target == bone;

    public bool IsShown => Entity.ActiveSelf;

    protected override void OnOpen()
    {
        base.OnOpen();
        Follow();
    }

    protected override void OnAfterFrame(float frameTime) => Follow();

    // Moves the view with its place in the room, but keeps it on the screen if the place is near the edge.
    private void Follow()
    {
        if (!target.Exists())
            return;
        Transform.Position = target.GetScreenPosition();
        if (Entity.Get<Element>()?.ScreenBox is not { Width: > 0 } box)
            return;
        var screen = Runtime.Current.Screen;
        Transform.Position += new Vector3(Inside(box.X, box.Right, screen.Width), Inside(box.Y, box.Top, screen.Height), 0);
    }

    private static float Inside(float low, float high, float most) =>
        high - low > most - (2 * Margin) ? 0 : MathF.Max(0, Margin - low) - MathF.Max(0, high - most + Margin);
}
