using Engine.Physics;
using Game.Fights.Characters;

namespace Game.Rooms.Traps;

/// <summary>Something in a room that hurts whoever touches it, until the fight is over.</summary>
public abstract class RoomTrap : SceneObject, IRoomOverListener
{
    private const float Push = 1;

    public bool unfinished;   // hurts at any time, with or without a fight
    public int damage = 500;

    public bool IsHarmless { get; private set; }

    protected override void Init() => damage = TrapDamage.Scale(this, damage);

    public void OnRoomOver()
    {
        if (unfinished || IsHarmless)
            return;
        IsHarmless = true;
        Stop();
    }

    /// <summary>Shows that the trap is harmless from now on.</summary>
    protected virtual void Stop() { }

    protected void Hurt(Collider other)
    {
        if (IsHarmless || other.Entity.Get<IHittable>() is not { } target)
            return;
        var place = other.Transform.Position;
        target.Hit(new HitInfo
        {
            HitPoint = place,
            Direction = (Transform.Position - place).ToUnit(),
            Force = Push,
            Damage = damage,
            HitType = HitType.Normal,
        });
    }
}
