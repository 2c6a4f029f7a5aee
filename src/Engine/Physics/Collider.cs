using System.Numerics;
using nkast.Aether.Physics2D.Dynamics;
using AetherShape = nkast.Aether.Physics2D.Collision.Shapes.Shape;

namespace Engine.Physics;

/// <summary>
/// A shape that bodies bump into and queries find, or, as a trigger, an area that reports what is inside. It moves with
/// the nearest <see cref="Rigidbody"/> above it; without one it stands still, or goes where its entity is put.
/// </summary>
public abstract class Collider : Component
{
    private static int lastSerial;

    private readonly int serial = ++lastSerial;
    private Vector2 offset;
    private bool isTrigger;
    private Shape? shape;
    private int shapeVersion = -1;
    private Fixture? fixture;   // kept when it is taken off, since what comes from a pool comes again and again
    private SolidBody? ownSolid;
    private Vector2 fixtureCenter;
    private Vector2 fixtureSize;
    private int fixtureLayer;
    private bool isFlat;   // scaled to nothing, as something that is about to pop up

    /// <summary>Where its middle lies, in the units of its entity.</summary>
    public Vector2 Offset
    {
        get => offset;
        set
        {
            offset = value;
            ChangeShape();
        }
    }

    public bool IsTrigger
    {
        get => isTrigger;
        set
        {
            isTrigger = value;
            Stint++;
            if (IsLive)
                Watch();
            EntityOrNull?.PhysicsNode?.MarkStale();
        }
    }

    /// <summary>Walkers go round it. Switched off before it comes to life, they take no notice.</summary>
    public bool IsObstacle { get; set; } = true;

    /// <summary>The body that moves it.</summary>
    public Rigidbody? Body { get; private set; }

    /// <summary>Its middle in the world.</summary>
    public Vector2 Center => WorldShape.Center;

    /// <summary>Its neighbour in the <see cref="ColliderChain"/> of its body.</summary>
    internal Collider? NextOfBody { get; set; }

    /// <summary>Grows each time it is switched on: whoever is inside then counts as entering again.</summary>
    internal int Stint { get; private set; }

    /// <summary>What was inside this trigger after the last step.</summary>
    internal List<Touch> Touched { get; } = [];

    /// <summary>True while it stands in the list of triggers.</summary>
    internal bool IsWatched { get; set; }

    /// <summary>Older colliders come first wherever the order is open.</summary>
    internal int Serial => serial;

    /// <summary>Where queries find it, as long as it is solid and at work.</summary>
    internal (int Layer, MapArea Area)? MapPlace { get; set; }

    /// <summary>The last query that came across it, so that none takes it twice.</summary>
    internal int LastQuery { get; set; }

    /// <summary>Its body takes it along and has it compared, so that nobody else need look at it.</summary>
    internal bool FliesFreely => Body is { IsLive: true, IsListedSolid: false };

    internal bool IsAtWork => IsLive && !isFlat && Body is null or { IsAtWork: true };

    internal Shape WorldShape
    {
        get
        {
            var transform = Transform;
            if (shape != null && shapeVersion == transform.Version)
                return shape;
            shapeVersion = transform.Version;
            shape ??= MakeShape();
            PlaceShape(shape, transform.Matrix);
            return shape;
        }
    }

    protected internal override void OnEnabled()
    {
        Stint++;
        PhysicsNode.Of(Entity).Add(this);
        Watch();
    }

    protected internal override void OnDisabled()
    {
        PhysicsNode.Of(Entity).Remove(this);
        DropFixture();
        Body?.Colliders.Remove(this);
        Body = null;
        Watch();
    }

    protected internal override void OnDestroyed()
    {
        ownSolid?.Destroy();
        ownSolid = null;
    }

    private protected abstract Shape MakeShape();

    private protected abstract void PlaceShape(Shape shape, in Matrix3x2 matrix);

    private protected abstract AetherShape MakeSolidShape(Shape shape, in Matrix3x2 toBody);

    private protected void ChangeShape()
    {
        shape = null;
        fixtureSize = new Vector2(float.NaN);
        shapeVersion = -1;
        EntityOrNull?.PhysicsNode?.MarkStale();
    }

    /// <summary>Has it compared after the next step, also when it has just been switched off.</summary>
    internal void Watch()
    {
        if (isTrigger || Touched.Count > 0)
            Runtime.Current.Physics.Triggers.Add(this);
    }

    /// <summary>Brings the solid shape up to date with entity and body.</summary>
    internal void Refresh(Rigidbody? mover)
    {
        isFlat = MathF.Abs(Transform.Matrix.GetDeterminant()) < 1e-6f;
        if (Body != mover)
        {
            DropFixture();
            Body?.Colliders.Remove(this);
            Body = mover;
            Body?.Colliders.Add(this);
            Watch();
        }
        if (isTrigger || !IsAtWork)
        {
            DropFixture();
            return;
        }
        PlaceFixture();
    }

    private void PlaceFixture()
    {
        var solid = Body?.Solid ?? (ownSolid ??= new SolidBody(this));
        if (Body == null)
            solid.SetPlace(Transform.Position, Transform.Angle);

        // Compared by its middle and size: a body that turns or flips need not build its round parts anew.
        var toBody = solid.FromWorld(Body?.Transform ?? Transform);
        var world = WorldShape;
        var center = Vector2.Transform(world.Center, toBody);
        var size = world.Radius > 0 ? new Vector2(world.Radius) : Vector2.Transform(world.Corners[0], toBody) - center;
        var isSame = fixture != null && Vector2.DistanceSquared(center, fixtureCenter) < 1e-6f
            && Vector2.DistanceSquared(size, fixtureSize) < 1e-6f;
        if (!isSame || fixture!.Body == null || Body == null || fixtureLayer != Entity.Layer)
        {
            Runtime.Current.Physics.ReportChange(fixtureLayer);
            Runtime.Current.Physics.ReportChange(Entity.Layer);
            fixtureLayer = Entity.Layer;
        }
        if (!isSame)
        {
            DropFixture();
            (fixtureCenter, fixtureSize) = (center, size);
            fixture = SolidBody.Make(MakeSolidShape(world, toBody), this);
        }
        if (fixture!.Body == null)
        {
            solid.Add(fixture);
            Body?.RefreshMass();
        }
        solid.SetLayer(fixture, Entity.Layer);
        Runtime.Current.Physics.Map.Put(this);
    }

    private void DropFixture()
    {
        if (fixture?.Body is not { } body)
            return;
        Runtime.Current.Physics.ReportChange(fixtureLayer);
        body.Remove(fixture);
        Runtime.Current.Physics.Map.Remove(this);
        Body?.RefreshMass();
    }
}
