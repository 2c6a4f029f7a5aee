using System.Numerics;
using Game.Sound;

namespace Game.Fights.Characters.Monsters;

/// <summary>Base of everybody whom the hero fights: monsters, the giant and pigs. The player sees their health and the damage of each hit.</summary>
public abstract class AFoe : ACharacter, IMonsterAniEventListener
{
    public float rangeCheckSize = 1;
    public AAfxSound? spawnSound;

    private float damageMultiplier = 1;
    private bool holdsCamera;

    /// <summary>The row in the table of monsters; empty for pigs, which have a table of their own.</summary>
    protected RowMonsterNew Row { get; private set; }

    public override void OnAllocate()
    {
        base.OnAllocate();
        (Row, damageMultiplier) = (default, 1);
    }

    public override void OnRestore()
    {
        ReleaseCamera();
        base.OnRestore();
    }

    protected override void Release()
    {
        ReleaseCamera();
        base.Release();
    }

    public abstract void Spawned();

    public virtual void AbleTarget(bool able) { }

    public virtual void Portal() { }

    void IMonsterAniEventListener.Release() => Vanish();

    public override float GetRadius() => rangeCheckSize;

    public override int GetSide() => 2;

    public override float GetAttackMultiplier() => damageMultiplier;

    public override float GetAccuracy() => 1000;

    public override int GetDamageReduction() => Row.Armor;

    public override void SetHealth(float hp, float hpMax, float shield)
    {
        base.SetHealth(hp, hpMax, shield);
        Hud?.Refresh();
    }

    /// <summary>Moves the camera to a place, where it stays until <see cref="ReleaseCamera"/>. Completes when the camera has arrived.</summary>
    internal async Task HoldCamera(Vector3 place)
    {
        if (this.GetCamera() is not { } camera)
            return;
        (camera.hold, holdsCamera) = (true, true);
        var hasArrived = false;
        camera.MoveTo(place, duration: 1, wait: 0, () => hasArrived = true);
        await Wait.Until(() => hasArrived, GetCancellationToken());
    }

    protected void ReleaseCamera()
    {
        if (holdsCamera && this.GetCamera() is { } camera)
            camera.hold = false;
        holdsCamera = false;
    }

    /// <summary>Sets health and damage from the monster's row and the difficulty of the run.</summary>
    protected void SetUpStrength(int monsterId)
    {
        Row = this.GetTableStore().FindMonsterNew(monsterId);
        if (!Row.IsValid())
            throw new ArgumentException($"Row monster is invalid: {monsterId}");
        var (damage, health) = (Row.DamageMultiplier, Row.Health);
        MonsterScaling.ApplyStageScaling(this, ref damage, ref health);
        damageMultiplier = damage;
        var hp = NumberFormat.FloorToInt(health);
        SetHealth(hp, hp, 0);
    }

    /// <summary>Called when the death clip is over: removes the character.</summary>
    protected virtual void Vanish() => this.Restore();

    protected override void OnDamaged(in HitInfo hitInfo)
    {
        base.OnDamaged(hitInfo);
        Hud?.ShowForMoment();
        Hud?.ShowDamage(hitInfo);
    }

    protected override void OnDead(in HitInfo hitInfo)
    {
        base.OnDead(hitInfo);
        Hud?.ShowDamage(hitInfo);
        Hud?.Close();
        if (GetHitterType() == HitterType.Boss)
            Disarm();   // with the boss dead the fight is won, so its last shots must not hurt the hero
    }
}
