namespace Game.Fights.Characters.Monsters;

/// <summary>The monster that stands where the hero lands at the beginning of the game. It dies after a few shots.</summary>
public sealed class AMonsterCutScene : AMonsterExtra
{
    private const float Endless = 100000;
    private const float LiesForSec = 1;

    public void SetUp()
    {
        ResetLayer();
        SetHealth(Endless, Endless, 0);
        SetDirection(Directions.Scatter().ToUnit());
        SetSolid(true);
        SetFreezeRotation(true);
        HitsLeft = this.GetRandom().Range(3, 4);
        Model?.NoSpawn();
    }

    public override void Hit(HitInfo hitInfo)
    {
        (hitInfo.HitType, hitInfo.Damage) = --HitsLeft > 0 ? (HitType.Normal, 0) : (HitType.HeadShot, GetHpMax());
        base.Hit(hitInfo);
    }

    protected override void OnDead(in HitInfo hitInfo)
    {
        base.OnDead(hitInfo);
        Vanish().Forget();
    }

    private async Task Vanish()
    {
        await Wait.Seconds(LiesForSec, GetCancellationToken());
        Entity.SetActive(false);
    }
}
