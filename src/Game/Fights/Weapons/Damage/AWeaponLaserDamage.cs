using System.Numerics;
using Engine.Drawing;
using Engine.Physics;
using Game.Fights.Characters;

namespace Game.Fights.Weapons.Damage;

/// <summary>A beam. The weapon keeps one and fires it again with each shot; it stays visible between the shots.</summary>
public sealed class AWeaponLaserDamage : ADamage
{
    public int ableHitCount = 1;
    public double showUntil;   // until when the beam stays visible without another shot, in game time

    private readonly List<RayHit> hits = [];
    private LineRenderer? line;

    protected override void Init()
    {
        base.Init();
        line = Entity.Get<LineRenderer>();
        Assert.IsTrue(line != null, "AWeaponLaserDamage has no _lineRenderer");
    }

    protected override void Tick(float deltaTime)
    {
        base.Tick(deltaTime);
        Entity.SetActive(showUntil > Runtime.Current.Clock.GameTime);
    }

    public override void Launch(AWeapon? launcher, Vector3 position, Vector3 direction)
    {
        SetWeapon(launcher);
        var owner = launcher?.GetOwner();
        var way = owner?.GetDirection() ?? direction;
        var range = launcher?.GetReach() ?? 0;
        Runtime.Current.Physics.RaycastAll(
            position.Flat(), way.Flat(), range, CollisionLayers.GetHitMaskWithWalls(GetSide()), hits);
        var (left, end) = (ableHitCount, position + (way * range));
        if (owner != null && PointBlank.FindTarget(launcher!, owner) is { } target)
        {
            Hit(target as IHittable, position, target.GetAimPoint());
            PointBlank.Forget(target, hits);
            if (--left <= 0)
                end = position;
        }
        for (var i = 0; left > 0 && i < hits.Count; i++)
        {
            Hit(hits[i].Collider.Entity.Get<IHittable>(), position, new Vector3(hits[i].Point, 0));
            if (--left <= 0)
                end = position + (way * hits[i].Distance);
        }
        line?.Clear();
        line?.Add(position);
        line?.Add(end);
    }
}
