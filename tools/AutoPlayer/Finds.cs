using System.Numerics;
using Game.Play;
using Game.Rooms.Chests;
using Game.Rooms.Items;
using Game.Rooms.Shop;

namespace AutoPlayer;

/// <summary>Finds the things in a cleared room that the player can take or buy: chests, food, goods.</summary>
internal sealed class Finds(Runtime runtime, DungeonMode mode)
{
    private const float RoomSize = 20;
    private const double Patience = 6;   // seconds for each thing

    private readonly HashSet<SceneObject> done = [];
    private SceneObject? current;
    private double since;

    /// <summary>The next thing to walk to; null when there is none left.</summary>
    public SceneObject? FindNext()
    {
        if (current != null && runtime.Clock.GameTime - since < Patience && IsThere(current))
            return current;
        current = FindAll().Where(thing => IsThere(thing) && Distance(thing) < RoomSize && !done.Contains(thing)).MinBy(Distance);
        if (current != null)
            done.Add(current);
        since = runtime.Clock.GameTime;
        return current;
    }

    private float Distance(SceneObject thing) => Vector3.Distance(thing.Transform.Position, mode.Player!.Transform.Position);

    private IEnumerable<SceneObject> FindAll() =>
        [.. runtime.Scenes.FindAll<ATreasureChest>(), .. runtime.Scenes.FindAll<AHealth>(), .. runtime.Scenes.FindAll<AShopItem>(), .. runtime.Scenes.FindAll<APickupItem>()];

    private static bool IsThere(SceneObject thing) => thing.Exists() && thing.Entity.ActiveInHierarchy && thing switch
    {
        ATreasureChest chest => chest.GetState() == ATreasureChest.State.Ready && chest.CanOpen(),
        AHealth station => station.collider.Enabled,
        AShopItem item => item.GetPrice() <= DataBase.Current.GetDungeon().GetInventory().GetAmount(ItemIds.Gold),
        _ => true,
    };
}
