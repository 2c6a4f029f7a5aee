using System.Numerics;

namespace Engine.Physics;

/// <summary>
/// A shape that bodies bump into and queries find, or, as a trigger, an area that reports what is inside. It moves with
/// the nearest <see cref="Rigidbody"/> above it; without one it stands still, or goes where its entity is put.
/// </summary>
public abstract class Collider : Component
{
    private static int lastSerial, lastStint;

    private readonly int serial = ++lastSerial;
    private Vector2 offset;
    private const int UsualTouches = 4;

    private bool isTrigger;
    private Shape shape;
    private int shapeVersion = -1;   // that of its entity's place when it was put there
    private (Vector2 Center, Vector2 Size, int Layer) placed;   // as its body sees it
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
            Stint = ++lastStint;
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

    /// <summary>Another one, which nobody else has, each time it is switched on: whoever is inside then counts as entering again.</summary>
    internal int Stint { get; private set; }

    /// <summary>What was inside this trigger after the last step.</summary>
    internal List<Touch> Touched { get; } = [];

    /// <summary>Somebody wants to know whom it touches.</summary>
    internal bool IsHeard { get; private set; }

    /// <summary>Its middle as its body sees it, when it is solid.</summary>
    internal Vector2 CenterInBody => placed.Center;

    /// <summary>True while it stands in the list of triggers.</summary>
    internal bool IsWatched { get; set; }

    /// <summary>Older colliders come first wherever the order is open.</summary>
    internal int Serial => serial;

    /// <summary>What its rank has on top of its serial as long as nobody can push it.</summary>
    internal const int Unmoved = 1 << 30;

    /// <summary>Of two that touch, the one of lower rank finds the other.</summary>
    internal int Rank => Body is { Lightness: > 0 } ? serial : serial | Unmoved;

    /// <summary>Where queries find it, as long as it is solid and at work.</summary>
    internal MapPlace? MapPlace { get; set; }

    /// <summary>The last query that came across it, so that none takes it twice.</summary>
    internal int LastQuery { get; set; }

    /// <summary>Its body takes it along and has it compared, so that nobody else need look at it.</summary>
    internal bool FliesFreely => Body is { IsLive: true, IsListedSolid: false };

    internal bool IsAtWork => IsLive && !isFlat && Body is null or { IsAtWork: true };

    internal ref readonly Shape WorldShape
    {
        get
        {
            var transform = Transform;
            if (shapeVersion != transform.Version)
            {
                shapeVersion = transform.Version;
                if (!shape.IsMade)
                    shape = MakeShape();
                PlaceShape(ref shape, transform.Matrix);
            }
            return ref shape;
        }
    }

    /// <summary>The same for one that stands on the map and has therefore been brought up to date.</summary>
    internal ref readonly Shape ShapeOnMap => ref shape;

    protected internal override void OnCreated()
    {
        if (isTrigger)
            Touched.EnsureCapacity(UsualTouches);
    }

    protected internal override void OnEnabled()
    {
        Stint = ++lastStint;
        PhysicsNode.Of(Entity).Add(this);
        Watch();
    }

    protected internal override void OnDisabled()
    {
        PhysicsNode.Of(Entity).Remove(this);
        TakeOffMap();
        Body?.Colliders.Remove(this);
        Body = null;
        Watch();
    }

    private protected abstract Shape MakeShape();

    private protected abstract void PlaceShape(ref Shape shape, in Matrix3x2 matrix);

    private protected void ChangeShape(bool hasOtherCorners = false)
    {
        if (hasOtherCorners)
            shape = default;
        placed.Size = new Vector2(float.NaN);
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
            TakeOffMap();
            Body?.Colliders.Remove(this);
            Body = mover;
            Body?.Colliders.Add(this);
            Watch();
        }
        IsHeard = Entity.HearsCollisions || Body is { Entity.HearsCollisions: true };
        Body?.RefreshReach();
        if (isTrigger || !IsAtWork)
            TakeOffMap();
        else
            PutOnMap();
    }

    private void PutOnMap()
    {
        // Seen from its body: when that moves or turns, nothing changes for walkers and for its balance.
        var mover = Body?.Transform ?? Transform;
        var toBody = Matrix3x2.CreateTranslation(-mover.Matrix.Translation) * Matrix3x2.CreateRotation(-mover.Angle * (MathF.PI / 180));
        ref readonly var world = ref WorldShape;
        var center = Vector2.Transform(world.Center, toBody);
        var size = world.Radius > 0 ? new Vector2(world.Radius) : Vector2.Transform(world.Corners[0], toBody) - center;
        var isNew = MapPlace == null;
        var isSame = !isNew && Vector2.DistanceSquared(center, placed.Center) < 1e-6f && Vector2.DistanceSquared(size, placed.Size) < 1e-6f;
        if (!isSame || Body == null || placed.Layer != Entity.Layer)
        {
            Runtime.Current.Physics.ReportChange(placed.Layer);
            Runtime.Current.Physics.ReportChange(Entity.Layer);
        }
        placed = (center, size, Entity.Layer);
        Runtime.Current.Physics.Map.Put(this);
        if (isNew)
            Body?.CountSolid(1);
        if (!isSame)
            Body?.RefreshBalance();
    }

    private void TakeOffMap()
    {
        if (MapPlace == null)
            return;
        Runtime.Current.Physics.ReportChange(placed.Layer);
        Runtime.Current.Physics.Map.Remove(this);
        Body?.CountSolid(-1);
        Body?.RefreshBalance();
    }
}
