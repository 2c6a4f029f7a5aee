using System.Numerics;
using Engine.Physics;

namespace Zantor.Actors;

/// <summary>An actor that is moved by physics: by a velocity, by forces, or straight to a point. It also stores the direction in which it faces.</summary>
public abstract class RigidActor2D : Actor
{
    private const float NoMove = 2;
    private const float Stopped = 99999;
    private const float ShortestMove = 0.001f;

    private static readonly int everybody = PhysicsLayers.Mask("Player", "Monster", "Wall", "Object", "Trigger");

    private Rigidbody? body;
    private Collider? bodyCollider;
    private Vector3 direction;
    private Waypoint currentWaypoint;
    private float? ownDamping;   // the body's usual damping, which is off during a move by velocity and restored after it

    /// <summary>
    /// When true, <see cref="MoveTo"/> passes through everything. Shots and explosions always do. An actor keeps this value when it returns to its pool.
    /// </summary>
    protected bool IgnoreObstacles { get; set; }

    /// <summary>The layers that <see cref="MoveTo"/> cannot pass.</summary>
    protected virtual int Obstacles => everybody;

    protected override void Init()
    {
        body = Entity.GetInChildren<Rigidbody>(includeInactive: true);
        bodyCollider = body?.Entity.Get<Collider>() ?? Entity.GetInChildren<Collider>(includeInactive: true);
        direction = Vector3.UnitX;
        currentWaypoint.ElapsedTime = NoMove;
    }

    public override void OnAllocate()
    {
        base.OnAllocate();
        direction = Vector3.UnitX;
        (currentWaypoint.ElapsedTime, currentWaypoint.LockVelocity) = (NoMove, false);
        RestoreDamping();
        SetPhysicsPaused(false);
    }

    protected override void OnPhysicsStep()
    {
        if (currentWaypoint.ElapsedTime > 1)
        {
            currentWaypoint.LockVelocity = false;
            RestoreDamping();
        }
        else if (currentWaypoint.UseRigidbodyVelocity)
        {
            StepByVelocity();
        }
        else
        {
            StepByPosition();
        }
    }

    public override Vector3 GetDirection() => direction;

    public void SetDirection(Vector3 value)
    {
        if (value != Vector3.Zero)
            value = new Vector3(value.X == 0 ? 0.0001f : value.X, value.Y == 0 ? 0.0001f : value.Y, value.Z);
        direction = value.ToUnit();
    }

    public virtual Vector3 GetVelocity() => body == null ? Vector3.Zero : new Vector3(body.Velocity, 0);

    /// <summary>Sets the velocity and ends a straight move. Does nothing while a locked move runs.</summary>
    public override void SetVelocity(Vector3 velocity)
    {
        if (currentWaypoint.LockVelocity || body == null)
            return;
        body.Velocity = velocity.Flat();
        currentWaypoint.ElapsedTime = NoMove;
        if (velocity.LengthSquared() > 0.005f)
            SetDirection(velocity.ToUnit());
    }

    /// <summary>
    /// Moves straight to a point at a speed in units a second, sliding along obstacles. A locked move is not ended by <see cref="SetVelocity"/>.
    /// </summary>
    public void MoveTo(Vector3 target, float speed, bool lockVelocity) => StartMove(target, speed, lockVelocity, useVelocity: false);

    /// <summary>
    /// Like <see cref="MoveTo"/>, but by a push: obstacles stop the actor, and the move ends after its time even if the target is not reached.
    /// </summary>
    public void MoveToByVelocity(Vector3 target, float speed, bool lockVelocity) => StartMove(target, speed, lockVelocity, useVelocity: true);

    public bool FindObstacle(Vector3 way, float length, out RayHit hit)
    {
        hit = default;
        return bodyCollider != null && Runtime.Current.Physics.Cast(bodyCollider, way.Flat(), length, Obstacles, out hit);
    }

    public bool IsMoving() => currentWaypoint.ElapsedTime <= 1;

    /// <summary>The progress of the current move, from 0 to about 1; a larger number when the actor is not moving.</summary>
    public float GetMoveProgress() => currentWaypoint.ElapsedTime;

    public void EndMove() => currentWaypoint.ElapsedTime = Stopped;

    public void StopMove() => EndMove();

    public void SetPhysicsPaused(bool paused)
    {
        if (body != null)
            body.Simulated = !paused;
    }

    protected Rigidbody? GetBody() => body;

    /// <summary>Sets how strongly the actor is slowed down when nothing pushes it. This does not apply to a move by velocity.</summary>
    protected void SetDamping(float damping)
    {
        if (ownDamping != null)
            ownDamping = damping;
        else if (body != null)
            body.LinearDamping = damping;
    }

    protected void SetColliderEnabled(bool enabled)
    {
        if (bodyCollider != null)
            bodyCollider.Enabled = enabled;
    }

    /// <summary>Sets a force for the next physics step, replacing all others that wait for it.</summary>
    protected void SetForce(Vector3 force, ForceMode mode)
    {
        body?.ClearForce();
        body?.AddForce(force.Flat(), mode);
    }

    protected void SetTorque(float torque, ForceMode mode)
    {
        body?.ClearTorque();
        body?.AddTorque(torque, mode);
    }

    protected void SetFreezeRotation(bool freeze)
    {
        if (body != null)
            body.FreezeRotation = freeze;
    }

    private void StartMove(Vector3 target, float speed, bool lockVelocity, bool useVelocity)
    {
        var place = GetPosition();
        (currentWaypoint.From, currentWaypoint.To) = (Transform.Position, target);
        var distance = Vector2.Distance(place.Flat(), target.Flat());
        if (speed <= 0 || distance <= ShortestMove)
        {
            (currentWaypoint.LockVelocity, currentWaypoint.ElapsedTime, currentWaypoint.UseRigidbodyVelocity) = (false, NoMove, false);
            return;
        }
        (currentWaypoint.LockVelocity, currentWaypoint.ElapsedTime, currentWaypoint.UseRigidbodyVelocity) = (lockVelocity, 0, useVelocity);
        currentWaypoint.OneTick = speed / distance * Clock.StepTime;
        SetDirection((target - place).ToUnit());
    }

    private void StepByPosition()
    {
        if (body == null)
            return;
        currentWaypoint.ElapsedTime += currentWaypoint.OneTick;
        var (from, to) = (currentWaypoint.From.Flat(), currentWaypoint.To.Flat());
        var way = new Vector3(to - body.Position, 0).ToUnit().Flat();
        var step = Vector2.Distance(from, to) * currentWaypoint.OneTick;
        var isFree = IgnoreObstacles || Entity.Layer == Layers.Damage;
        if (!isFree && bodyCollider != null
            && Runtime.Current.Physics.Cast(bodyCollider, way, step, Obstacles, out var hit))
        {
            var side = (way.Y * hit.Normal.X) - (way.X * hit.Normal.Y) >= 0 ? 1 : -1;
            var left = step - hit.Distance;
            body.MovePosition(body.Position + (new Vector2(-hit.Normal.Y, hit.Normal.X) * side * left));
            return;
        }
        var place = Vector2.Lerp(from, to, Math.Clamp(currentWaypoint.ElapsedTime, 0, 1));
        if (isFree && bodyCollider is { IsTrigger: false })
            body.Transform.Position = new Vector3(place, body.Transform.Position.Z);   // placed directly, because a move by the physics engine would stop at obstacles
        else
            body.MovePosition(place);
    }

    private void StepByVelocity()
    {
        var way = (currentWaypoint.To - currentWaypoint.From).Flat();
        if (body == null || currentWaypoint.ElapsedTime >= 1 || way.Length() <= ShortestMove)
        {
            FinishVelocityMove();
            return;
        }
        ownDamping ??= body.LinearDamping;
        body.LinearDamping = 0;
        var share = Math.Min(currentWaypoint.OneTick, 1 - currentWaypoint.ElapsedTime);
        body.Velocity = way * share / Clock.StepTime;
        currentWaypoint.ElapsedTime += share;
    }

    private void FinishVelocityMove()
    {
        if (body != null)
            body.Velocity = Vector2.Zero;
        (currentWaypoint.LockVelocity, currentWaypoint.ElapsedTime) = (false, NoMove);
        RestoreDamping();
    }

    private void RestoreDamping()
    {
        if (ownDamping is { } damping && body != null)
            body.LinearDamping = damping;
        ownDamping = null;
    }
}
