using Game.Rooms.Guides;
using Game.Rooms.Items;
using Game.Rooms.Pigs;
using Game.Rooms.Shop;
using Game.Rooms.Traps;

namespace Game.Rooms;

/// <summary>The templates of everything that rooms take from the pools.</summary>
internal static class RoomTemplates
{
    public static void Register(Assets assets)
    {
        assets.AddKit("Item/", ItemKit.BuildItem);
        assets.AddKit("Trap/", TrapKit.Build);
        assets.AddKit("Indicator/", GuideParts.BuildIndicator);
        PigKit.Register(assets);
        assets.AddTemplate("Map/AcquireItem", ItemKit.BuildAcquireItem);
        assets.AddTemplate("Map/PickupItem", ItemKit.BuildPickupItem);
        assets.AddTemplate("Map/ShopItem", ShopParts.BuildItem);
    }
}
