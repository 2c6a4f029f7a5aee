using System.Numerics;

namespace Engine;

/// <summary>
/// The position, rotation and scale of an entity. x points right and y up; angles are degrees counter-clockwise; z only influences the
/// drawing order. A negative x scale mirrors.
/// </summary>
public sealed class Transform
{
    private readonly Entity entity;
    private Vector3 localPosition;
    private Matrix3x2 matrix;
    private bool isStale = true;
    private float localAngle;
    private float worldAngle;
    private float worldZ;
    private Vector3 localScale = Vector3.One;
    private Vector3 worldScale;

    internal Transform(Entity entity) => this.entity = entity;

    public bool IsDestroyed => entity.IsDestroyed;

    internal Transform? Parent { get; set; }

    internal List<Entity> Children { get; } = [];

    /// <summary>Changes whenever the position, rotation or scale in the world changes.</summary>
    public int Version { get; private set; }

    public Vector3 LocalPosition
    {
        get => localPosition;
        set
        {
            if (localPosition == value)
                return;
            localPosition = value;
            MarkMoved();
        }
    }

    public float LocalAngle
    {
        get => localAngle;
        set
        {
            if (localAngle == value)
                return;
            localAngle = value;
            MarkMoved();
        }
    }

    public Vector3 LocalScale
    {
        get => localScale;
        set
        {
            if (localScale == value)
                return;
            localScale = value;
            MarkMoved();
        }
    }

    /// <summary>Transforms points from the entity's own coordinates to the world.</summary>
    public Matrix3x2 Matrix
    {
        get
        {
            Refresh();
            return matrix;
        }
    }

    public Vector3 Position
    {
        get
        {
            Refresh();
            return new Vector3(matrix.M31, matrix.M32, worldZ);
        }
        set => LocalPosition = Parent?.ToLocal(value) ?? value;
    }

    /// <summary>The position in the world without z.</summary>
    internal Vector2 Point
    {
        get
        {
            Refresh();
            return matrix.Translation;
        }
    }

    public float Angle
    {
        get
        {
            Refresh();
            return worldAngle;
        }
        set => LocalAngle = Parent?.ToLocalAngle(value) ?? value;
    }

    /// <summary>The scale in the world: the entity's own times those of all parents.</summary>
    public Vector3 Scale
    {
        get
        {
            Refresh();
            return worldScale;
        }
    }

    /// <summary>The direction of the entity's own x axis in the world; opposite when it is mirrored.</summary>
    public Vector2 Right => Vector2.Normalize(new Vector2(Matrix.M11, Matrix.M12));

    public Vector2 Up => Vector2.Normalize(new Vector2(Matrix.M21, Matrix.M22));

    private bool IsMirrored => Scale.X * Scale.Y < 0;

    public Vector3 ToWorld(Vector3 local)
    {
        var place = Vector2.Transform(new Vector2(local.X, local.Y), Matrix);
        return new Vector3(place, worldZ + local.Z);
    }

    public Vector3 ToLocal(Vector3 world)
    {
        var place = ToLocal(new Vector2(world.X, world.Y));
        return new Vector3(place, world.Z - worldZ);
    }

    public void SetLocalPlace(Vector3 position, float angle, Vector3 scale)
    {
        (localPosition, localAngle, localScale) = (position, angle, scale);
        MarkMoved();
    }

    /// <summary>Moves the entity in the world and keeps its z, without telling physics. Only for physics itself.</summary>
    internal void MoveTo(Vector2 place, float angle)
    {
        var local = Parent?.ToLocal(place) ?? place;
        (localPosition.X, localPosition.Y) = (local.X, local.Y);
        if (angle != Angle)
            localAngle = Parent?.ToLocalAngle(angle) ?? angle;
        MarkStale();
    }

    internal void SetWorldPlace(Vector3 position, float angle, Vector3 scale)
    {
        (Position, Angle) = (position, angle);
        var parent = Parent?.Scale ?? Vector3.One;
        LocalScale = new Vector3(Ratio(scale.X, parent.X), Ratio(scale.Y, parent.Y), Ratio(scale.Z, parent.Z));
    }

    internal void MarkMoved()
    {
        entity.PhysicsNode?.OnMoved();
        MarkStale();
    }

    private Vector2 ToLocal(Vector2 world)
    {
        Refresh();
        if (matrix is { M11: 1, M12: 0, M21: 0, M22: 1 })   // fast path: most parents are neither turned nor scaled
            return world - matrix.Translation;
        // An entity that is scaled to nothing has no inverse. All its points are the same, so any of them will do.
        return Matrix3x2.Invert(matrix, out var inverse) ? Vector2.Transform(world, inverse) : Vector2.Zero;
    }

    private float ToLocalAngle(float worldAngle) => IsMirrored ? Angle - worldAngle : worldAngle - Angle;

    private void MarkStale()
    {
        Version++;
        isStale = true;
        for (var i = 0; i < Children.Count; i++)
            Children[i].Transform.MarkMoved();
    }

    private static float Ratio(float whole, float part) => part == 0 ? whole : whole / part;

    private void Refresh()
    {
        if (isStale)
            WorkOut();
    }

    private void WorkOut()
    {
        isStale = false;
        var (sin, cos) = localAngle == 0 ? (0, 1) : MathF.SinCos(localAngle * (MathF.PI / 180));
        matrix = new Matrix3x2(
            cos * localScale.X, sin * localScale.X,
            -sin * localScale.Y, cos * localScale.Y,
            localPosition.X, localPosition.Y);
        (worldZ, worldAngle, worldScale) = (localPosition.Z, localAngle, localScale);
        if (Parent is not { } parent)
            return;
        matrix *= parent.Matrix;
        worldZ += parent.worldZ;
        worldAngle = parent.IsMirrored ? parent.worldAngle - localAngle : parent.worldAngle + localAngle;
        worldScale = parent.worldScale * localScale;
    }
}
