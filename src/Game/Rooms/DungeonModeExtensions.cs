using System.Numerics;
using Game.Fights.Characters;
using Game.Play;
using Game.Rooms.Items;
using Game.Rooms.Shop;

namespace Game.Rooms;

/// <summary>What the objects in a room can ask of the dungeon's mode.</summary>
public static class DungeonModeExtensions
{
    public static ARoomRoot? GetRoomRoot(this DungeonMode mode) => Rooms(mode).Root;

    /// <summary>Counts a monster as alive until its body has disappeared.</summary>
    public static void RegisterMonster(this DungeonMode mode, ACharacter monster) => Rooms(mode).Register(monster.Entity);

    public static void RegisterMonsterTransform(this DungeonMode mode, Entity thing) => Rooms(mode).Register(thing);

    public static void AddSurprisePlace(this DungeonMode mode, Vector3 position) => Rooms(mode).AddSurprisePlace(position);

    public static void DropItems(this DungeonMode mode, int dropId, Vector3 from, Vector3 to) => Rooms(mode).Items.OnDropItems(dropId, from, to).Forget();

    /// <summary>Lets the items of a group of loot jump out one after the other. Completes when the last one has.</summary>
    public static Task OnDropItems(this DungeonMode mode, int dropId, Vector3 from, Vector3 to) => Rooms(mode).Items.OnDropItems(dropId, from, to);

    public static void SpawnItemAt(this DungeonMode mode, int spawnerId, int itemId, int amount, Vector3 position) =>
        mode.SpawnItem(spawnerId, itemId, amount, position, position);

    public static void SpawnGold(this DungeonMode mode, int amount, Vector3 from, Vector3 to) => Rooms(mode).Items.SpawnGold(amount, from, to);

    public static void PlaceItem(this DungeonMode mode, int itemId, int amount, Vector3 from, Vector3 to, Action<APickupItem>? onPickup) =>
        Rooms(mode).Items.Pickups.Spawn(itemId, amount, from, to, onPickup);

    public static void AddRunItem(this DungeonMode mode, int itemId, int amount) => Rooms(mode).Items.AddRunItem(itemId, amount);

    public static bool BuyShopItem(this DungeonMode mode, AShopItem item) => Rooms(mode).Shop.BuyShopItem(item);

    private static StageRooms Rooms(DungeonMode mode) => (StageRooms)mode.Rooms;
}
