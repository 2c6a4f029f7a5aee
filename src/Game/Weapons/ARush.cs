using System.Numerics;
using Game.Characters;

namespace Game.Weapons;

/// <summary>Lets its owner charge, at the target or up to the wall behind it, and strike where the way ends.</summary>
public sealed class ARush : AWeapon
{
    private const float ToWallLength = 10;

    public bool toWall;
    public float readySec;
    public float delaySec;
    public float rushSpeed = 3;

    private readonly Cooldown strike = new();
    private Vector3 rushDirection;
    private double rushEndTime;

    protected override void Tick(float deltaTime)
    {
        if (rushDirection == Vector3.Zero || GetOwner() is not { } owner)
            return;
        if (rushEndTime <= Now)
            owner.EndMove();
        if (owner.IsMoving() || strike.IsRunning)
            return;
        owner.Model?.AttackRush();
        strike.Start(delaySec, () =>
        {
            if (owner.GetHp() > 0)
                AMelee.Strike(this, rushDirection, Transform.Position, Transform.Position);
            rushDirection = Vector3.Zero;
            GetAim()?.Hide();
        });
    }

    protected override void OnPhysicsStep()
    {
        if (rushDirection != Vector3.Zero && GetOwner() is { } owner && owner.IsMoving())
            GetAim()?.SetGauge(owner.GetMoveProgress());
    }

    public override void OnRestore()
    {
        base.OnRestore();
        (rushDirection, rushEndTime) = (Vector3.Zero, 0);
        strike.Stop();
    }

    public override void Shoot(Vector3 firePoint, Vector3 aim) => OnEmit(aim).Forget();

    private async Task OnEmit(Vector3 aim)
    {
        await Wait.Seconds(readySec, GetCancellationToken());
        if (GetOwner() is not { } owner || !(owner.GetHp() > 0))
            return;
        var place = owner.Transform.Position;
        var way = (aim - owner.GetCenterPosition()).OnFloor().ToUnit();
        if (way == Vector3.Zero)
            way = owner.GetDirection().OnFloor().ToUnit();
        rushDirection = way == Vector3.Zero ? Vector3.UnitX : way;
        var end = aim - (GetFirePointPosition(0) - place);   // it stops where its muzzle is at the aim
        if (toWall && Runtime.Current.Physics.Raycast(
                owner.GetCenterPosition().Flat(), rushDirection.Flat(), ToWallLength, CollisionLayers.WallMask, out var wall))
            end = place + (rushDirection * wall.Distance);
        owner.MoveTo(end, rushSpeed, lockVelocity: true);
        rushEndTime = Now + MathF.Max(GetReloadCooldown() - 0.2f, 0.2f);
    }
}
