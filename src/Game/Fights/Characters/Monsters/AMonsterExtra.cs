using Engine.Physics;

namespace Game.Fights.Characters.Monsters;

/// <summary>
/// A monster that only acts in a scene shown to the player: it has no weapons and decides nothing, and dies when the scene wants it
/// to.
/// </summary>
public abstract class AMonsterExtra : ACharacter
{
    public float rangeCheckSize = 1;

    private Collider? body;

    /// <summary>The number of hits that are left until the monster dies.</summary>
    protected int HitsLeft { get; set; } = 1;

    protected override void Init()
    {
        base.Init();
        body = Entity.Get<Collider>();
    }

    public override float GetRadius() => rangeCheckSize;

    public override int GetSide() => 2;

    public override HitterType GetHitterType() => HitterType.Monster;

    public bool IsDead() => GetHp() <= 0;

    protected void SetSolid(bool isSolid)
    {
        if (body != null)
            body.Enabled = isSolid;
    }

    protected override void OnDead(in HitInfo hitInfo)
    {
        base.OnDead(hitInfo);
        SetSolid(false);
        StopMove();
    }
}
