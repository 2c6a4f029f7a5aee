using System.Numerics;
using Engine.Animation;
using Engine.Drawing;
using Engine.Physics;
using Game.Fights.Characters;
using Game.Fights.Effects;

namespace Game.Fights.Weapons.Damage;

/// <summary>A shot that hits at once. It goes through several targets or jumps from one to the next; then its trace fades.</summary>
public sealed class AHitRay : ADamage
{
    private const float TraceStep = 0.2f;
    private const float Flicker = 0.14f;   // how far the trace of a jumping shot swings to either side, like lightning
    private const int LaneSteps = 5;
    private const float BeforeWall = 0.05f;   // how far before a wall the shot explodes, since an explosion inside the wall would hurt nobody
    private const string MissEffect = "Effect/Concrete_Hit";

    // The width of the laser over its life, as a part of the marked lane: thin at first, then wider than the lane, then closing.
    private static readonly Curve laneOpening = Curves.Points((0, 0.08f), (0.12f, 0.1f), (0.2f, 1.25f), (0.35f, 1), (0.65f, 0.9f), (1, 0.02f));

    public int ableHitCount = 1;
    public bool reflect;   // whether the shot jumps to another target instead of going on straight
    public string areaDamagePath = "";   // the template of the pool, such as fire, that the shot leaves on the floor where it ends
    public float laneSec;                // if set, the trace widens and closes again in this time, instead of disappearing from its beginning
    public string lanePath = "";         // an effect that is repeated along the trace

    private readonly List<Vector3> points = [];        // the corners of the trace, beginning at the muzzle
    private readonly List<Vector3> trace = [];
    private readonly List<RayHit> hits = [];
    private readonly List<Collider> near = [];
    private readonly List<IHittable> links = [];
    private LineRenderer? line;
    private int traceStart;
    private float laneWidth;
    private float laneAge;

    protected override void Init()
    {
        base.Init();
        line = Entity.Get<LineRenderer>();
        Assert.IsTrue(line != null, "AHitRay has no _lineRenderer");
        laneWidth = line?.EndWidth ?? 0;
    }

    public override void OnRestore()
    {
        line?.Clear();
        trace.Clear();
        base.OnRestore();
    }

    protected override Task OnWarmUp() => WarmUpArea(areaDamagePath);

    protected override void OnPhysicsStep()
    {
        base.OnPhysicsStep();
        if (trace.Count == 0)
            return;
        if (laneSec > 0)
            laneAge += Clock.StepTime;
        if (laneSec > 0 ? laneAge >= laneSec : trace.Count - traceStart <= 2)
        {
            this.Restore();
            return;
        }
        if (laneSec > 0)
            OpenLane();
        else
            line?.SetPoints(trace, traceStart++);
    }

    public override void LaunchTo(AWeapon? launcher, Vector3 from, Vector3 to)
    {
        SetWeapon(launcher);
        points.Clear();
        points.Add(from);
        if (launcher?.GetOwner() is { } owner)
        {
            if (reflect)
                ChainShot(launcher, owner, from, to, ableHitCount);
            else
                PierceShot(launcher, owner, from, to);
        }
        LayTrace();
        if (trace.Count == 0)
            this.Restore();
    }

    private void PierceShot(AWeapon launcher, ACharacter owner, Vector3 from, Vector3 to)
    {
        var side = GetSide();
        var mask = launcher.ablePierceWall ? CollisionLayers.GetHitMask(side) : CollisionLayers.GetHitMaskWithWalls(side);
        var origin = owner.GetCenterPosition();   // from the middle of the body: a ray from the feet would rise and pass over distant targets
        var way = (to - origin).ToUnit();
        Runtime.Current.Physics.RaycastAll(origin.Flat(), way.Flat(), launcher.GetReach(), mask, hits);
        var left = ableHitCount;
        Vector3? last = null;   // the last point where the shot has hit something; null if it has missed
        if (PointBlank.FindTarget(launcher, owner) is { } target)
        {
            Hit(target as IHittable, from, target.GetAimPoint());
            PointBlank.Forget(target, hits);
            (left, last) = (left - 1, target.GetAimPoint());
        }
        foreach (var hit in hits)
        {
            if (hit.Collider.Entity.Get<IHittable>() is not { } struck)
                continue;
            last = new Vector3(hit.Point, 0);
            Hit(struck, from, last.Value);
            if (--left <= 0)
                break;
        }
        if (last is { } place)
            LeaveBehind(place - (way * BeforeWall));
        else
            AEffect.Show(this, MissEffect, to);   // shows a miss on the ground where the weapon was aimed, not at the end of its range
        var end = left <= 0 && last is { } stop ? stop : origin + (way * launcher.GetReach());
        points.Add(Vector3.Dot(end - from, way) > 0 ? end : from);   // if the target is nearer than the muzzle, the trace would run backwards, so it gets no length
    }

    private void ChainShot(AWeapon launcher, ACharacter owner, Vector3 from, Vector3 to, int count)
    {
        var (physics, origin, range) = (Runtime.Current.Physics, owner.GetCenterPosition(), launcher.GetReach());
        if (!physics.Raycast(origin.Flat(), (to - origin).Flat(), range, CollisionLayers.GetHitMaskWithWalls(GetSide()), out var first))
            return;
        var firstHit = new Vector3(first.Point, 0);
        points.Add(firstHit);
        var struck = first.Collider.Entity.Get<IHittable>();
        Hit(struck, from, firstHit);
        if (count == 1)
        {
            AEffect.Show(this, MissEffect, to);
            return;
        }
        if (struck is AWall)
            return;
        physics.OverlapCircle(first.Point, range, CollisionLayers.GetHitMask(GetSide()), near);
        links.Clear();
        foreach (var collider in near)
        {
            if (collider.Entity.Get<IHittable>() is { } link && link != struck && link.IsHittable())
                links.Add(link);
        }
        links.Sort((one, other) => Vector3.DistanceSquared(one.GetPosition(), firstHit).CompareTo(Vector3.DistanceSquared(other.GetPosition(), firstHit)));
        var previous = to;
        for (var i = 0; i < links.Count && i != count - 1; i++)
        {
            var place = links[i].GetPosition();
            points.Add(place);
            Hit(links[i], previous, place);
            previous = place;
        }
    }

    private void LeaveBehind(Vector3 place)
    {
        Transform.Position = place;
        Explode();
        if (areaDamagePath.Length > 0)
            this.Take<AAreaDamage>(areaDamagePath)?.Spawn(GetWeapon(), place);
    }

    private void LayTrace()
    {
        trace.Clear();
        traceStart = 0;
        for (var i = 1; i < points.Count; i++)
        {
            var (from, to) = (points[i - 1], points[i]);
            var length = Vector3.Distance(from, to);
            for (var way = TraceStep; way < length; way += TraceStep)
                trace.Add(Vector3.Lerp(from, to, way / length) + (reflect ? Directions.Scatter() * Flicker : Vector3.Zero));
            trace.Add(to);
        }
        line?.SetPoints(trace);
        if (laneSec <= 0 || trace.Count < 2)
            return;
        laneAge = 0;
        OpenLane();
        var angle = (trace[^1] - trace[0]).ToAngle();
        for (var i = 3; i < trace.Count; i += LaneSteps)
            AEffect.Show(this, lanePath, trace[i], angle);
    }

    private void OpenLane()
    {
        if (line != null)
            line.StartWidth = line.EndWidth = laneWidth * laneOpening(laneAge / laneSec);
    }
}
