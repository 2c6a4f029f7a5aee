using System.Numerics;

namespace Engine.Physics;

/// <summary>
/// A shape that bodies bump into and queries find or, as a trigger, an area that reports what is inside. It moves with the nearest
/// <see cref="Rigidbody"/> on its entity or above; without one it stays where its entity is put.
/// </summary>
public abstract class Collider : Component
{
    private static int lastSerial, lastStint;

    private Vector2 offset;
    private bool isTrigger;
    private Shape shape;
    private int shapeVersion = -1;   // version of the entity's transform that the shape was computed for
    private (Vector2 Center, Vector2 Size, int Layer) placed;   // the shape that path finding was last told about, relative to the body
    private bool isFlat;   // scaled to nothing, like an object that is about to pop up

    /// <summary>The centre of the collider relative to its entity.</summary>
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

    /// <summary>Whether figures that search a path walk around the collider. Set it before the collider is activated.</summary>
    public bool IsObstacle { get; set; } = true;

    public Rigidbody? Body { get; private set; }

    public Vector2 Center => WorldShape.Center;

    /// <summary>A unique number, new each time the collider is switched on. Colliders inside a trigger then count as entering again.</summary>
    internal int Stint { get; private set; }

    /// <summary>The colliders inside this trigger after the last step.</summary>
    internal List<Touch> Touched { get; } = [];

    /// <summary>Whether a component wants to be told about its contacts.</summary>
    internal bool IsHeard { get; private set; }

    /// <summary>The centre relative to the body, for a solid collider.</summary>
    internal Vector2 CenterInBody => placed.Center;

    /// <summary>Whether the collider is in the list of triggers that are checked after each step.</summary>
    internal bool IsWatched { get; set; }

    /// <summary>Grows with each new collider; older ones come first when the order does not matter otherwise.</summary>
    internal int Serial { get; } = ++lastSerial;

    /// <summary>Added to the rank of a collider that cannot be pushed.</summary>
    internal const int Unmoved = 1 << 30;

    /// <summary>Of two colliders that touch, the one with the lower rank reports the contact.</summary>
    internal int Rank => Body is { Lightness: > 0 } ? Serial : Serial | Unmoved;

    /// <summary>Where queries find the collider; null unless it is solid and active.</summary>
    internal MapPlace? MapPlace { get; set; }

    /// <summary>The number of the last query that found this collider, so that none returns it twice.</summary>
    internal int LastQuery { get; set; }

    /// <summary>Whether the collider belongs to a freely flying body, such as a shot, which moves and checks it by itself.</summary>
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

    /// <summary>This collider's shape in world coordinates. Read it only while the collider is on the ColliderMap, which keeps it up to date.</summary>
    internal ref readonly Shape ShapeOnMap => ref shape;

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

    /// <summary>Makes the world check this trigger after the next step, even if it has just been switched off.</summary>
    internal void Watch()
    {
        if (isTrigger || Touched.Count > 0)
            Runtime.Current.Physics.Triggers.Add(this);
    }

    /// <summary>Updates the solid shape from the entity and the body.</summary>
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
        if (isTrigger || !IsAtWork)
            TakeOffMap();
        else
            PutOnMap();
    }

    private void PutOnMap()
    {
        // Compared relative to the body: when the body moves or turns, neither its balance nor the shape that agents walk around changes.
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
