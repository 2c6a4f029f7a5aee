using Engine.Drawing;
using Game.Rooms.Guides;
using Game.Rooms.Items;
using Game.Rooms.Shop;
using Game.Rooms.Traps;
using Game.Weapons.Aims;

namespace Game.Rooms;

/// <summary>What rooms take from the pools.</summary>
internal static class RoomTemplates
{
    public static void Register(Assets assets)
    {
        assets.AddKit("Item/", ItemKit.BuildItem);
        assets.AddKit("Trap/", TrapKit.Build);
        assets.AddKit("Indicator/", GuideParts.BuildIndicator);
        assets.AddTemplate("Map/AcquireItem", ItemKit.BuildAcquireItem);
        assets.AddTemplate("Map/PickupItem", ItemKit.BuildPickupItem);
        assets.AddTemplate("Map/ShopItem", ShopParts.BuildItem);
        assets.AddTemplate("Aim/Circle", BuildCircle);
    }

    // A ring as large as the blast, which fills until it comes.
    private static Entity BuildCircle()
    {
        var mark = new Entity("Aim/Circle");
        var area = new Entity("Area", mark);
        area.Add(new SpriteRenderer { Layer = SortingLayer.OnGround }).SetSprite("fx/warning-round");
        var gauge = new Entity("Gauge", area);
        gauge.Add(new SpriteRenderer { Layer = SortingLayer.OnGround }).SetSprite("fx/warning-round-fill");
        mark.Add(new AAim { areaTransform = area, gaugeTransform = gauge });
        return mark;
    }
}
