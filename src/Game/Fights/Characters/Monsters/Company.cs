using System.Numerics;
using Engine.Physics;

namespace Game.Fights.Characters.Monsters;

/// <summary>Finds other monsters near this one, for those that fight together.</summary>
internal sealed class Company(AMonster monster)
{
    private const float Sight = 9;
    private const float HealthyShare = 0.9f;
    private const double LookSec = 0.3;

    private readonly List<Collider> near = [];
    private readonly List<AMonster> friends = [];
    private double nextLook;

    /// <summary>The nearest monster of the same kind, with which this one can throw something to and fro.</summary>
    public AMonster? FindPartner() => Find(static (one, other) => one.Kind == other.Kind ? -DistanceBetween(one, other) : null);

    /// <summary>The nearest monster of another kind, behind which a healer can stay.</summary>
    public AMonster? FindHelper() => Find(static (one, other) => one.Kind == other.Kind ? null : -DistanceBetween(one, other));

    /// <summary>
    /// The monster that has lost the largest share of its health. Healers never heal their own kind, or a slow gun could not kill
    /// them.
    /// </summary>
    public AMonster? FindPatient() => Find(static (one, other) => one.Kind == other.Kind ? null : Need(other));

    public bool IsPackTired()
    {
        Look();
        return friends.Exists(friend => IsInPack(friend) && friend.IsTired);
    }

    /// <summary>Lets all monsters of the same kind attack as soon as they can.</summary>
    public void Rouse()
    {
        foreach (var friend in friends)
        {
            if (IsInPack(friend))
                friend.HurryUp();
        }
    }

    public void Forget()
    {
        friends.Clear();
        nextLook = 0;
    }

    private bool IsInPack(AMonster friend) => friend.Exists() && friend.Kind == monster.Kind && friend.IsFighting();

    private static float? Need(AMonster one) => one.GetHp() < HealthyShare * one.GetHpMax() ? 1 - (one.GetHp() / one.GetHpMax()) : null;

    private static float DistanceBetween(AMonster one, AMonster other) => Vector3.Distance(one.Transform.Position, other.Transform.Position);

    /// <param name="rate">rates the second monster for the first; null rules it out</param>
    private AMonster? Find(Func<AMonster, AMonster, float?> rate)
    {
        Look();
        var (best, most) = ((AMonster?)null, float.MinValue);
        foreach (var friend in friends)
        {
            if (friend.Exists() && friend.IsTargetable() && rate(monster, friend) is { } wish && wish > most)
                (best, most) = (friend, wish);
        }
        return best;
    }

    private void Look()
    {
        var now = Runtime.Current.Clock.GameTime;
        if (now < nextLook)
            return;
        nextLook = now + LookSec;
        Runtime.Current.Physics.OverlapCircle(monster.Transform.Position.Flat(), Sight, CollisionLayers.MonsterMask, near);
        friends.Clear();
        foreach (var collider in near)
        {
            if (collider.Entity.Get<AMonster>() is { } other && other != monster)
                friends.Add(other);
        }
        near.Clear();
    }
}
