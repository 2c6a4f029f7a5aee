using System.Numerics;
using Engine.Tweens;
using Game.Fights.Characters;
using Game.Fights.Characters.Heroes;
using Game.Fights.Effects;
using Game.Places.WorldMap.Travel;
using Game.UI.Battle;

namespace Game.Rooms.Vehicles;

/// <summary>
/// The helicopter in which the hero fights from the air. Like the hero it fires one gun while it moves and the other while it hovers,
/// and it reloads while it moves.
/// </summary>
public sealed class AHelicopterPlayer : ACharacter
{
    public const int MovingWeaponIndex = 0;
    public const int FixedWeaponIndex = 1;

    private const float Acceleration = 2;
    private const float LightPush = 0.01f;   // how far the stick must be pushed to steer, squared
    private const float FirmPush = 0.1f;
    private const float BoardingSec = 1;
    private const float RiseSec = 1;
    private const float FlyAwayDistance = 5;
    private const float Shake = 0.03f;

    public const float FlyingHeight = 1;

    /// <summary>The radius in which shots hit the helicopter.</summary>
    public const float Radius = 0.7f;

    public required Transform boardingPoint;
    public required Entity area;   // the ring that shows how far the guns reach
    public required AHelicopterCollider helicopterCollider;

    private readonly Cooldown change = new();
    private readonly Cooldown reload = new();
    private RowHelicopter row;
    private Vector3 moveInput;
    private bool isFrozen = true;
    private bool isMovingFire;
    private Tween boarding;

    public ADetector Detector { get; private set; } = null!;

    protected override void Init()
    {
        base.Init();
        Detector = Entity.GetInChildren<ADetector>(includeInactive: true)!;
        Assert.IsTrue(Detector != null, "ADetector  is not found");
        SetIsActive(true);   // switched on here, since the helicopter belongs to its room and does not come from a pool
        Freeze();
    }

    public async Task SetUp(int dungeonId)
    {
        var tables = this.GetTableStore();
        row = tables.FindHelicopter(dungeonId);
        if (!row.IsValid())
            row = tables.FindHelicopter(RowDungeon.Any);
        if (!row.IsValid())
            throw new InvalidOperationException($"Invalid RowHelicopter {dungeonId}");
        await Arm(MovingWeaponIndex, row.MovingWeapon);
        await Arm(FixedWeaponIndex, row.FixedWeapon);
        SelectWeapon(FixedWeaponIndex);
        isMovingFire = false;
    }

    public async Task Boarding(APlayer hero)
    {
        hero.Lock();
        hero.ShowHud(false);
        hero.Model?.SetMoveSpeed(1);
        boarding = Tween.Move(hero.Transform, boardingPoint.Position, BoardingSec);
        await boarding.Done(GetCancellationToken());
        if (!this.Exists())
            return;   // the player has left the run meanwhile
        if (this.GetUIManager().FindPage<UIPageDungeon>() is { } screen)
        {
            screen.Joystick.Stop();
            screen.FeverGauge.Close();
        }
        hero.Lock();
        hero.Entity.SetActive(false);
        hero.Entity.SetParent(Model!.Entity);
        hero.Transform.ResetLocal();
    }

    public async Task TakeOff()
    {
        Model?.TakeOff();
        await Wait.Seconds(RiseSec, GetCancellationToken());
        boarding = Tween.LocalMove(Model!.Entity.Parent!.Transform, new Vector3(0, FlyingHeight, 0), RiseSec);
        await boarding.Done(GetCancellationToken());
    }

    public void Freeze()
    {
        isFrozen = true;
        StopMove();
        Model?.SetMoveSpeed(0);
        moveInput = Vector3.Zero;
        area.SetActive(false);
    }

    public void Unfreeze()
    {
        isFrozen = false;
        area.SetActive(true);
    }

    public void FlyAway()
    {
        SetDamping(0);
        SetVelocity(Vector3.Zero);
        EndMove();
        IgnoreObstacles = true;
        var way = IsFacingRight() ? Vector3.UnitX : -Vector3.UnitX;
        MoveTo(Transform.Position + (way * FlyAwayDistance), FlyAwayDistance, lockVelocity: true);
    }

    public void SetMoveInput(Vector2 direction) => moveInput = new Vector3(direction, 0);

    public ITargetable? GetDetectorTarget() => Detector.GetTarget();

    public bool IsChanging() => change.IsRunning;

    public override HitterType GetHitterType() => HitterType.Helicopter;

    public override int GetSide() => 1;

    public override bool IsTargetable() => base.IsTargetable() && !isFrozen;

    public override float GetRadius() => Radius;

    /// <summary>Hits shake the helicopter but do no damage: the player fights against time.</summary>
    public override void Hit(HitInfo hitInfo)
    {
        AEffect.Show(this, "Effect/Concrete_Hit", hitInfo.HitPoint, hitInfo.Direction.ToAngle());
        this.GetCamera()?.ShakeAt(GetCenterPosition(), Shake);
    }

    public override void SelectWeapon(int slot)
    {
        if (GetWeapon(slot) is not { } weapon)
            return;
        base.SelectWeapon(slot);
        RefreshRange();
        weapon.GetAim()?.Hide();
        change.Start(weapon.GetEquipCooldown());
    }

    protected override void Release()
    {
        boarding.Kill();
        change.Stop();
        reload.Stop();
        base.Release();
    }

    protected override void Tick(float deltaTime)
    {
        if (isFrozen)
            return;
        base.Tick(deltaTime);
        if (!IsMoving())
            Steer(deltaTime);
        Transform.Position = helicopterCollider.Clamp(Transform.Position);
        var target = SetTarget(GetDetectorTarget());
        if (IsChanging())
            return;
        if (isMovingFire)
            FireMoving(target, deltaTime);
        else
            FireHovering(target, deltaTime);
    }

    private void Steer(float deltaTime)
    {
        if (moveInput.LengthSquared() <= LightPush)
        {
            SetDamping(1);
            return;
        }
        var velocity = GetVelocity();
        var wanted = moveInput * NumberFormat.PerMilleToFloat(row.MoveSpeed);
        SetVelocity(velocity + ((wanted - velocity) * Math.Clamp(Acceleration * deltaTime, 0, 1)));
        SetDirection(GetDetectorTarget() is { } target ? (target.GetPosition() - Transform.Position).ToUnit() : moveInput.ToUnit());
    }

    private void FireMoving(ITargetable? target, float deltaTime)
    {
        var isInReach = GetWeapon(MovingWeaponIndex)?.IsInRange(target) == true;
        if (moveInput == Vector3.Zero && isInReach && GetWeapon(FixedWeaponIndex) != null)
        {
            Switch(FixedWeaponIndex);
            return;
        }
        Fire(isInReach ? target : null, deltaTime);
    }

    private void FireHovering(ITargetable? target, float deltaTime)
    {
        if (moveInput.LengthSquared() > FirmPush && GetWeapon(MovingWeaponIndex) != null)
            Switch(MovingWeaponIndex);
        else
            Fire(GetWeapon(FixedWeaponIndex)?.IsInRange(target) == true ? target : null, deltaTime);
    }

    private void Switch(int slot)
    {
        if (slot == FixedWeaponIndex)
            reload.Stop();   // only the large gun goes on reloading when the hero changes to the other gun
        SelectWeapon(slot);
        isMovingFire = slot == MovingWeaponIndex;
    }

    private void Fire(ITargetable? target, float deltaTime)
    {
        if (GetCurrentWeapon() is not { } weapon)
            return;
        if (target != null)
        {
            SetDirection((target.GetAimPoint() - GetCenterPosition()).ToUnit());   // turns the helicopter to the target, since beams go where it faces
            weapon.SetAim(target.GetAimPoint());
            weapon.TryFire(deltaTime);
        }
        weapon.Reload(reload);
    }

    private void RefreshRange()
    {
        var moving = GetWeapon(MovingWeaponIndex)?.GetRange() ?? 0;
        var hovering = GetWeapon(FixedWeaponIndex)?.GetRange() ?? 0;
        Detector.SetRadius(MathF.Max(moving, hovering));
        var shown = hovering > 0 ? hovering : moving;
        area.Transform.LocalScale = new Vector3(shown, shown, 1);
    }
}
