using System.Numerics;

namespace Game.Fights.Characters.Monsters;

/// <summary>A monster in the animation of a quick run (a dungeon cleared without the player). It passes the hero and dies after a set number of hits.</summary>
public sealed class AMonsterQuickDungeon : AMonsterExtra
{
    private const float FullHealth = 10000;
    private const float WalkSpeed = 1.5f;

    public void SetUp(Vector3 position, Vector3 moveTo, int ableHitCount)
    {
        ResetLayer();
        Transform.ResetLocal();
        Transform.Position = position;
        SetHealth(FullHealth, FullHealth, 0);
        MoveTo(moveTo, WalkSpeed, lockVelocity: true);
        SetDirection(-Vector3.UnitX);
        FaceLeft();
        SetSolid(true);
        SetFreezeRotation(true);
        HitsLeft = ableHitCount;
        Model?.NoSpawn();
    }

    public override void Hit(HitInfo hitInfo)
    {
        if (--HitsLeft <= 0)
            hitInfo.Damage = GetHpMax();
        base.Hit(hitInfo);
    }
}
