using Engine.Physics;
using Game.Fights.Characters;

namespace Game.Rooms.Traps;

/// <summary>All the lava of a room. It hurts everybody who touches it once a second, however many fields they cross.</summary>
public sealed class ALava : RoomTrap
{
    private const double PauseSec = 1;

    private readonly Dictionary<IHittable, double> spared = [];   // for each target, the time until which the lava does not hurt it again

    protected override void OnTriggerEnter(Collider other) => Burn(other);

    protected override void OnTriggerStay(Collider other) => Burn(other);

    private void Burn(Collider other)
    {
        var now = Runtime.Current.Clock.GameTime;
        if (other.Entity.Get<IHittable>() is not { } target || (spared.TryGetValue(target, out var end) && now < end))
            return;
        spared[target] = now + PauseSec;
        Hurt(other);
    }
}
