using System.Numerics;

namespace Game.Fights.Characters.Heroes;

/// <summary>Moves the hero where the stick points: always at full speed, and at rest as soon as it is let go.</summary>
internal sealed class HeroWalk(APlayer hero)
{
    private float walkedDistance;
    private int nextWalkedRecord = 1;

    public Vector3 Input { get; private set; }

    public Vector3 LastDirection { get; private set; } = Vector3.UnitX;

    /// <summary>Outside of fights nobody has to wait for the hero.</summary>
    public bool UsesMaxSpeed { get; set; }

    public float MaxSpeed { get; set; }

    public void Reset() => (Input, LastDirection) = (Vector3.Zero, Vector3.UnitX);

    public void Stop() => Input = Vector3.Zero;

    /// <summary>Sets out at once. False when the stick is at rest.</summary>
    public bool Steer(Vector3 direction)
    {
        Input = direction.OnFloor().ToUnit();
        if (hero.IsFree)
        {
            hero.SetVelocity(Input * Speed);
            hero.FaceTarget();   // a stick tells another way in each frame
        }
        if (Input == Vector3.Zero)
            return false;
        LastDirection = Input;
        return true;
    }

    public void Tick(float deltaTime)
    {
        hero.SetVelocity(Input * Speed);
        walkedDistance += hero.GetVelocity().Length() * deltaTime;
        if (walkedDistance <= nextWalkedRecord)
            return;
        APlayer.CountRecord(RecordType.Walk);
        nextWalkedRecord = (int)walkedDistance + 1;
    }

    private float Speed => UsesMaxSpeed
        ? MaxSpeed
        : hero.HeroStats.MoveSpeed * (hero.Fever.GetMoveSpeedFactor() + hero.ShieldBuff.GetMoveSpeedBonus());
}
