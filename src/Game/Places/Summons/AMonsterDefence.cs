using System.Numerics;
using Game.Fights.Characters;
using Game.Fights.Characters.Monsters;
using Game.Fights.Effects;

namespace Game.Places.Summons;

/// <summary>
/// Carries a summoned item past the hero. A monster with an item that the player gets dies after some hits, at the latest just before
/// it escapes. The others cannot be hurt.
/// </summary>
public sealed class AMonsterDefence : AMonsterExtra
{
    private const float FullHealth = 10000;
    private const float WalkSpeed = 1.5f;
    private const float LiesForSec = 3;

    public AGradeAura? aura;

    private SummonSlot? summonSlot;
    private AItem? item;
    private Vector3 deadLine;
    private bool oneHitKill;
    private bool isCornered;

    /// <summary>Raised once, when the monster has died.</summary>
    public event Action<AMonsterDefence>? OnCatch;

    /// <summary>Raised once, when the monster has reached the end of its way.</summary>
    public event Action<AMonsterDefence>? OnMiss;

    protected override void Init()
    {
        base.Init();
        IgnoreObstacles = true;   // lets monsters pass each other, as they must not wait behind one another
    }

    /// <summary>Starts the monster. It dies at the catch line at the latest, if the player gets its item.</summary>
    public void SetUp(SummonSlot slot, Vector3 position, Vector3 moveTo, Vector3 catchLine)
    {
        (summonSlot, deadLine, oneHitKill, isCornered) = (slot, catchLine, false, false);
        Transform.Position = position;
        SetHealth(FullHealth, FullHealth, 0);
        MoveTo(moveTo, WalkSpeed, lockVelocity: true);
        SetDirection(-Vector3.UnitX);
        FaceLeft();
        SetAimedAt(false);
        var row = this.GetTableStore().FindItem(slot.Drop.Id);
        HitsLeft = row.ItemType == ItemType.Hero ? this.GetRandom().Range(6, 7) : this.GetRandom().Range(3, 6);
        Model?.NoSpawn();
        Carry(row);
        aura?.SetUp(row.ItemGrade);
    }

    public SummonSlot? GetSummonSlot() => summonSlot;

    public void MarkOneHitKill() => oneHitKill = true;

    /// <summary>Sets whether the hero aims at this monster. Shots pass through all others, so that they do not shield it.</summary>
    public void SetAimedAt(bool isAimedAt) => SetSolid(isAimedAt);

    public override void Hit(HitInfo hitInfo)
    {
        if (summonSlot is not { IsReward: true })
            hitInfo.Damage = 0;
        else if (oneHitKill || --HitsLeft <= 0)
            hitInfo.Damage = GetHpMax();
        base.Hit(hitInfo);
    }

    protected override void Tick(float deltaTime)
    {
        if (OnMiss == null || IsDead())
            return;
        base.Tick(deltaTime);
        if (!IsMoving())
        {
            Once.Take(ref OnMiss)?.Invoke(this);
            this.Restore();
            return;
        }
        if (isCornered || summonSlot is not { IsReward: true } || Transform.Position.X >= deadLine.X + 1)
            return;
        isCornered = true;
        HitsLeft = 0;
        OnDamaged(new HitInfo { Damage = FullHealth, HitType = HitType.HeadShot });
    }

    protected override void OnDead(in HitInfo hitInfo)
    {
        base.OnDead(hitInfo);
        Once.Take(ref OnCatch)?.Invoke(this);
        DropItem();
        ReturnToPool().Forget();
    }

    public override void OnRestore()
    {
        (OnCatch, OnMiss, summonSlot) = (null, null, null);
        DropItem();
        SetFreezeRotation(true);
        base.OnRestore();
    }

    private void Carry(in RowItem row)
    {
        DropItem();
        if (!row.IsValid() || GetBone(BoneType.LeftHand) is not { } hand || this.Take<AItem>(row.Path) is not { } thing)
            return;
        item = thing;
        thing.Entity.SetParent(hand.Entity);
        thing.Transform.ResetLocal();
        thing.SetUp(row.ItemGrade);
    }

    private void DropItem()
    {
        aura?.Entity.SetActive(false);
        item.Restore();
        item = null;
    }

    private async Task ReturnToPool()
    {
        await Wait.Seconds(LiesForSec, GetCancellationToken());
        this.Restore();
    }
}
