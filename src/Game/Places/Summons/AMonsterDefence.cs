using System.Numerics;
using Game.Fights.Characters;
using Game.Fights.Characters.Monsters;
using Game.Fights.Effects;

namespace Game.Places.Summons;

/// <summary>
/// Carries a summoned thing past the hero. Whoever carries what the player gets falls after some hits, and at once when it has
/// nearly escaped; the others cannot be hurt.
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

    /// <summary>It fell. Told once.</summary>
    public event Action<AMonsterDefence>? OnCatch;

    /// <summary>It has come to the end of its way. Told once.</summary>
    public event Action<AMonsterDefence>? OnMiss;

    protected override void Init()
    {
        base.Init();
        IgnoreObstacles = true;   // nobody waits behind another
    }

    /// <summary>Sends it on its way.</summary>
    /// <param name="slot">what it carries</param>
    /// <param name="position">where it appears</param>
    /// <param name="moveTo">where it wants to go</param>
    /// <param name="catchLine">where it has nearly escaped</param>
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

    /// <summary>What it carries.</summary>
    public SummonSlot? GetSummonSlot() => summonSlot;

    public void MarkOneHitKill() => oneHitKill = true;

    /// <summary>Only then shots stop at it: whoever walks before others does not shield them.</summary>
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
