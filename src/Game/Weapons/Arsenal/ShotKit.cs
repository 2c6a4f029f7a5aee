using Engine.Drawing;
using Engine.Physics;
using Game.Weapons.Damage;
using Game.Weapons.Projectiles;

namespace Game.Weapons.Arsenal;

/// <summary>Builds what weapons send out.</summary>
internal static class ShotKit
{
    private static readonly Color streak = Color.Parse("#fff3a8");

    public static Entity Ray(string key, int count, bool jumps = false, float width = 0.05f, Color? color = null)
    {
        var root = New(key);
        root.Add(new LineRenderer
        {
            StartWidth = 0,
            EndWidth = width,
            StartColor = (color ?? streak).WithAlpha(0),
            EndColor = color ?? streak,
            Blend = Blend.Added,
        });
        root.Add(new AHitRay { ableHitCount = count, reflect = jumps });
        return root;
    }

    /// <summary>Something that flies and touches.</summary>
    public static Entity Ball(string key, string sprite, float radius, AProjectile projectile)
    {
        var root = New(key);
        new Entity("Look", root).Add(new SpriteRenderer { Sprite = Runtime.Current.Sprites.Find(sprite), Layer = SortingLayer.Effect });
        root.Add(new CircleCollider { Radius = radius, IsTrigger = true });
        root.Add(projectile);
        return root;
    }

    private static Entity New(string key)
    {
        var root = new Entity(key) { Layer = Zantor.Actors.Layers.Damage };
        root.Add(new Rigidbody { FreezeRotation = true });
        return root;
    }
}
