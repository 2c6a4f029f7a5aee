using System.Numerics;
using Engine.Drawing;

namespace Game.Fights.Characters.Figures;

/// <summary>Shows each hit whatever the figure is doing: the figure lights up and is squeezed for a moment.</summary>
internal sealed class HitReaction : Component
{
    private const float FlashSec = 0.08f;
    private const float Seconds = 0.18f;
    private const float PauseSec = 0.3f;   // the pause between two flashes of a large figure: its face stays readable under constant fire

    /// <summary>How strongly the figure reacts, from 0 to 1. Large figures react less.</summary>
    public float strength = 1;

    private SortingGroup? figure;
    private float age = Seconds;
    private double nextFlash;
    private bool isFlashing;

    protected override void OnCreated()
    {
        figure = Entity.GetInParents<SortingGroup>();
        Enabled = false;
    }

    protected override void OnFrame(float frameTime)
    {
        age += frameTime;
        if (figure != null)
            figure.Flash = isFlashing && age < FlashSec ? Color.White.WithAlpha(strength) : Color.Clear;
        var time = Math.Clamp(age / Seconds, 0, 1);
        var squeeze = 0.14f * strength * MathF.Cos(time * MathF.PI * 1.5f) * (1 - time);
        Transform.LocalScale = new Vector3(1 + squeeze, 1 - squeeze, 1);
        if (time >= 1)
            Enabled = false;
    }

    protected override void OnDisabled()
    {
        age = Seconds;
        Transform.LocalScale = Vector3.One;
        if (figure != null)
            figure.Flash = Color.Clear;
    }

    public void Play()
    {
        (age, Enabled) = (0, true);
        var now = Runtime.Current.Clock.GameTime;
        isFlashing = strength >= 1 || now >= nextFlash;
        if (!isFlashing)
            return;
        nextFlash = now + PauseSec;
        if (figure != null && IsLive)
            figure.Flash = Color.White.WithAlpha(strength);   // set here, not in the next frame, so that the flash is seen together with the shot
    }
}
