using System.Numerics;

namespace Game.Fights.Characters.Figures;

/// <summary>Throws a figure back for a moment when its gun fires, arms first.</summary>
internal sealed class Recoil : Component
{
    private const float Seconds = 0.16f;
    private const float PeakAt = 0.12f;     // the part of that time after which the figure is farthest back
    private const float DegreesPerUnit = 70;
    private const float Farthest = 0.16f;

    private Vector3 back;
    private float age = Seconds;

    /// <summary>How far the arms are thrown back at the moment, as an offset within the figure.</summary>
    public Vector3 Arms { get; private set; }

    protected override void OnCreated() => Enabled = false;

    protected override void OnFrame(float frameTime)
    {
        age += frameTime;
        Show();
        if (age >= Seconds)
            Enabled = false;
    }

    protected override void OnDisabled()
    {
        age = Seconds;
        Show();
    }

    /// <summary>Throws the figure back by a distance, away from the target.</summary>
    public void Kick(Vector3 way, float distance)
    {
        // All figures are drawn looking to the right and mirrored to look left, so backwards is always left.
        back = new Vector3(-MathF.Abs(way.X), way.Y, 0) * MathF.Min(distance, Farthest);
        (age, Enabled) = (0, true);
    }

    private void Show()
    {
        var time = age / Seconds;
        var part = time < PeakAt ? time / PeakAt : MathF.Max(0, 1 - ((time - PeakAt) / (1 - PeakAt)));
        Arms = back * part;
        Transform.LocalPosition = Arms * 0.5f;
        Transform.LocalAngle = -Arms.X * DegreesPerUnit;
    }
}
