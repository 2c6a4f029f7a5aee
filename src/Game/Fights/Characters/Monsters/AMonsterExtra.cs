using Engine.Physics;

namespace Game.Fights.Characters.Monsters;

/// <summary>
/// Only acts in scenes that are shown to the player: without weapons or a will of its own, and it falls when the scene wants it
/// to, not when its health is gone.
/// </summary>
public abstract class AMonsterExtra : ACharacter
{
    public float rangeCheckSize = 1;

    private Collider? body;

    /// <summary>How many more hits it takes.</summary>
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
