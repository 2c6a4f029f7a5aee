using System.Numerics;
using Engine.Drawing;

namespace Game.Fights.Weapons.Aims;

/// <summary>Shows the arc of a throw, which becomes shorter as the projectile flies.</summary>
public sealed class AAimParabola : AAim
{
    public float height = 2;
    public bool fireNoHide;

    private readonly List<Vector3> points = new(64);
    private LineRenderer? line;

    protected override void Init()
    {
        line = Entity.Get<LineRenderer>();
        Assert.IsTrue(line != null, "_lineRenderer");
    }

    public override void OnAllocate()
    {
        line?.Clear();
        base.OnAllocate();
    }

    public override void OnRestore()
    {
        line?.Clear();
        base.OnRestore();
    }

    protected override void OnPhysicsStep()
    {
        if (line is not { PointCount: > 0 })
            return;
        points.Clear();
        for (var time = GetGauge(); time < 1;)
        {
            time = Math.Clamp(time + Clock.StepTime, 0, 1);
            points.Add(PointAt(time));
        }
        line.SetPoints(points);
    }

    public override void SetPoints(Vector3 from, Vector3 to)
    {
        base.SetPoints(from, to);
        points.Clear();
        for (var i = 1; i <= 10; i++)
            points.Add(PointAt(i / 10f));
        line?.SetPoints(points);
    }

    // False, since the circle at the end of the arc already gives the warning.
    protected override bool IsHeard => false;

    private Vector3 PointAt(float time) =>
        Vector3.Lerp(GetOrigin(), Transform.Position, time) + new Vector3(0, 4 * height * time * (1 - time), 0);
}
