using System.Numerics;
using Game.Fights.Characters;

namespace Game.Fights.Weapons.Projectiles;

/// <summary>A rock or the like that falls on a marked place. It lands when the mark is full.</summary>
public sealed class AMapDamage : AProjectile
{
    public float waitSec;

    private readonly Cooldown fuse = new();

    protected override bool CanGraze => false;

    public override void OnRestore()
    {
        fuse.Stop();
        base.OnRestore();
    }

    public override void LaunchTo(AWeapon? launcher, Vector3 from, Vector3 to)
    {
        Begin(launcher, to);
        GetAim()?.SetPoints(from, to);
        GetAim()?.ResetGauge();
        fuse.Start(waitSec, Land, (elapsed, duration) => ShowProgress(elapsed / duration));
    }

    private void Land()
    {
        Explode();
        GetAim()?.Hide();
    }

    public void AnimationCompleted() => End();

    public void OnParticleSystemStopped() => End();
}
