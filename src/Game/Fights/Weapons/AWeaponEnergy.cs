using System.Numerics;
using Game.Fights.Weapons.Damage;

namespace Game.Fights.Weapons;

/// <summary>A weapon whose every shot consists of several projectiles, which leave one after the other.</summary>
public sealed class AWeaponEnergy : AWeaponProjectile
{
    public int split = 1;
    public float emitTimeRangeMin;   // the seconds between two projectiles: at least this, at most the next value
    public float emitTimeRangeMax;

    private bool emitting = true;

    public override void OnAllocate()
    {
        base.OnAllocate();
        emitting = true;
    }

    public override void OnRestore()
    {
        base.OnRestore();
        emitting = false;
    }

    protected override void Release()
    {
        emitting = false;
        base.Release();
    }

    public override void Shoot(Vector3 firePoint, Vector3 aim) => OnEmit(firePoint, aim).Forget();

    private async Task OnEmit(Vector3 startPoint, Vector3 endPoint)
    {
        var token = GetCancellationToken();
        emitting = true;
        for (var count = split; emitting; count--)
        {
            this.Take<ADamage>(GetDamagePath())?.LaunchTo(this, startPoint, endPoint);
            if (count <= 1)
                break;
            await Wait.Seconds(this.GetRandom().Range(emitTimeRangeMin, emitTimeRangeMax), token);
        }
        emitting = false;
    }
}
