using System.Numerics;
using nkast.Aether.Physics2D.Dynamics;
using AetherShape = nkast.Aether.Physics2D.Collision.Shapes.Shape;
using AetherVector = nkast.Aether.Physics2D.Common.Vector2;

namespace Engine.Physics;

/// <summary>The part of a body that the physics library knows: its solid shapes. It speaks the library's types.</summary>
internal sealed class SolidBody
{
    private readonly PhysicsWorld world = Runtime.Current.Physics;
    private readonly Body body;

    public SolidBody(object owner)
    {
        body = new Body { Tag = owner, SleepingAllowed = false, Enabled = true };
        world.Solids.Add(body);
    }

    public bool HasShapes => body.FixtureList.Count > 0;

    public Vector2 Position => Convert(body.Position);

    /// <summary>In degrees.</summary>
    public float Angle => body.Rotation * (180 / MathF.PI);

    public Vector2 Velocity
    {
        get => Convert(body.LinearVelocity);
        set => body.LinearVelocity = Convert(value);
    }

    /// <summary>In degrees a second.</summary>
    public float AngularVelocity
    {
        get => body.AngularVelocity * (180 / MathF.PI);
        set => body.AngularVelocity = value * (MathF.PI / 180);
    }

    public static Fixture Make(AetherShape shape, Collider collider) => new(shape) { Tag = collider, Friction = 0, Restitution = 0 };

    public static AetherVector Convert(Vector2 vector) => new(vector.X, vector.Y);

    public static Vector2 Convert(AetherVector vector) => new(vector.X, vector.Y);

    public void SetPlace(Vector3 position, float angle)
    {
        var place = new AetherVector(position.X, position.Y);
        var rotation = angle * (MathF.PI / 180);
        if (body.Position != place || body.Rotation != rotation)
            body.SetTransform(ref place, rotation);
    }

    /// <summary>Takes world points into the body, wherever its entity is drawn at the moment.</summary>
    public Matrix3x2 FromWorld(Transform transform)
    {
        var place = new Vector2(transform.Position.X, transform.Position.Y);
        return Matrix3x2.CreateTranslation(-place) * Matrix3x2.CreateRotation(-transform.Angle * (MathF.PI / 180));
    }

    public void Add(Fixture fixture) => body.Add(fixture);

    public void SetLayer(Fixture fixture, int layer)
    {
        fixture.CollisionCategories = (Category)(1 << layer);
        fixture.CollidesWith = (Category)world.MeetingsOf(layer);
    }

    public void SetKind(BodyKind kind, float mass, float inertia, bool freezeRotation)
    {
        body.BodyType = kind switch
        {
            BodyKind.Dynamic => BodyType.Dynamic,
            BodyKind.Kinematic => BodyType.Kinematic,
            _ => BodyType.Static,
        };
        body.SleepingAllowed = false;
        body.FixedRotation = freezeRotation;
        if (kind != BodyKind.Dynamic)
            return;
        body.Mass = mass;
        if (!freezeRotation)
            body.Inertia = inertia;
    }

    public void Destroy() => world.Solids.Remove(body);
}
