using System.Numerics;
using Engine.Drawing;
using Engine.Physics;
using Game.Fights.Effects;
using Game.Sound;

namespace Game.Fights.Characters.Monsters;

/// <summary>
/// A shield that a monster holds in front of itself. It stops shots, but turns more slowly than the hero runs, so the player can get
/// behind it. It also hangs down after each blow until the monster has recovered. Explosions reach around it.
/// </summary>
public sealed class AGuardShield : SceneObject, IHittable
{
    private const float Distance = 0.42f;
    private const float BehindFrom = 0.35f;   // when the shield points higher than this (1 is straight up), it is drawn behind its bearer
    private const int Behind = -5;
    private const float HangingAngle = -70;

    public float degreesPerSec = 60;
    public SpriteRenderer? picture;   // the picture of the shield, which is a part of its bearer's figure

    private AMonster? bearer;
    private Collider? plate;
    private float angle;
    private int inFront;

    protected override void Init()
    {
        bearer = Entity.GetInParents<AMonster>();
        plate = Entity.Get<Collider>();
        inFront = picture?.Order ?? 0;
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        angle = 0;
        Transform.ResetLocal();
        if (plate != null)
            plate.Enabled = true;
        if (picture != null)
            (picture.Transform.LocalAngle, picture.Order) = (0, inFront);
    }

    protected override void Tick(float deltaTime)
    {
        if (bearer == null || plate == null)
            return;
        plate.Enabled = bearer.IsTargetable() && !bearer.IsOpen;
        var way = bearer.GetDirection();
        if (way != Vector3.Zero)
        {
            var turn = MathF.IEEERemainder(way.ToAngle() - angle, 360);
            angle += Math.Clamp(turn, -degreesPerSec * deltaTime, degreesPerSec * deltaTime);
        }
        Transform.Position = bearer.GetCenterPosition() + (Vector3.UnitX.Turned(angle) * Distance);
        Transform.Angle = angle;
    }

    // Moves the picture of the shield. This has to happen after the clips, which put it back to its usual place in each frame.
    protected override void OnAfterFrame(float frameTime)
    {
        base.OnAfterFrame(frameTime);
        if (bearer?.IsFighting() != true || picture == null)
            return;
        var way = Vector3.UnitX.Turned(angle);
        var (along, up) = (way.X * 0.36f, (way.Y * 0.25f) - 0.08f);
        picture.Transform.Position = bearer.GetCenterPosition() + new Vector3(along, bearer.IsOpen ? up - 0.1f : up, 0);
        picture.Transform.LocalAngle = bearer.IsOpen ? HangingAngle : 0;
        picture.Order = way.Y > BehindFrom ? Behind : inFront;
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
