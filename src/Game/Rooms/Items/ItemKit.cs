using System.Numerics;
using Engine.Drawing;
using Engine.Physics;
using Game.Fights.Characters;
using Game.Fights.Effects;
using Game.Sound;

namespace Game.Rooms.Items;

internal static class ItemKit
{
    private const float Reach = 0.5f;
    private const float Largest = 0.8f;   // the largest size of a picture, in world units; larger ones, as of relics and gear, are shrunk

    /// <param name="name">the name of the sprite, which is the part of the key after "Item/"</param>
    public static Entity? BuildItem(string name)
    {
        if (!Runtime.Current.Sprites.Has(name) || Runtime.Current.Sprites.Find(name) is not { } sprite)
            return null;
        var key = "Item/" + name;
        var item = new Entity(key);
        var look = new Entity("Look", item);
        var size = MathF.Max(sprite.Size.X, sprite.Size.Y) * SpriteRenderer.UnitSize;
        look.Transform.LocalScale = new Vector3(MathF.Min(1, Largest / size));
        look.Add(new SpriteRenderer { Sprite = sprite });
        item.Add(new AItem
        {
            pickupEffectPath = "Effect/Pickup",
            pickupSound = SoundKit.AddAfx(item, key, "pickupSound"),
            dropSound = SoundKit.AddAfx(item, key, "dropSound"),
            buySound = SoundKit.AddAfx(item, key, "buySound"),
            sellSound = SoundKit.AddAfx(item, key, "sellSound"),
        });
        return item;
    }

    public static Entity BuildAcquireItem()
    {
        var item = NewCarrier("Map/AcquireItem", out var circle);
        item.Add(new AAcquireItem { circleCollider = circle });
        return item;
    }

    public static Entity BuildPickupItem()
    {
        var item = NewCarrier("Map/PickupItem", out var circle);
        var bone = new Entity("UISpeech", item);
        bone.Transform.LocalPosition = new Vector3(0, 0.8f, 0);
        var light = new Entity("Light", item).Add(new SpriteRenderer { Layer = SortingLayer.OnGround, Blend = Blend.Added });
        light.SetSprite("fx/light");
        item.Add(new APickupItem { circleCollider = circle, uiNode = bone.Add(new ABone { boneType = BoneType.UISpeech }), light = light });
        return item;
    }

    private static Entity NewCarrier(string key, out CircleCollider circle)
    {
        var carrier = new Entity(key) { Layer = PhysicsLayers.Index("Trigger") };
        circle = carrier.Add(new CircleCollider { Radius = Reach, IsTrigger = true });
        return carrier;
    }
}
