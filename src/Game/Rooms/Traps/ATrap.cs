using System.Numerics;
using Game.Fights;
using Game.Fights.Characters;

namespace Game.Rooms.Traps;

/// <summary>A trap that fires at a fixed point, again and again.</summary>
public sealed class ATrap : ACharacter, IRoomSetupable, IRoomStartListener, IRoomOverListener
{
    private const int NobodysSide = 3;
    private const float Far = 50;   // at this distance the hero is in another room; the rooms lie twice as far apart

    public bool unfinished;
    public required ATrapWeapon weapon;
    public Transform? target;
    public string damagePath = "";
    public int damage = 500;
    public int rpm = 60;
    public string aimPath = "";
    public bool isDirection;   // whether the shots fly on beyond the point at which the trap aims

    private bool isFiring;

    public override int GetSide() => NobodysSide;

    public override HitterType GetHitterType() => HitterType.Trap;

    public override float GetRadius() => 1;

    public Task RoomSetup()
    {
        damage = TrapDamage.Scale(this, damage);
        weapon.SetUpTrap(this, damagePath, damage, rpm, aimPath, isDirection);
        return Task.CompletedTask;
    }

    public void OnRoomStart() => isFiring = true;

    public void OnRoomOver()
    {
        isFiring = unfinished;
        if (!isFiring)
            weapon.GetAim()?.Abandon();
    }

    protected override void Tick(float deltaTime)
    {
        if (!isFiring || target is not { IsDestroyed: false } || IsLeftAlone())
            return;
        weapon.GetMagazine().Reload(perfect: false);
        weapon.SetAim(target.Position);
        weapon.TryFire(deltaTime);
    }

    // Visited rooms stay loaded. Their traps must stop, since their shots would cost time and keep sounds near the hero from being heard.
    private bool IsLeftAlone() => this.GetPlayer() is { } hero && Vector3.DistanceSquared(hero.Transform.Position, Transform.Position) > Far * Far;
}
