using System.Numerics;

namespace Game.Fights.Weapons.Projectiles;

/// <summary>A rock or the like that falls on a marked place. It lands when the mark is full.</summary>
public sealed class AMapDamage : AProjectile
{
    public float waitSec;

    protected override bool CanGraze => false;

    public override void LaunchTo(AWeapon? launcher, Vector3 from, Vector3 to)
    {
        Begin(launcher, to);
        GetAim()?.SetPoints(from, to);
        GetAim()?.Announce(waitSec);
        Land().Forget();
    }

    public void AnimationCompleted() => End();

    public void OnParticleSystemStopped() => End();

    private async Task Land()
    {
        await Wait.Seconds(waitSec, GetCancellationToken());   // in game time, as slow motion also holds up the picture
        Explode();
        GetAim()?.Hide();
    }
}
