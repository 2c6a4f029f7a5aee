using System.Numerics;
using Game.Cameras;
using Game.Fights;
using Game.Fights.Characters;
using Game.Fights.Characters.Monsters;
using Game.Fights.Effects;
using Game.Fights.Weapons;
using Game.Play;
using Game.Rooms.Timing;
using Game.Sound;

namespace Game.Rooms.Giant;

/// <summary>
/// The giant, a mountain that wakes up. The body takes the hits and chooses the attacks, the head breathes fire, and the hands beat the ground. Its three
/// attacks come in random order, each once before they start again. In the second world it attacks in time to a beat: shots from its mouth, a fist at the
/// hero, and a bang that covers half of the table on which the hero fights.
/// </summary>
public sealed class ABoss5 : AFoe, IRoomSetupable, IRoomStartListener, IRoomClearListener, IRoomFinishListener
{
    private const int Breaths = 2;
    private const int AngryBreaths = 3;
    private const int Stamps = 5;
    private const int Beats = 8;
    private const int AngryBeats = 12;
    private const int DoubleBeats = 4;
    private const int Quakes = 3;
    private const float YawnSec = 2;
    private const float BeatSec = 1.3f;
    private const float RollSec = 0.95f;
    private const int Bangs = 6;
    private const int AngryBangs = 9;
    private static readonly Vector3 half = new(5.2f, -2.3f, 0);   // the middle of the right half of the table on which the hero fights; mirrored for the left half
    private const float DeadSec = 1;

    public int monsterId = 7777;
    public required ABoss5Head head;
    public required ABoss5Hand rightHand;
    public required ABoss5Hand leftHand;
    public bool keepsTime;   // whether this is the giant of the second world, which beats with its hands in turn and follows nobody

    private readonly Queue<GiantState> stateQueue = [];
    private Entity? home;   // the giant's parent in the room, which he leaves while he is among the living monsters
    private Transform? target;
    private bool isAngry;
    private bool hasBegun;

    public enum GiantState
    {
        Spawn,
        Breath,
        Stamp,
        EarthQuake,
        Dead,
    }

    public GiantState State { get; private set; }

    public async Task RoomSetup()
    {
        SetUpStrength(monsterId);
        leftHand.SetUp();
        rightHand.SetUp();
        await SetUpWeapon(0, Row.WeaponId1, BoneType.Head);
        await SetUpWeapon(1, Row.WeaponId2, BoneType.LeftHand);
        await SetUpWeapon(2, Row.WeaponId3, BoneType.RightHand);
    }

    public void OnRoomStart()
    {
        home = Entity.Parent;
        this.GetMode<DungeonMode>()?.RegisterMonster(this);
        OnSpawn().Forget();
    }

    public void OnRoomClear() => LieDown();

    public void OnRoomFinish() => LieDown();

    /// <summary>Called when the giant has risen: the fight begins.</summary>
    public override void Spawned()
    {
        if (State != GiantState.Spawn)
            return;
        Hud?.BeginFight(GetHitterType(), Row.Id);
        target = this.GetPlayer()?.Transform;
        SetIsActive(true);
        if (target != null)
            Attack(NextState()).Forget();
    }

    public override HitterType GetHitterType() => HitterType.Boss;

    public override bool IsInvincible() => State == GiantState.Spawn;

    // The dead giant stays as long as its room.
    protected override void Vanish() { }

    protected override bool FacesMovement() => false;

    protected override void Tick(float deltaTime)
    {
        base.Tick(deltaTime);
        if (State is not (GiantState.Spawn or GiantState.Dead))
            UpdateFacing();
    }

    private void UpdateFacing()
    {
        if (target == null)
            return;
        head.SetEyesTarget(target);
        SetDirection(((this.GetPlayer()?.GetAimPoint() ?? target.Position) - GetCenterPosition()).ToUnit());
    }

    protected override void OnDamaged(in HitInfo hitInfo)
    {
        base.OnDamaged(hitInfo);
        if (GetHp() * 2 > GetHpMax() || isAngry)
            return;
        isAngry = true;
        Model?.Enrage();
        AEffect.Show(this, "Effect/Rage", GetCenterPosition());
        this.GetGameCamera()?.ShakeAt(GetCenterPosition(), 0.3f);
        this.GetSoundManager()?.RaiseBossBgm();
    }

    protected override void OnDead(in HitInfo hitInfo)
    {
        base.OnDead(hitInfo);
        KillRecords.Count(this, hitInfo.Weapon);
        Die().Forget();
    }

    private async Task SetUpWeapon(int slot, int weaponId, BoneType bone)
    {
        if (await Arm(slot, weaponId) is not { } weapon)
            return;
        weapon.Entity.SetParent(GetBone(bone)!.Entity);
        weapon.Transform.ResetLocal();
    }

    private async Task OnSpawn()
    {
        var token = GetCancellationToken();
        this.GetSoundManager()?.PlayBossBgm("giant");
        Hud?.Announce(Row.Id);
        await HoldCamera(Transform.Position);
        Model?.Spawn();
        spawnSound?.PlaySound(true);
        SetDirection(-Vector3.UnitY);
        await Wait.Until(() => State != GiantState.Spawn, token);
        ReleaseCamera();
    }

    private GiantState NextState()
    {
        if (stateQueue.Count == 0)
        {
            var question = keepsTime ? GiantState.Stamp : GiantState.Breath;   // the main attack of the fight comes first
            if (!hasBegun)
                stateQueue.Enqueue(question);
            GiantState[] attacks = [GiantState.Breath, GiantState.Stamp, GiantState.EarthQuake];
            foreach (var attack in this.GetRandom().Pick(attacks, attacks.Length))
            {
                if (hasBegun || attack != question)
                    stateQueue.Enqueue(attack);
            }
            hasBegun = true;
        }
        return stateQueue.Dequeue();
    }

    // Attacks until the token is cancelled. An earthquake is always followed by the giant's breath.
    private async Task Attack(GiantState first)
    {
        var token = GetCancellationToken();
        for (var state = first; !token.IsCancellationRequested; state = state == GiantState.EarthQuake ? GiantState.Breath : NextState())
        {
            State = state;
            await Wait.Until(IsHeroTargetable, token);
            await (state switch
            {
                GiantState.Breath => OnBreath(token),
                GiantState.Stamp => OnStamp(token),
                _ => OnEarthQuake(token),
            });
        }
    }

    private bool IsHeroTargetable() => this.GetPlayer()?.IsTargetable() == true;

    private async Task OnBreath(CancellationToken token)
    {
        await Task.WhenAll(rightHand.FixHand(token), leftHand.FixHand(token));
        for (var i = 0; i < (isAngry ? AngryBreaths : Breaths) && TakeWeapon(0) is { } weapon; i++)
            await head.Attack(target!, weapon, token);
        await RestHands(token);
    }

    private async Task OnStamp(CancellationToken token)
    {
        head.SetLookTarget(target);
        if (keepsTime)
            await Drum(isAngry ? AngryBeats : Beats, token);
        for (var i = 0; i < Stamps && !keepsTime && TakeWeapon(1) is { } weapon; i++)
            await (this.GetRandom().Range(0, 1) == 1 ? leftHand : rightHand).Stamp(target!, weapon, token);
        head.SetLookTarget(null);
        await Task.WhenAll(RestHands(token), Yawn(token));
    }

    // Beats with left and right hand in turn; an angry giant ends with a drum roll.
    private async Task Drum(int beats, CancellationToken token)
    {
        for (var i = 0; i < beats && TakeWeapon(1) is { } weapon; i++)
        {
            var isRoll = beats == AngryBeats && i >= beats - DoubleBeats;
            await (i % 2 == 0 ? leftHand : rightHand).Beat(target!.Position, weapon, isRoll ? RollSec : BeatSec, token);
        }
    }

    private async Task Yawn(CancellationToken token)
    {
        Model?.SetOpen(true);
        await Wait.Seconds(YawnSec, token);
        Model?.SetOpen(false);
    }

    private async Task OnEarthQuake(CancellationToken token)
    {
        if (keepsTime && TakeWeapon(2) is { } scoops)
            await LayTable(scoops, isAngry ? AngryBangs : Bangs, token);
        for (var i = 0; !keepsTime && i < Quakes && TakeWeapon(2) is { } weapon; i++)
            await Task.WhenAll(rightHand.Fist(target!, weapon, token), leftHand.Fist(target!, weapon, token));
        await Yawn(token);
    }

    // Strikes the halves of the table in turn, first the one where the hero is not. The second strike comes one beat later than usual, so that the hero can
    // reach the other half from anywhere.
    private async Task LayTable(AWeapon weapon, int bangs, CancellationToken token)
    {
        var beginsLeft = target!.Position.X > Transform.Position.X;
        for (var i = 0; i < bangs; i++)
        {
            var isLeft = beginsLeft == (i % 2 == 0);
            await (isLeft ? leftHand : rightHand).Beat(Transform.Position + (isLeft ? half with { X = -half.X } : half), weapon, i == 1 ? 2 * BeatSec : BeatSec, token);
        }
    }

    private AWeapon? TakeWeapon(int slot)
    {
        SelectWeapon(slot);
        return GetWeapon(slot);
    }

    private Task RestHands(CancellationToken token) => Task.WhenAll(rightHand.ToDefaultPosition(token), leftHand.ToDefaultPosition(token));

    private async Task Die()
    {
        State = GiantState.Dead;
        Model?.CalmDown();   // the giant looks like a sleeping mountain again
        Model?.SetOpen(false);
        var mode = this.GetMode<DungeonMode>();
        var room = mode?.GetRoomRoot();
        room?.Entity.GetInChildren<ATimer>()?.Enabled = false;   // the time limit no longer counts
        head.Dead();
        CancelTasks();
        ReleaseCamera();
        SetIsActive(false);
        this.GetSoundManager()?.PlayDungeonBgm();
        Task.WhenAll(rightHand.FixHand(GetCancellationToken()), leftHand.FixHand(GetCancellationToken())).Forget();
        mode?.DropItems(Row.Drop, GetGroundPosition(), GetGroundPosition());
        KillRecords.CountForRoom(this);
        Entity.SetParent(home);   // the dead giant must not count as alive
        await Wait.Seconds(DeadSec);
        if (this.Exists() && mode == this.GetMode<DungeonMode>() && mode?.GetRoomRoot() == room)
            mode?.CheckRoomClear();
    }

    // Called when the fight is over, whether it has just ended or ended at an earlier visit.
    private void LieDown()
    {
        if (State == GiantState.Dead)
            return;
        State = GiantState.Dead;
        CancelTasks();
        ReleaseCamera();
        head.Dead();
        Hud?.Close();
        SetHealth(0, GetHpMax(), 0);
        SetIsActive(false);
        Model?.Dead();
        rightHand.SetShape(ABoss5Hand.Hand.Stamp);
        leftHand.SetShape(ABoss5Hand.Hand.Stamp);
    }
}
