using System.Numerics;
using Engine.Physics;
using Game.Fights.Effects;
using Game.Sound;

namespace Game.Fights.Characters.Monsters;

/// <summary>
/// A shield that its bearer holds before it. It stops shots and turns more slowly than the hero runs; whoever gets behind it
/// has won. Blasts reach around it.
/// </summary>
public sealed class AGuardShield : SceneObject, IHittable
{
    private const float Distance = 0.42f;

    public float degreesPerSec = 60;

    private ACharacter? bearer;
    private Collider? plate;
    private float angle;

    protected override void Init()
    {
        base.Init();
        bearer = Entity.GetInParents<ACharacter>();
        plate = Entity.Get<Collider>();
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        angle = 0;
        Transform.ResetLocal();
        if (plate != null)
            plate.Enabled = true;
    }

    protected override void Tick(float deltaTime)
    {
        if (bearer == null || plate == null)
            return;
        plate.Enabled = bearer.IsTargetable();
        var way = bearer.GetDirection();
        if (way != Vector3.Zero)
        {
            var turn = MathF.IEEERemainder(way.ToAngle() - angle, 360);
            angle += Math.Clamp(turn, -degreesPerSec * deltaTime, degreesPerSec * deltaTime);
        }
        Transform.Position = bearer.GetCenterPosition() + (Vector3.UnitX.Turned(angle) * Distance);
        Transform.Angle = angle;
    }

    public void Hit(HitInfo hitInfo)
    {
        AEffect.Show(this, "Effect/Shield_Hit", hitInfo.HitPoint);
        AHitSound.Instance?.PlayShield(hitInfo.HitPoint);
    }

    public float GetHp() => 1;

    public float GetEvadeChance() => 0;

    public int GetDamageReduction() => 0;

    public HitterType GetHitterType() => HitterType.Wall;

    public bool IsHittable() => true;
}
