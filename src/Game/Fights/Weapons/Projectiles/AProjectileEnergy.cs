using System.Numerics;
using Engine.Tweens;

namespace Game.Fights.Weapons.Projectiles;

/// <summary>A ball that hovers beside its sender for a moment and then flies to its target in a curve.</summary>
public sealed class AProjectileEnergy : AProjectileBezier
{
    private const float HoverDistance = 0.5f;

    public Hover hover = new();

    private Tween sequence;

    public override void OnRestore()
    {
        base.OnRestore();
        sequence.Kill();
    }

    public override void LaunchTo(AWeapon? launcher, Vector3 from, Vector3 to)
    {
        Begin(launcher, from);
        SetColliderEnabled(false);
        GetAim()?.Hide();
        var place = from + (Directions.Scatter().ToUnit() * HoverDistance);
        sequence = hover.Begin(Transform, place, to, () => base.LaunchTo(GetWeapon(), place, hover.FindAim(GetWeapon(), to)));
    }
}
