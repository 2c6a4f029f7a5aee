using System.Numerics;
using Engine.Animation;
using Engine.Drawing;
using Game.Sound;

namespace Game.Fights.Weapons.Arsenal;

/// <summary>Builds what all weapons have: the picture in the hand, the muzzle, the clips and the sounds.</summary>
internal static class WeaponKit
{
    private const float Unit = SpriteRenderer.UnitSize;
    private const float BarrelHeight = 0.6f;   // the height of the barrel in the picture, as a part of its height: mostly a little above the middle
    private const float HandReach = 0.15f;     // blows and bites begin at the hand, not at the end of the blade

    /// <summary>Builds a weapon. Claws, teeth and other parts of the figure itself have no sprite.</summary>
    public static Entity Build(string key, string sprite, WeaponPlan plan)
    {
        var weapon = plan.Weapon();
        var root = new Entity(key);
        var look = new Entity("Look", root);
        var muzzle = new Vector2(HandReach, 0);
        if (Runtime.Current.Sprites.Has(sprite) && Runtime.Current.Sprites.Find(sprite) is { } picture)
        {
            var renderer = look.Add(new SpriteRenderer { Sprite = picture });
            if (plan.SpinUpSec > 0)
            {
                var turned = Runtime.Current.Sprites.Find(sprite + "-turned");
                root.Add(new Barrels { look = renderer, pictures = [picture, turned], spinUpSec = plan.SpinUpSec, spinSound = SoundKit.AddAfx(root, key, "spinSound") });
            }
            if (weapon is not AMelee)
                muzzle = new Vector2(picture.Size.X - picture.Pivot.X, (picture.Size.Y * BarrelHeight) - picture.Pivot.Y) * Unit;
        }
        var node = new Entity("Muzzle", root);
        node.Transform.LocalPosition = new Vector3(muzzle, 0);
        node.Add(new AFireNode { muzzlePath = plan.Muzzle });
        if (weapon is AWeaponHitRay)
        {
            AddShells(root);
            weapon.shellOutSound = SoundKit.AddAfx(root, key, "shellOutSound");
        }
        weapon.fireSound = SoundKit.AddAfx(root, key, "fireSound");
        weapon.reloadSound = SoundKit.AddAfx(root, key, "reloadSound");
        weapon.readySound = SoundKit.AddAfx(root, key, "readySound");
        weapon.equipSound = SoundKit.AddAfx(root, key, "equipSound");
        root.Add(weapon);
        root.Add(new Animator { Controller = plan.Clips });
        return root;
    }

    // Empty shells fly back over the holder's shoulder and land behind him.
    private static void AddShells(Entity root)
    {
        var (breech, landing) = (new Entity("Breech", root), new Entity("Landing", root));
        breech.Transform.LocalPosition = new Vector3(0.1f, 0.08f, 0);
        landing.Transform.LocalPosition = new Vector3(-0.5f, -0.35f, 0);
        breech.Add(new AShellOutNode { shellPath = "Effect/Shell", target = landing });
    }
}
