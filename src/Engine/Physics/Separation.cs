using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Engine.Physics;

/// <summary>
/// Keeps touching bodies apart. First it removes the speed at which two press into each other; as each pair disturbs the next, all are
/// handled several times. Then it moves them out of each other, by half of the overlap in each step. It works on small records that lie
/// side by side in memory, unlike the bodies.
/// </summary>
internal sealed class Separation
{
    private const int SpeedRounds = 8;
    private const float Haste = 0.5f;   // the share of an overlap that is removed in each step; removing it all would throw the bodies about
    private const float Tolerated = 0.005f;   // an overlap that stays, so that bodies which stand together keep touching
    private const float LongestWay = 2;   // the farthest that a body moves in one step, so that even a mighty blow sends none through a wall

    private readonly List<Mover> movers = [];
    private List<Push> pushes = [];
    private List<Push> pushesBefore = [];

    private record struct Mover(Vector2 Velocity, Vector2 Way, float Lightness);

    /// <param name="First">the index of a mover that can be pushed</param>
    /// <param name="Second">the index of the other mover</param>
    /// <param name="Normal">points from the second mover to the first</param>
    /// <param name="Gap">the distance at the beginning of the step; negative when they overlap</param>
    /// <param name="Weight">the resistance of both together against a push</param>
    /// <param name="Strength">how hard they are pushed apart; the next step starts with it, as it changes little</param>
    private record struct Push(int First, int Second, Vector2 Normal, float Gap, float Weight, float Strength);

    public void Begin()
    {
        movers.Clear();
        movers.Add(default);   // the first mover stands for all colliders without a body
        (pushes, pushesBefore) = (pushesBefore, pushes);
        pushes.Clear();
    }

    /// <param name="velocity">how the mover would move if nothing were in its way</param>
    /// <param name="lightness">1 divided by the mass; 0 for a mover that cannot be pushed</param>
    public int AddMover(Vector2 velocity, float lightness)
    {
        movers.Add(new Mover(velocity, default, lightness));
        return movers.Count - 1;
    }

    /// <summary>Adds two movers that touch. The last number is the index of their push in the step before; -1 if they did not touch then.</summary>
    public void AddPush(int first, int second, Vector2 normal, float gap, int before) => pushes.Add(new Push(
        first, second, normal, gap, 1 / (movers[first].Lightness + movers[second].Lightness), before < 0 ? 0 : pushesBefore[before].Strength));

    public void Run(float stepTime)
    {
        var all = CollectionsMarshal.AsSpan(movers);
        var touching = CollectionsMarshal.AsSpan(pushes);
        foreach (ref var push in touching)
            ChangeSpeeds(push, push.Strength, all);
        for (var round = 0; round < SpeedRounds; round++)
        {
            foreach (ref var push in touching)
            {
                var parting = Vector2.Dot(push.Normal, all[push.First].Velocity - all[push.Second].Velocity);
                var strength = float.MaxNative(0, push.Strength - (parting * push.Weight));
                ChangeSpeeds(push, strength - push.Strength, all);
                push.Strength = strength;
            }
        }

        foreach (ref var mover in all)
        {
            var way = mover.Velocity.Length() * stepTime;
            if (way > LongestWay)
                mover.Velocity *= LongestWay / way;
            mover.Way = mover.Velocity * stepTime;
        }
        MoveApart(touching, all);
    }

    public Vector2 VelocityOf(int mover) => movers[mover].Velocity;

    public Vector2 WayOf(int mover) => movers[mover].Way;

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static void ChangeSpeeds(in Push push, float strength, Span<Mover> all)
    {
        ref var first = ref all[push.First];
        ref var second = ref all[push.Second];
        first.Velocity += push.Normal * (strength * first.Lightness);
        second.Velocity -= push.Normal * (strength * second.Lightness);
    }

    private static void MoveApart(Span<Push> touching, Span<Mover> all)
    {
        foreach (ref readonly var push in touching)
        {
            ref var first = ref all[push.First];
            ref var second = ref all[push.Second];
            var gap = push.Gap + Vector2.Dot(push.Normal, first.Way - second.Way);
            var strength = Math.Clamp(-Haste * (gap + Tolerated), 0, Haste) * push.Weight;
            first.Way += push.Normal * (strength * first.Lightness);
            second.Way -= push.Normal * (strength * second.Lightness);
        }
    }
}
