using System.Numerics;
using Engine.Drawing;
using Game.Cameras;
using Game.Fights;
using Game.Fights.Effects;
using Game.Fights.Weapons;

namespace Game.Rooms.Giant;

/// <summary>
/// A hand of the giant that hovers over its shadow. The shadow shows where the hand will hit, and stops when the hand begins to fall.
/// </summary>
public sealed class ABoss5Hand : ABoss5Parts
{
    private const float DownHeight = 0.5f;
    private const float UpHeight = 1.5f;
    private const float FollowSec = 2;
    private const float StillShare = 0.4f;    // time runs at this rate while the hero stands still, so that the hand reaches him in any corner
    private const float FollowStep = 0.03f;   // how far the shadow follows the hero in one physics step
    private const float HomeStep = 0.08f;
    private const float FallSpeed = 10;
    private const float Near = 0.25f;
    private const float ShakePower = 0.5f;
    private const float PauseSec = 0.3f;
    private const float RestSec = 1;
    private const float TurnSpeed = 5;
    private const float HoldSec = 0.2f;     // how long the hand waits over its mark before it falls
    private const float DartSpeed = 0.16f;  // when the hand beats time, in a physics step
    private const float FallSec = 0.1f;
    private const float VeilAlpha = 0.45f;  // while the hero is behind the hand
    private const float VeilSpeed = 4;
    private const float RockShare = 0.6f;   // rocks fall at this part of the way from the fist to its target

    public required Transform defaultPosition;
    public required Entity hand;              // one of the three shapes below is visible
    public required Entity stamp;
    public required Entity fist;
    public required Transform shoulder;
    public required Transform shadow;
    public required SortingGroup sortingGroup;
    public bool isLeft;                          // whether the player sees the hand on the left
    public float maxRange = 5;                   // how far the hand reaches from the shoulder
    public string effectPath = "";               // shown where the hand lands

    private Vector3 goal;
    private float stepDistance = 1;
    private float height;
    private float targetHeight = DownHeight;
    private float heightSpeed = 1;
    private bool aiming;
    private bool shadowFollows = true;
    private int baseSortingOrder;

    public enum Hand
    {
        Hand,
        Stamp,
        Fist,
    }

    public bool IsUp => height >= UpHeight;

    public bool IsDown => height <= DownHeight;

    public bool IsArrived => Vector3.Distance(Transform.Position, Raised) < 0.01f;

    private Vector3 Raised => goal + new Vector3(0, height, 0);

    protected override void Init()
    {
        baseSortingOrder = sortingGroup.Order;
        SetShape(Hand.Hand);
    }

    /// <summary>Puts the hand at its resting place, after the room has been placed in the stage.</summary>
    public void SetUp()
    {
        (goal, height) = (defaultPosition.Position, DownHeight);
        Transform.Position = Raised;
    }

    public void SetShape(Hand shape)
    {
        hand.SetActive(shape == Hand.Hand);
        stamp.SetActive(shape == Hand.Stamp);
        fist.SetActive(shape == Hand.Fist);
    }

    public Task ToDefaultPosition(CancellationToken token)
    {
        (shadowFollows, targetHeight, heightSpeed) = (true, DownHeight, 2);
        SetGoal(defaultPosition.Position, HomeStep);
        return Wait.Until(() => IsArrived, token);
    }

    /// <summary>Lays the hand flat while the head attacks.</summary>
    public async Task FixHand(CancellationToken token)
    {
        sortingGroup.Order = baseSortingOrder;
        await ToDefaultPosition(token);
        SetShape(Hand.Stamp);
    }

    /// <summary>Follows the target with the shadow, falls on it and strikes.</summary>
    public async Task Stamp(Transform target, AWeapon weapon, CancellationToken token)
    {
        (sortingGroup.Order, aiming) = (baseSortingOrder + 1, true);
        SetShape(Hand.Stamp);
        weapon.SetAim(shadow.Position);
        weapon.GetAim()?.ResetGauge();
        await AdjustTarget(target, weapon, token);
        SetGoal(shadow.Position, 1);
        weapon.Announce(HoldSec + FallSec);
        await Wait.Seconds(HoldSec, token);
        await Strike(weapon, token);
        await Wait.Seconds(RestSec, token);
        GoHome(token);
    }

    /// <summary>Strikes a place once, in time to the beat: the hand moves there, waits over the mark that it shows on the ground, and falls.</summary>
    public async Task Beat(Vector3 target, AWeapon weapon, float seconds, CancellationToken token)
    {
        await Wait.NextFrame(token);   // the shot of the last beat leaves a frame after its blow, and goes where the weapon aims by then
        (sortingGroup.Order, aiming) = (baseSortingOrder + 1, true);
        SetShape(Hand.Fist);
        (shadowFollows, targetHeight, heightSpeed) = (true, UpHeight, 4);
        SetGoal(target, DartSpeed);
        weapon.SetAim(goal);
        weapon.Announce(seconds);
        var place = goal;
        await Wait.Seconds(seconds - FallSec, token);
        (shadow.Position, Transform.Position) = (place, place + new Vector3(0, height, 0));
        await Strike(weapon, token);
        GoHome(token);
    }

    /// <summary>Beats the ground at its resting place, and lets rocks fall toward the target until the magazine is empty.</summary>
    public async Task Fist(Transform target, AWeapon weapon, CancellationToken token)
    {
        sortingGroup.Order = baseSortingOrder + 1;
        SetShape(Hand.Fist);
        await UpHand(token);
        await Wait.Seconds(PauseSec, token);
        await DownHand(token);
        weapon.GetMagazine().Reload(perfect: false);
        while (weapon.HasRounds())
        {
            weapon.SetAim(Vector3.Lerp(Transform.Position, target.Position, RockShare));
            weapon.TryFire(Runtime.Current.Clock.FrameTime);
            await Wait.NextFrame(token);
        }
        await Wait.Seconds(RestSec, token);
        sortingGroup.Order = baseSortingOrder;
    }

    private async Task Strike(AWeapon weapon, CancellationToken token)
    {
        await DownHand(token);
        weapon.GetMagazine().Reload(perfect: false);
        weapon.Transform.Position = shadow.Position;
        if (weapon is AWeaponThrow thrown)
        {
            thrown.ThrowAt(shadow.Position);
        }
        else
        {
            weapon.SetAim(shadow.Position);
            weapon.SetFireTimer(0);
            weapon.TryFire(Runtime.Current.Clock.FrameTime);
        }
        weapon.GetAim()?.Hide();
    }

    private void GoHome(CancellationToken token)
    {
        (sortingGroup.Order, aiming) = (baseSortingOrder, false);
        SetShape(Hand.Hand);
        ToDefaultPosition(token).Forget();
    }

    protected override void OnPhysicsStep()
    {
        base.OnPhysicsStep();
        height = Approach(height, targetHeight, heightSpeed * Clock.StepTime);
        Transform.Position = Approach(Transform.Position, Raised, stepDistance);
        if (shadowFollows)
            shadow.Position = Transform.Position - new Vector3(0, height, 0);
        Turn();
        sortingGroup.Alpha = Approach(sortingGroup.Alpha, HidesHero() ? VeilAlpha : 1, VeilSpeed * Clock.StepTime);
    }

    private bool HidesHero() => this.GetPlayer() is { } hero
        && Rect.Around(new Vector2(0, 0.5f), new Vector2(2.2f, 2.4f)).Contains((hero.Transform.Position - Transform.Position).Flat());

    // Turns the fingers to where the hand goes, but never toward the other hand.
    private void Turn()
    {
        var way = aiming ? (goal - hand.Transform.Position).Flat() : -Vector2.UnitY;
        var outward = new Vector2(isLeft ? MathF.Min(way.X, 0) : MathF.Max(way.X, 0), way.Y);
        var wanted = outward.LengthSquared() < 1e-9f ? 0 : (MathF.Atan2(outward.Y, outward.X) * (180 / MathF.PI)) + 90;
        var turn = MathF.IEEERemainder(wanted - hand.Transform.Angle, 360) * TurnSpeed * Clock.StepTime;
        hand.Transform.Angle = stamp.Transform.Angle = fist.Transform.Angle = hand.Transform.Angle + turn;
    }

    private void SetGoal(Vector3 place, float step)
    {
        var way = place - shoulder.Position;
        goal = way.Length() > maxRange ? shoulder.Position + (way.ToUnit() * maxRange) : place;
        stepDistance = step;
    }

    private async Task AdjustTarget(Transform target, AWeapon weapon, CancellationToken token)
    {
        (shadowFollows, targetHeight) = (true, UpHeight);
        var left = FollowSec;
        while (left > 0)
        {
            var place = target.Position;
            await Wait.NextFrame(token);
            SetGoal(target.Position, FollowStep);
            weapon.SetAim(shadow.Position);
            if (IsUp && Vector3.Distance(shadow.Position, target.Position) < Near)
                return;
            left -= (target.Position == place ? StillShare : 1) * Runtime.Current.Clock.FrameTime;
        }
    }

    private async Task UpHand(CancellationToken token)
    {
        (shadowFollows, targetHeight, heightSpeed) = (true, UpHeight, 1);
        SetGoal(defaultPosition.Position, 1);
        await Wait.Until(() => IsUp, token);
    }

    private async Task DownHand(CancellationToken token)
    {
        (shadowFollows, targetHeight, heightSpeed) = (false, DownHeight, FallSpeed);
        SetGoal(shadow.Position, 1);
        await Wait.Until(() => IsDown, token);
        AEffect.Show(this, effectPath, shadow.Position, 0);
        this.GetGameCamera()?.ShakeAt(Transform.Position, ShakePower);
    }
}
