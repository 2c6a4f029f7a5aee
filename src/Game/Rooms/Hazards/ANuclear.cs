using Engine.Drawing;
using Engine.Physics;
using Game.Fights;
using Game.Fights.Characters;
using Game.Fights.Effects;

namespace Game.Rooms.Hazards;

/// <summary>A bomb that a relic of the hero may drop on the room after a countdown. It kills all monsters.</summary>
public sealed class ANuclear : SceneObject, IRoomSetupable, IRoomStartListener, IRoomClearListener, IRoomEndListener
{
    private const float Reach = 100;

    public float waitMin = 5;
    public float waitMax = 10;
    public required Entity aim;
    public required Entity bomb;   // its animation calls Fire when the bomb lands
    public required TextRenderer countdown;

    private readonly List<Collider> found = [];
    private readonly HashSet<IHittable> struck = [];
    private double detonateAt;
    private bool isArmed;

    private static double Now => Runtime.Current.Clock.GameTime;

    protected override void Init()
    {
        ShowCountdown(false);
        bomb.SetActive(false);
    }

    public Task RoomSetup()
    {
        isArmed = false;
        return Task.CompletedTask;
    }

    public void OnRoomStart()
    {
        detonateAt = Now + this.GetRandom().Range(waitMin, waitMax);
        isArmed = this.GetPlayer()?.Stats.RollRelic(RelicActionType.Nuclear, 0) == true;
    }

    public void OnRoomClear() => Disarm();

    public void OnRoomEnd() => Disarm();

    protected override void Tick(float deltaTime)
    {
        if (!isArmed || this.GetPlayer() is not { } hero)
            return;
        if (hero.IsDead())
        {
            detonateAt += deltaTime;
            return;
        }
        var remaining = Math.Max(0, detonateAt - Now);
        countdown.Text = remaining.ToString("0.00", NumberFormat.Culture);
        ShowCountdown(true);
        if (remaining > 0)
            return;
        isArmed = false;
        countdown.Entity.SetActive(false);   // the target stays until the bomb has landed
        bomb.SetActive(true);
    }

    /// <summary>Called when the bomb has landed.</summary>
    public void Fire()
    {
        bomb.SetActive(false);
        ShowCountdown(false);
        var place = Transform.Position;
        AEffect.Show(this, "Effect/Bomb_Nuclear", place);
        Runtime.Current.Physics.OverlapCircle(place.Flat(), Reach, CollisionLayers.MonsterMask, found);
        foreach (var collider in found)
        {
            if (collider.Exists() && collider.Entity.Get<IHittable>() is { } target && struck.Add(target))
                Strike(target, collider.Transform.Position);
        }
        struck.Clear();
    }

    private void Strike(IHittable target, System.Numerics.Vector3 at) => target.Hit(new HitInfo
    {
        Attacker = this.GetPlayer(),
        HitPoint = at,
        Direction = (at - Transform.Position).OnFloor().ToUnit(),
        Force = 1,
        Damage = target.GetHp(),
        HitType = HitType.Normal,
    });

    private void Disarm()
    {
        isArmed = false;
        ShowCountdown(false);
    }

    private void ShowCountdown(bool isShown)
    {
        aim.SetActive(isShown);
        countdown.Entity.SetActive(isShown);
    }
}
