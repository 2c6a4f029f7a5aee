using System.Numerics;
using Engine.Physics;
using Game.Fights.Characters;
using Game.Fights.Effects;
using Game.Sound;

namespace Game.Fights.Weapons.Damage;

/// <summary>A pool of fire or poison. Whoever stays in it is hit again and again.</summary>
public sealed class AAreaDamage : ADamage
{
    private const float Reach = 1;

    public float lifeSec = 2;
    public float tickSec = 0.5f;   // it is on for so long, then off for so long
    public string disappearEffectPath = "";
    public AAfxSound? sound;
    public AAfxSound? burningSound;   // until it is out

    private Collider? areaCollider;
    private double endTime;
    private double nextToggleTime;
    private bool running;

    protected override void Init()
    {
        base.Init();
        areaCollider = Entity.Get<Collider>();
        Assert.IsTrue(areaCollider != null, "Player has no Collider2D");
        SetColliderEnabled(false);
    }

    protected override void Tick(float deltaTime)
    {
        base.Tick(deltaTime);
        if (!running || areaCollider == null)
            return;
        if (nextToggleTime < Now)
        {
            nextToggleTime = Now + tickSec;
            areaCollider.Enabled = !areaCollider.Enabled;   // who is inside enters again
        }
        if (endTime >= Now && !IsOrphan)
            return;
        running = false;
        AEffect.Show(this, disappearEffectPath, Transform.Position);
        this.Restore();
    }

    public override void OnRestore()
    {
        running = false;
        SetColliderEnabled(false);
        burningSound?.PlaySound(false);
        base.OnRestore();
    }

    protected override void OnTriggerEnter(Collider other)
    {
        var way = other.Center - Transform.Position.Flat();   // not to the shadow of who flies
        // On the way to a wall whoever stands there would be hit once more.
        if (running && other.Entity.Layer != CollisionLayers.Wall && Runtime.Current.Physics.Raycast(
                Transform.Position.Flat(), way, Reach, CollisionLayers.GetHitMaskWithWalls(GetSide()), out var hit))
            Hit(hit.Collider.Entity.Get<IHittable>(), Transform.Position, new Vector3(hit.Point, 0));
    }

    public void Spawn(AWeapon? owner, Vector3 position)
    {
        SetWeapon(owner);
        Transform.Position = position;
        (endTime, nextToggleTime, running) = (Now + lifeSec, Now + tickSec, true);
        SetColliderEnabled(true);
        sound?.PlaySound(true);
        burningSound?.PlaySound(true);
    }

    protected override Task OnWarmUp()
    {
        this.Take<AEffect>(disappearEffectPath).Restore();
        return Task.CompletedTask;
    }

    private static double Now => Runtime.Current.Clock.GameTime;
}
