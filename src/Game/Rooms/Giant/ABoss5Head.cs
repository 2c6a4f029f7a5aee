using Game.Fights.Weapons;

namespace Game.Rooms.Giant;

/// <summary>The giant's head, which leans toward the hero and breathes fire.</summary>
public sealed class ABoss5Head : ABoss5Parts
{
    private const float Step = 0.1f;   // how far the head moves in one physics step
    private const float FarLean = 1.5f;
    private const float LookLean = 0.5f;
    private const float RestLean = 0.2f;
    private const float RestSec = 1;
    private const float WarningSec = 0.8f;

    public required Transform defaultPosition;
    public required ABoss5Eye leftEye;
    public required ABoss5Eye rightEye;
    public required ABoss5Jaw jaw;
    public required Entity effectJaw;   // glows while the jaw is open

    private Transform? lookTarget;
    private float lean = LookLean;
    private float targetLean = RestLean;
    private bool isDead;

    protected override void Init() => effectJaw.SetActive(false);

    public void SetLookTarget(Transform? target) => (lookTarget, targetLean) = (target, LookLean);

    public void SetEyesTarget(Transform target)
    {
        leftEye.SetTarget(target);
        rightEye.SetTarget(target);
    }

    public void Dead()
    {
        (lookTarget, isDead) = (null, true);
        leftEye.Entity.SetActive(false);
        rightEye.Entity.SetActive(false);
        CloseMouth();
    }

    /// <summary>Marks where the fire will begin, then breathes fire at the target until the magazine is empty.</summary>
    public async Task Attack(Transform target, AWeapon weapon, CancellationToken token)
    {
        (lookTarget, targetLean) = (target, FarLean);
        jaw.OpenJaw();
        effectJaw.SetActive(true);
        weapon.GetMagazine().Reload(perfect: false);
        weapon.SetAim(target.Position);
        weapon.GetAim()?.ResetGauge();
        await Wait.Seconds(WarningSec, token);
        while (weapon.HasRounds())
        {
            weapon.SetAim(target.Position);
            weapon.TryFire(Runtime.Current.Clock.FrameTime);
            weapon.GetAim()?.Hide();   // hides the mark on the ground, since the fire itself can be seen from now on
            await Wait.NextFrame(token);
        }
        CloseMouth();
        lookTarget = null;
        await Wait.Seconds(RestSec, token);
        targetLean = RestLean;
    }

    protected override void OnPhysicsStep()
    {
        base.OnPhysicsStep();
        if (isDead)
            return;
        var place = defaultPosition.Position;
        if (lookTarget != null)
        {
            lean += (targetLean - lean) * Clock.StepTime;
            var way = lookTarget.Position - Transform.Position;
            place += way.ToUnit() * Math.Min(lean, way.Length());
        }
        Transform.Position = Approach(Transform.Position, place, Step);
    }

    private void CloseMouth()
    {
        jaw.CloseJaw();
        effectJaw.SetActive(false);
    }
}
