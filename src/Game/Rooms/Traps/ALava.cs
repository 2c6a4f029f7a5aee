using Engine.Physics;
using Game.Fights.Characters;

namespace Game.Rooms.Traps;

/// <summary>All the lava of a room. Whoever is in it is hurt once a second, however many fields he crosses.</summary>
public sealed class ALava : SceneObject
{
    public const double PauseSec = 1;

    public int damage = 350;

    private readonly Dictionary<IHittable, double> safeUntil = [];

    protected override void Init()
    {
        base.Init();
        damage = TrapDamage.Scale(this, damage);
    }

    protected override void OnTriggerEnter(Collider other) => Burn(other);

    protected override void OnTriggerStay(Collider other) => Burn(other);

    private void Burn(Collider other)
    {
        var now = Runtime.Current.Clock.GameTime;
        if (other.Entity.Get<IHittable>() is not { } target || (safeUntil.TryGetValue(target, out var end) && now < end))
            return;
        safeUntil[target] = now + PauseSec;
        TrapTouch.Hit(this, other, damage);
    }
}
