using System.Numerics;
using Engine.Animation;
using Engine.Drawing;
using Game.Fights.Characters.Figures;

namespace Game.Fights.Characters;

/// <summary>
/// What is to be seen of a character. The character only says what happens; the clips show it, and report the moments that
/// matter to the owner. A controller leaves out what its figure cannot do.
/// </summary>
public sealed class AModel : SceneObject
{
    private Animator? animator;
    private SortingGroup? figure;
    private HitReaction? reaction;
    private Recoil? recoil;
    private Temper? temper;
    private BossSigns? signs;
    private IMonsterAniEventListener? listener;
    private Entity? shadow;
    private Vector3 homePosition, homeScale;
    private float homeRotation;
    private SortingLayer sortingLayer;
    private int sortingOrder;

    protected override void Init()
    {
        animator = Entity.GetInChildren<Animator>(includeInactive: true);
        figure = Entity.GetInParents<SortingGroup>();
        reaction = Entity.Get<HitReaction>();
        recoil = Entity.Get<Recoil>();
        temper = Entity.Get<Temper>();
        signs = Entity.Get<BossSigns>();
        listener = Entity.GetInParents<IMonsterAniEventListener>();
        shadow = Entity.GetInParents<ACharacter>()?.GetShadow();
        Assert.IsTrue(animator != null, "_animator is not found");
        Assert.IsTrue(figure != null, "_spriteRenderer is not found");
        (homePosition, homeRotation, homeScale) = (Transform.LocalPosition, Transform.LocalAngle, Transform.LocalScale);
        if (figure != null)
            (sortingLayer, sortingOrder) = (figure.Layer, figure.Order);
    }

    protected override void OnDisabled()
    {
        // The animator begins anew by itself when it is switched on.
        Transform.SetLocalPlace(homePosition, homeRotation, homeScale);
        if (figure != null)
            figure.Alpha = 1;
        shadow?.SetActive(true);
    }

    public Animator? GetAnimator() => animator;

    public bool HasParameter(string name) => animator != null && animator.HasParameter(name);

    public void SetMoveSpeed(float value)
    {
        if (HasParameter(ModelAnimParams.MoveSpeed))
            animator!.SetFloat(ModelAnimParams.MoveSpeed, value);
    }

    public void Dash(float duration)
    {
        if (HasParameter(ModelAnimParams.DashSpeed))
            animator!.SetFloat(ModelAnimParams.DashSpeed, 1 / duration);
        Fire(ModelAnimParams.Dash);
    }

    public void Hit()
    {
        reaction?.Play();
        Fire(ModelAnimParams.Hit);
    }

    /// <summary>Its gun has gone off.</summary>
    public void Recoil(Vector3 back, float distance) => recoil?.Kick(back, distance);

    public void Dead()
    {
        reaction?.Play();
        temper?.PutOut();
        Reset(ModelAnimParams.Enrage);   // two hits of one frame may bring both, and the dead would rise again
        Fire(ModelAnimParams.Dead);
    }

    public void Heal() => Fire(ModelAnimParams.Heal);

    public void Attack(int attackIndex)
    {
        Reset(ModelAnimParams.AttackFinish);
        Reset(ModelAnimParams.AttackRush);
        if (HasParameter(ModelAnimParams.AttackIndex))
            animator!.SetInt(ModelAnimParams.AttackIndex, attackIndex);
        Fire(ModelAnimParams.Attack);
    }

    public void AttackRush() => Fire(ModelAnimParams.AttackRush);

    public void ResetAttackRush() => Reset(ModelAnimParams.AttackRush);

    public void AttackFinish() => Fire(ModelAnimParams.AttackFinish);

    public void Spawn() => Fire(ModelAnimParams.Spawn);

    /// <summary>It is there at once.</summary>
    public void NoSpawn() => Fire(ModelAnimParams.NoSpawn);

    public void TakeOff() => Fire(ModelAnimParams.TakeOff);

    /// <summary>From now on it is in earnest.</summary>
    public void Enrage()
    {
        temper?.Show(isLost: true);
        Fire(ModelAnimParams.Enrage);
    }

    /// <summary>Shows how it recovers from an attack for as long as that takes.</summary>
    public void SetOpen(bool isOpen)
    {
        signs?.ShowOpen(isOpen);
        if (HasParameter(ModelAnimParams.Open))
            animator!.SetBool(ModelAnimParams.Open, isOpen);
    }

    /// <summary>Puts it into a bubble, or takes it out; true when that is new.</summary>
    public bool SetGuards(IReadOnlyList<ACharacter> guards) => signs?.ShowGuards(guards) == true;

    public void CalmDown() => temper?.Show(isLost: false);

    /// <summary>Only then a monster steers and attacks.</summary>
    public bool IsIdleOrRun() => IsInState(ModelAnimParams.Idle) || IsInState(ModelAnimParams.Run);

    public bool IsInState(string state) => animator != null && animator.State == state;

    /// <summary>Changes the colours of all its parts.</summary>
    public void SetMaterial(Material material)
    {
        foreach (var part in Entity.GetAllInChildren<SpriteRenderer>(includeInactive: true))
            part.Material = material;
    }

    /// <summary>Moves like another figure from now on.</summary>
    public void CopyController(Animator other)
    {
        if (animator != null)
            animator.Controller = other.Controller;
    }

    public void SetSorting(SortingLayer layer, int order)
    {
        if (figure != null)
            (figure.Layer, figure.Order) = (layer, order);
    }

    public void RestoreSorting() => SetSorting(sortingLayer, sortingOrder);

    public void AniEventSpawned() => listener?.Spawned();

    public void AniEventStartTarget() => listener?.AbleTarget(true);

    public void AniEventStopTarget() => listener?.AbleTarget(false);

    public void AniEventPortal() => listener?.Portal();

    public void AniEventDead()
    {
        shadow?.SetActive(false);   // nothing is left that could throw one
        listener?.Release();
    }

    private void Fire(string trigger)
    {
        if (HasParameter(trigger))
            animator!.SetTrigger(trigger);
    }

    private void Reset(string trigger)
    {
        if (HasParameter(trigger))
            animator!.ResetTrigger(trigger);
    }
}
