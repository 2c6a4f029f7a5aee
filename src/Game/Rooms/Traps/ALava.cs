using Engine.Physics;

namespace Game.Rooms.Traps;

/// <summary>All the lava of a room.</summary>
public sealed class ALava : SceneObject
{
    public int damage = 250;

    protected override void Init()
    {
        base.Init();
        damage = TrapDamage.Scale(this, damage);
    }

    protected override void OnTriggerEnter(Collider other) => TrapTouch.HitFromBelow(this, other, damage);

    protected override void OnTriggerStay(Collider other) => TrapTouch.HitFromBelow(this, other, damage);
}
