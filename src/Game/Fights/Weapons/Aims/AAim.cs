using System.Numerics;
using Game.Sound;

namespace Game.Fights.Weapons.Aims;

/// <summary>A mark on the floor that shows where an attack will land, and how soon.</summary>
public class AAim : SceneObject
{
    private const double LeastPauseSec = 0.1;   // the warning sounds again only after this pause: long attacks reset their mark in each frame

    public Entity? areaTransform;    // scaled to the size of the attack
    public Entity? gaugeTransform;   // the filling of the mark, which grows until the attack lands
    public bool reverseGauge;        // the gauge shrinks instead of growing
    public bool isAtAttacker;        // the mark lies at the attacker instead of the target

    private Vector3 origin;
    private float gauge;
    private double announcedAt, blowAt;   // while the time of the blow is known, the gauge fills by itself until then
    private double shownSince;   // since when the mark is visible, in game time
    private double firedAt;
    private double resetAt = double.MinValue;

    public AimShape Shape { get; internal init; }

    /// <summary>How far the mark reaches at the moment: the radius of a circle, or the length of any other shape.</summary>
    public float Size { get; internal set; } = 1;

    /// <summary>The width of a line along which the attacker itself runs; 0 for lines that announce shots.</summary>
    public float Width { get; internal init; }

    public override void OnAllocate()
    {
        base.OnAllocate();
        SetAreaScale(1);
        (shownSince, firedAt, resetAt, blowAt) = (0, 0, double.MinValue, 0);
        SetGauge(Empty);
    }

    protected override void Tick(float deltaTime)
    {
        if (blowAt > 0)
            SetGauge((float)Math.Min(1, (Now - announcedAt) / (blowAt - announcedAt)));
    }

    public Vector3 GetOrigin() => origin;

    public float GetGauge() => gauge;

    public virtual void SetPoints(Vector3 from, Vector3 to)
    {
        origin = from;
        Transform.Position = isAtAttacker ? from : to;
    }

    /// <summary>Called when the attack has been fired; the gauge starts again for the next one.</summary>
    /// <param name="blowSec">how long after that its blow lands</param>
    public virtual void Fire(float blowSec)
    {
        (firedAt, blowAt) = (Now, Math.Min(blowAt, Now + blowSec));   // slow motion holds up the mark, but not whoever takes aim
        Drain();
    }

    public virtual void Hide()
    {
        if (!Entity.ActiveInHierarchy)
            return;
        Entity.SetActive(false);
        Transform.Position = Vector3.Zero;
        blowAt = 0;
    }

    /// <summary>Shows the mark for a new attack. It is full when the blow lands.</summary>
    public void Announce(float seconds)
    {
        Entity.SetActive(false);   // the mark may still belong to the last attack
        ResetGauge();
        if (gaugeTransform != null)
            (announcedAt, blowAt) = (Now, Now + MathF.Max(seconds, 0.01f));
    }

    /// <summary>Called when the attack is broken off. If its shot is already under way, the mark stays until the shot ends.</summary>
    public void Abandon()
    {
        if (EndsWithShot || firedAt < shownSince)
            Hide();
    }

    /// <summary>Shows the mark with an empty gauge. It must have its place before, because its warning is heard from there.</summary>
    public void ResetGauge()
    {
        if (!Entity.ActiveSelf)
        {
            shownSince = Now;
            if (IsHeard && shownSince - resetAt > LeastPauseSec)
                AHitSound.Instance?.PlayWarning(Transform.Position);
        }
        resetAt = Now;
        Entity.SetActive(true);
        Drain();
    }

    public virtual void SetGauge(float value)
    {
        gauge = value;
        if (gaugeTransform != null)
            gaugeTransform.Transform.LocalScale = new Vector3(Math.Clamp(reverseGauge ? 1 - value : value, 0, 1));
    }

    public void SetAreaScale(float scale)
    {
        if (areaTransform == null)
            return;
        areaTransform.Transform.LocalScale = new Vector3(scale);
        Size = scale;
    }

    /// <summary>Whether the mark announces something good, such as healing.</summary>
    public bool IsHarmless { get; internal init; }

    /// <summary>Whether the mark disappears with the last shot instead of staying until the damage is over.</summary>
    public bool EndsWithShot { get; internal init; }

    /// <summary>Whether a warning sounds when the mark appears.</summary>
    protected virtual bool IsHeard => !IsHarmless;

    private float Empty => reverseGauge ? 1 : 0;

    private static double Now => Runtime.Current.Clock.GameTime;

    private void Drain()
    {
        if (blowAt == 0)
            SetGauge(Empty);
    }
}
