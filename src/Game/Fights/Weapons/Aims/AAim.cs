using System.Numerics;
using Game.Sound;

namespace Game.Fights.Weapons.Aims;

/// <summary>Shows on the floor where an attack will land, and how soon.</summary>
public class AAim : SceneObject
{
    private const double LeastPauseSec = 0.1;   // the mark of a long attack may come anew in each frame

    public Entity? areaTransform;    // as large as the attack reaches
    public Entity? gaugeTransform;   // grows until the hit
    public bool reverseGauge;        // shrinks instead
    public bool isAtAttacker;        // where the attack comes from

    private Vector3 origin;
    private float gauge;
    private double shownSince;   // game time
    private double firedAt;
    private double resetAt = double.MinValue;

    public AimShape Shape { get; internal init; }

    /// <summary>How far it reaches now: the radius of a circle, the length of everything else.</summary>
    public float Size { get; internal set; } = 1;

    /// <summary>Of a line along which somebody comes himself; 0 where only shots come.</summary>
    public float Width { get; internal init; }

    public override void OnAllocate()
    {
        base.OnAllocate();
        SetAreaScale(1);
        (shownSince, firedAt, resetAt) = (0, 0, double.MinValue);
        SetGauge(Empty);
    }

    public Vector3 GetOrigin() => origin;

    public float GetGauge() => gauge;

    public virtual void SetPoints(Vector3 from, Vector3 to)
    {
        origin = from;
        Transform.Position = isAtAttacker ? from : to;
    }

    /// <summary>The attack has come; the next one begins.</summary>
    public virtual void Fire()
    {
        firedAt = Runtime.Current.Clock.GameTime;
        SetGauge(Empty);
        if (EndsWithShot)
            Entity.SetActive(false);   // the next shot of this attack shows it again
    }

    public virtual void Hide()
    {
        if (!Entity.ActiveInHierarchy)
            return;
        Entity.SetActive(false);
        Transform.Position = Vector3.Zero;
    }

    /// <summary>A shot is over. The mark of the next attack stays where it is.</summary>
    public void HideFor(double launchTime)
    {
        if (launchTime >= shownSince)
            Hide();
    }

    /// <summary>Nobody attacks any more. A shot that is under way takes the mark along when it is over.</summary>
    public void Abandon()
    {
        if (firedAt < shownSince)
            Hide();
    }

    public void ResetGauge()
    {
        if (!Entity.ActiveSelf)
        {
            shownSince = Runtime.Current.Clock.GameTime;
            if (IsHeard && shownSince - resetAt > LeastPauseSec)
                AHitSound.Instance?.PlayWarning(Transform.Position);
        }
        resetAt = Runtime.Current.Clock.GameTime;
        Entity.SetActive(true);
        SetGauge(Empty);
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

    /// <summary>It shows something that does good.</summary>
    public bool IsHarmless { get; internal init; }

    /// <summary>Where it lies nothing hurts any more once the shots have left.</summary>
    public bool EndsWithShot { get; internal init; }

    /// <summary>Whether a sound warns of it.</summary>
    protected virtual bool IsHeard => !IsHarmless;

    private float Empty => reverseGauge ? 1 : 0;
}
