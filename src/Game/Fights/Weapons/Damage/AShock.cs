using System.Numerics;

namespace Game.Fights.Weapons.Damage;

/// <summary>An explosion at a point, a moment after the shot.</summary>
public sealed class AShock : ADamage
{
    public float waitSec;

    private double fireTime = float.MaxValue;

    protected override void Tick(float deltaTime)
    {
        base.Tick(deltaTime);
        if (!(fireTime < Runtime.Current.Clock.GameTime))
            return;
        fireTime = float.MaxValue;
        Explode();
        this.Restore();
    }

    public override void OnRestore()
    {
        fireTime = float.MaxValue;
        base.OnRestore();
    }

    public override void LaunchTo(AWeapon? launcher, Vector3 from, Vector3 to)
    {
        SetWeapon(launcher);
        Transform.Position = to;
        fireTime = Runtime.Current.Clock.GameTime + waitSec;
    }
}
