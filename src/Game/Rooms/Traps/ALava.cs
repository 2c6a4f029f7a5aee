using System.Runtime.CompilerServices;
using Engine.Physics;
using Game.Fights.Characters;

namespace Game.Rooms.Traps;

/// <summary>All the lava of a room. It hurts everybody who touches it once a second, however many fields they cross.</summary>
public sealed class ALava : SceneObject
{
    private const double PauseSec = 1;

    private readonly ConditionalWeakTable<IHittable, StrongBox<double>> spared = [];   // for each target, the time until which the lava does not hurt it again

    public int damage = 250;

    protected override void Init() => damage = TrapDamage.Scale(this, damage);

    protected override void OnTriggerEnter(Collider other) => Burn(other);

    protected override void OnTriggerStay(Collider other) => Burn(other);

    private void Burn(Collider other)
    {
        var now = Runtime.Current.Clock.GameTime;
        if (other.Entity.Get<IHittable>() is not { } target || (spared.TryGetValue(target, out var end) && now < end.Value))
            return;
        spared.AddOrUpdate(target, new StrongBox<double>(now + PauseSec));
        TrapTouch.Hit(this, other, damage);
    }
}
