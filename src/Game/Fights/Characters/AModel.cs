using System.Numerics;
using Engine.Animation;
using Engine.Drawing;
using Game.Fights.Characters.Figures;

namespace Game.Fights.Characters;

/// <summary>
/// The visible part of a character. The character reports what happens to it, the clips show that, and events in the clips tell the character when something
/// decisive happens. An animator controller need not have clips for what its figure cannot do.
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
        // A clip may have moved and faded the figure. The animator starts anew by itself when the figure is shown again.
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

    public void Recoil(Vector3 back, float distance) => recoil?.Kick(back, distance);

    public void Dead()
    {
        reaction?.Play();
        temper?.PutOut();
        Reset(ModelAnimParams.Enrage);   // a hit may set off Enrage and another one Dead in the same frame; the dead boss would stand up again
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

    /// <summary>Shows the figure at once, without the clip in which it appears.</summary>
    public void NoSpawn() => Fire(ModelAnimParams.NoSpawn);

    public void TakeOff() => Fire(ModelAnimParams.TakeOff);

    /// <summary>Makes a boss look angry for the rest of the fight, as it does after losing much of its health.</summary>
    public void Enrage()
    {
        temper?.Show(isLost: true);
        Fire(ModelAnimParams.Enrage);
    }

    /// <summary>Shows a boss recovering from an attack, until this is called with false.</summary>
    public void SetOpen(bool isOpen)
    {
        signs?.ShowOpen(isOpen);
        if (HasParameter(ModelAnimParams.Open))
            animator!.SetBool(ModelAnimParams.Open, isOpen);
    }

    /// <summary>Puts a boss into a bubble while guards protect it. Returns true when the bubble has appeared or gone.</summary>
    public bool SetGuards(IReadOnlyList<ACharacter> guards) => signs?.ShowGuards(guards) == true;

    public void CalmDown() => temper?.Show(isLost: false);

    /// <summary>Whether the figure stands or walks. Monsters steer and attack only then.</summary>
    public bool IsIdleOrRun() => IsInState(ModelAnimParams.Idle) || IsInState(ModelAnimParams.Run);

    public bool IsInState(string state) => animator != null && animator.State == state;

    public void SetMaterial(Material material)
    {
        foreach (var part in Entity.GetAllInChildren<SpriteRenderer>(includeInactive: true))
            part.Material = material;
    }

    /// <summary>Makes this figure move like another one: the ghost that a dash leaves behind moves like its hero.</summary>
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
        shadow?.SetActive(false);   // otherwise the shadow would still lie there when the figure has disappeared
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
