using Engine.Physics;

namespace Game.Characters.Monsters;

/// <summary>Stands where the hero lands, and falls after a few shots.</summary>
public sealed class AMonsterCutScene : ACharacter
{
    private const float Endless = 100000;
    private const float LiesForSec = 1;

    public float rangeCheckSize = 1;

    private Collider? body;
    private int hitsLeft = 1;

    protected override void Init()
    {
        base.Init();
        body = Entity.Get<Collider>();
    }

    public void SetUp()
    {
        ResetLayer();
        SetHealth(Endless, Endless, 0);
        SetDirection(Directions.Scatter().ToUnit());
        if (body != null)
            body.Enabled = true;
        SetFreezeRotation(true);
        hitsLeft = this.GetRandom()!.Range(3, 4);
        Model?.NoSpawn();
    }

    public bool IsDead() => GetHp() <= 0;

    public override void Hit(HitInfo hitInfo)
    {
        hitsLeft--;
        hitInfo.HitType = hitsLeft < 1 ? HitType.HeadShot : HitType.Normal;
        hitInfo.Damage = hitsLeft <= 0 ? GetHpMax() : 0;
        base.Hit(hitInfo);
    }

    public override float GetRadius() => rangeCheckSize;

    public override int GetSide() => 2;

    public override HitterType GetHitterType() => HitterType.Monster;

    public override int GetDamageReduction() => 0;

    protected override void OnDead(in HitInfo hitInfo)
    {
        base.OnDead(hitInfo);
        if (body != null)
            body.Enabled = false;
        StopMove();
        Vanish().Forget();
    }

    private async Task Vanish()
    {
        await Wait.Seconds(LiesForSec, GetCancellationToken());
        Entity.SetActive(false);
    }
}
