using System.Numerics;
using Engine.Animation;
using Engine.Drawing;
using Engine.Physics;
using Game.Fights.Characters;
using Game.Rooms.Parts;
using Game.Sound;

namespace Game.Rooms.Shop;

/// <summary>Builds the stalls and health stations of the maps, and the goods on the stalls.</summary>
internal static class ShopParts
{
    private const float Reach = 0.6f;
    private const float ItemHeight = 0.55f;   // the height of the stall's board, on which the item lies
    private const int CountOrder = 100;       // so that the number is drawn in front of all parts of the thing that is sold

    private static readonly AnimatorController station = RoomClips.Switch("Full", "Used", "Active");

    public static void MakeDisplay(RoomPart part)
    {
        part.AddBody();
        part.Entity.Add(new AShopDisplay
        {
            id = part.Values.Whole("id"),
            notRoomCondition = part.Values.Flag("notRoomCondition"),
            shopIdC = Choose("shopIdC"),
            shopIdB = Choose("shopIdB"),
            shopIdA = Choose("shopIdA"),
            shopIdS = Choose("shopIdS"),
            shopIdSS = Choose("shopIdSS"),
        });

        int Choose(string grade) => part.Plan.Run.ChooseShop(part.Values.Whole(grade));
    }

    public static void MakeHealth(RoomPart part)
    {
        part.HasOwnLook = true;
        part.AddBody();
        part.AddShadow(1);
        part.AddLook("Full", part.FindSprite(usual: "dungeon/health-station"));
        part.AddLook("Used", part.Plan.Theme.Find("dungeon/health-station-used")).Entity.SetActive(false);
        part.Entity.Layer = PhysicsLayers.Index("Trigger");
        part.Entity.Add(new AHealth
        {
            uiNode = part.AddBone(BoneType.UISpeech, 1.5f),
            collider = part.Entity.Add(new BoxCollider { Size = part.Thing.Size + new Vector2(2 * Reach), IsTrigger = true }),
            animator = part.Entity.Add(new Animator { Controller = station }),
            healSound = SoundKit.AddAfx(part.Entity, nameof(AHealth), "healSound"),
        });
    }

    /// <summary>Builds the template of an item for sale, whose position is the foot of its stall.</summary>
    public static Entity BuildItem()
    {
        var item = new Entity("Map/ShopItem") { Layer = PhysicsLayers.Index("Trigger") };
        item.Add(new CircleCollider { Radius = 1.2f, IsTrigger = true });
        item.Add(new SortingGroup());   // drawn together with the stall, not behind it
        var bone = new Entity("UISpeech", item);
        bone.Transform.LocalPosition = new Vector3(0, 1.3f, 0);
        var price = new Entity("Price", item);
        price.Transform.LocalPosition = new Vector3(0, 0.14f, 0);   // places the price on the sign of the stall
        var coin = new Entity("Coin", item);
        var look = coin.Add(new SpriteRenderer { Layer = SortingLayer.Effect });
        look.SetSprite("pickup/gold");
        coin.Transform.LocalScale = new Vector3(AShopItem.CoinWidth / (look.Sprite!.Size.X * SpriteRenderer.UnitSize));
        var count = new Entity("Count", item);
        count.Transform.LocalPosition = new Vector3(0.48f, ItemHeight, 0);
        item.Add(new AShopItem
        {
            uiNode = bone.Add(new ABone { boneType = BoneType.UISpeech }),
            buyPriceText = price.Add(new TextRenderer { Size = 0.19f, Color = TextStyle.Ink, Outline = null }),
            coin = coin,
            countText = count.Add(new TextRenderer { Size = 0.24f, Order = CountOrder }),
            height = ItemHeight,
        });
        return item;
    }
}
