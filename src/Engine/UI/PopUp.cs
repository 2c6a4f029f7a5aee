using System.Numerics;

namespace Engine.UI;

/// <summary>Lets an element spring up to its size whenever it becomes active, also while the game's clock stands still.</summary>
public sealed class PopUp : Component
{
    private const float Seconds = 0.18f;
    private const float FirstScale = 0.88f;
    private const float Swing = 1.9f;   // how far it shoots over before it rests

    private Vector3 restingScale;
    private float time;

    protected internal override FrameGroup FrameGroup => FrameGroup.Views;

    /// <summary>Has its size at once.</summary>
    public void Rest()
    {
        time = Seconds;
        Show();
    }

    protected internal override void OnEnabled()
    {
        (restingScale, time) = (Transform.LocalScale, 0);
        Show();
    }

    protected internal override void OnFrame(float frameTime)
    {
        if (time >= Seconds)
            return;
        time += Runtime.Current.Clock.RealFrameTime;
        Show();
    }

    protected internal override void OnDisabled() => Transform.LocalScale = restingScale;

    private void Show()
    {
        var left = 1 - MathF.Min(1, time / Seconds);
        var grown = 1 - (left * left * (((Swing + 1) * left) - Swing));
        Transform.LocalScale = restingScale * (FirstScale + ((1 - FirstScale) * grown));
    }
}
