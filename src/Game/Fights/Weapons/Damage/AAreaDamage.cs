using System.Numerics;
using Engine.Physics;
using Game.Fights.Characters;
using Game.Fights.Effects;
using Game.Sound;

namespace Game.Fights.Weapons.Damage;

/// <summary>A pool of fire or poison that hits again and again whoever stays in it.</summary>
public sealed class AAreaDamage : ADamage
{
    public const float Reach = 1;

    public float lifeSec = 2;
    public float tickSec = 0.5f;   // the pool can hit for this time, then rests for the same time
    public string disappearEffectPath = "";
    public Entity? danger;         // a red light on the floor, by which one tells the pools of monsters from those of the hero
    public AAfxSound? sound;
    public AAfxSound? burningSound;   // the sound of the fire, heard until the pool disappears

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
            areaCollider.Enabled = !areaCollider.Enabled;   // switched off and on again, the collider reports everybody inside anew, who is then hit again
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
        var way = other.Center - Transform.Position.Flat();   // toward the body of whoever is touched: if he flies, his position is that of his shadow
        // Walls are left out: the ray to a wall would hit whoever stands in front of it a second time.
        if (running && other.Entity.Layer != CollisionLayers.Wall && Runtime.Current.Physics.Raycast(
                Transform.Position.Flat(), way, Reach, CollisionLayers.GetHitMaskWithWalls(GetSide()), out var hit))
            Hit(hit.Collider.Entity.Get<IHittable>(), Transform.Position, new Vector3(hit.Point, 0));
    }

    protected override bool IsAnnounced => false;   // a pool can be seen

    public void Spawn(AWeapon? owner, Vector3 position)
    {
        SetWeapon(owner);
        Transform.Position = position;
        (endTime, nextToggleTime, running) = (Now + lifeSec, Now + tickSec, true);
        SetColliderEnabled(true);
        danger?.SetActive(GetSide() != 1);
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
