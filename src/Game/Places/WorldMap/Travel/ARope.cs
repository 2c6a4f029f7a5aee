using System.Numerics;
using Engine.Drawing;

namespace Game.Places.WorldMap.Travel;

/// <summary>
/// The rope of the helicopter. It sways, and carries a hero up or down. Positions on it go from 0 at the top to 1 at the lower end.
/// </summary>
public sealed class ARope : SceneObject
{
    private const float Tiny = 0.001f;
    private const float BelowBelly = 0.45f;   // how far below the helicopter's belly the hero takes hold of the rope

    public int segments = 20;
    public float fullLength = 2;
    public float deploySpeed = 4;
    public float sagFactor = 0.18f;   // how much lower the middle of the rope hangs, as a part of its length
    public float swayStiffness = 3;
    public float swayDamping = 1.2f;
    public float noiseAmp = 0.15f;
    public float noiseFreq = 1.5f;
    public float accelGain = 0.9f;   // how strongly the helicopter's acceleration moves the rope
    public float modeAmpLimit = 3;
    public float autoDescendTime;   // how many seconds the hero slides down; 0 to slide at defaultDescendSpeed
    public float autoDescendMeters;   // how many units the hero slides down; 0 to slide to the end of the rope
    public float autoClimbMeters = 1;
    public float autoClimbTime = 0.8f;
    public float slackBelowHero = 0.15f;
    public float ropeRetractSpeed = 100;
    public float xShapeGamma = 1.35f;
    public float topTaperU = 0.1f;
    public float defaultDescendSpeed = 1.5f;

    private LineRenderer? line;
    private float currentLength;
    private bool isDeploying;
    private bool isDescending;
    private Vector2 lastPosition;
    private Vector2 lastVelocity;
    private bool hasSample;
    private float swayOffset;
    private float swayVelocity;
    private Entity? hero;
    private float heroDistance;   // how far the hero is from the top of the rope
    private CancellationTokenSource? ride;

    public float CurrentLength => currentLength;

    public bool IsCarrying => hero != null;

    protected override void Tick(float deltaTime)
    {
        if (isDeploying)
        {
            currentLength = Approach(currentLength, fullLength, deploySpeed * deltaTime);
            isDeploying = currentLength != fullLength;
        }
        if (hero != null && !isDescending)
            currentLength = MathF.Min(currentLength, Approach(currentLength, LengthFor(heroDistance), ropeRetractSpeed * deltaTime));
        Sway(deltaTime);
        Draw();
        Carry();
    }

    protected override void OnDisabled()
    {
        StopRide();
        base.OnDisabled();
    }

    public void ResetRope()
    {
        StopRide();
        (currentLength, isDeploying, isDescending, hero, heroDistance) = (0, false, false, null, 0);
        ForgetMotion();
        (lastPosition, lastVelocity) = (default, default);
        line ??= Entity.Get<LineRenderer>();
        line?.Clear();
    }

    public void StartDeploy()
    {
        StopRide();
        (currentLength, isDeploying, hero) = (0, true, null);
        ForgetMotion();
    }

    /// <summary>Attaches the hero to the rope at his present height and pulls him up.</summary>
    public void AttachAndClimb(Entity rider)
    {
        if (!rider.Exists())
            return;
        heroDistance = FindNearestU(rider.Transform.Position) * currentLength;
        hero = rider;
        var token = BeginRide();
        if (autoClimbMeters > 0 && autoClimbTime > 0.05f)
            OnClimb(autoClimbMeters, autoClimbTime, token).Forget();
    }

    /// <summary>Attaches the hero to the rope at a position from 0 (top) to 1 (end), and lets him slide to the end.</summary>
    public void AttachAndDescend(Entity rider, float u)
    {
        if (!rider.Exists() || currentLength < Tiny)
            return;
        hero = rider;
        heroDistance = Math.Clamp(u, 0, 1) * currentLength;
        Carry();
        var target = Math.Clamp(currentLength - MathF.Max(slackBelowHero, 0), 0, currentLength);
        if (autoDescendMeters > 0)
            target = MathF.Min(target, heroDistance + autoDescendMeters);
        var way = MathF.Max(target - heroDistance, 0);
        if (way <= Tiny)
        {
            Detach();
            return;
        }
        var time = autoDescendTime > Tiny ? autoDescendTime : defaultDescendSpeed > Tiny ? way / defaultDescendSpeed : 0;
        var token = BeginRide();
        isDescending = true;
        OnDescendTo(target, time, token).Forget();
    }

    public void Detach() => hero = null;

    public async Task OnClimb(float distance, float seconds, CancellationToken token)
    {
        var speed = distance / MathF.Max(seconds, Tiny);
        for (var passed = 0f; passed < seconds;)
        {
            token.ThrowIfCancellationRequested();
            var frame = Runtime.Current.Clock.FrameTime;
            passed += frame;
            heroDistance = MathF.Max(heroDistance - (frame * speed), 0);
            await Wait.NextFrame(token);
        }
    }

    public async Task OnDescendTo(float distance, float seconds, CancellationToken token)
    {
        var speed = seconds > Tiny ? (distance - heroDistance) / seconds : float.PositiveInfinity;
        while (heroDistance < distance - 0.0001f)
        {
            token.ThrowIfCancellationRequested();
            heroDistance = float.IsInfinity(speed) ? distance : MathF.Min(heroDistance + (Runtime.Current.Clock.FrameTime * speed), distance);
            await Wait.NextFrame(token);
        }
        Detach();
        isDescending = false;
    }

    /// <summary>The position on the rope, from 0 (top) to 1 (end), that is nearest to a point.</summary>
    public float FindNearestU(Vector3 point)
    {
        if (currentLength <= Tiny)
            return 0;
        var (best, bestDistance, top) = (0f, float.MaxValue, Transform.Position);
        for (var i = 0; i < segments; i++)
        {
            var start = GetPoint(top, i / (float)segments);
            var way = GetPoint(top, (i + 1) / (float)segments) - start;
            var length = way.LengthSquared();
            var along = length > 1e-6f ? Math.Clamp(Vector3.Dot(point - start, way) / length, 0, 1) : 0;
            var distance = Vector3.DistanceSquared(point, start + (way * along));
            if (distance < bestDistance)
                (best, bestDistance) = ((i + along) / segments, distance);
        }
        return Math.Clamp(best, 0, 1);
    }

    public Vector3 GetPoint(Vector3 top, float u)
    {
        u = Math.Clamp(u, 0, 1);
        var fade = Math.Clamp(u / MathF.Max(topTaperU, Tiny), 0, 1);
        var taper = fade * fade * (3 - (2 * fade));
        var sag = (1 - MathF.Cos(2 * MathF.PI * u)) * currentLength * sagFactor * 0.5f;
        return new Vector3(
            top.X + (Unrolled * MathF.Pow(u, MathF.Max(xShapeGamma, 1)) * swayOffset * taper),
            top.Y - ((u * currentLength) + sag), top.Z);
    }

    private float Unrolled => Math.Clamp(currentLength / MathF.Max(fullLength, Tiny), 0, 1);

    private float LengthFor(float distance) => MathF.Max(distance + MathF.Max(slackBelowHero, 0), 0.01f);

    private static float Approach(float value, float target, float most) =>
        MathF.Abs(target - value) <= most ? target : value + (MathF.Sign(target - value) * most);

    private void ForgetMotion() => (hasSample, swayOffset, swayVelocity) = (false, 0, 0);

    private CancellationToken BeginRide()
    {
        StopRide();
        ride = CancellationTokenSource.CreateLinkedTokenSource(GetCancellationToken());
        return ride.Token;
    }

    private void StopRide()
    {
        ride?.Cancel();
        ride?.Dispose();
        ride = null;
    }

    // Moves the rope like a damped spring that is pushed by the wind and by the helicopter.
    private void Sway(float deltaTime)
    {
        if (deltaTime <= 0)
            return;   // no time has passed, as the game is paused
        var position = new Vector2(Transform.Position.X, Transform.Position.Y);
        var velocity = hasSample ? (position - lastPosition) / deltaTime : default;
        var acceleration = hasSample ? (velocity.X - lastVelocity.X) / deltaTime : 0;
        (lastPosition, lastVelocity, hasSample) = (position, velocity, true);

        var stiffness = MathF.Max(swayStiffness, 0.5f);
        var wind = noiseAmp * 2 * (Noise.Smooth((float)Runtime.Current.Clock.GameTime * noiseFreq) - 0.5f);
        var force = (wind - (acceleration * accelGain)) * ((0.7f * Unrolled) + 0.3f);
        swayVelocity += deltaTime * (force - (2 * MathF.Max(swayDamping, 0.1f) * stiffness * swayVelocity) - (stiffness * stiffness * swayOffset));
        swayOffset = Math.Clamp(swayOffset + (deltaTime * swayVelocity), -modeAmpLimit, modeAmpLimit);
    }

    private void Draw()
    {
        line?.Clear();
        if (line == null || currentLength <= Tiny)
            return;   // the rope is rolled up in the helicopter
        var top = Transform.Position;
        line.Add(top + new Vector3(0, BelowBelly, 0));
        line.Add(top);
        for (var i = 1; i <= Math.Max(segments, 1); i++)
            line.Add(GetPoint(top, i / (float)Math.Max(segments, 1)));
    }

    private void Carry()
    {
        if (hero.Exists())
            hero.Transform.Position = GetPoint(Transform.Position, currentLength <= Tiny ? 0 : heroDistance / currentLength);
    }
}
