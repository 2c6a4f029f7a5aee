using System.Numerics;
using Game.Play;

namespace Game.Rooms.Items;

/// <summary>Spawns items that the hero collects by touching them, and adds them to the save.</summary>
public sealed class AcquireItemSpawner(DungeonMode mode)
{
    private const float HealedPart = 0.2f;

    private readonly List<AAcquireItem> acquireItems = [];

    /// <summary>Lets items jump from one place to another. The spawner id is that of their place on the map; 0 for loot.</summary>
    public void Spawn(int itemId, int amount, Vector3 from, Vector3 to, int spawnerId = 0)
    {
        if (mode.Take<AAcquireItem>("Map/AcquireItem") is not { } item)
            return;
        acquireItems.Add(item);
        (item.SpawnerId, item.Amount) = (spawnerId, amount);
        item.OnAcquire += Collect;
        item.SetUp(MatchGrenades(itemId), amount, from, to);
    }

    /// <inheritdoc cref="IRunItems.HasAcquireItems"/>
    public bool HasAcquireItems()
    {
        acquireItems.RemoveAll(item => !item.Exists() || !item.IsDrop());
        return acquireItems.Count > 0;
    }

    /// <inheritdoc cref="IRunItems.CollectAll"/>
    public void CollectAll()
    {
        if (!HasAcquireItems())
            return;
        foreach (var item in acquireItems.ToList())
            Collect(item);
    }

    // Grenades that the hero finds are always of the kind that he carries, if he has any left.
    private static int MatchGrenades(int itemId)
    {
        var held = DataBase.Current.GetDungeon().GetHero().GetThrowWeapon();
        return held.GetAmmo() > 0 && DataBase.Current.Tables.FindItem(itemId).ItemType == ItemType.ThrowWeapon ? held.GetId() : itemId;
    }

    private void Collect(AAcquireItem item)
    {
        if (DataBase.Current.GetDungeon().IsInProgress())   // otherwise the run is over and its items have been counted
            Book(DataBase.Current.Tables.FindItem(item.GetItemId()), item.Amount);
        acquireItems.Remove(item);
        item.Restore();
    }

    private void Book(in RowItem row, int amount)
    {
        switch (row.ItemType)
        {
            case ItemType.ThrowWeapon:
                mode.AddThrowWeapon(MatchGrenades(row.Id), amount);   // the hero may have found others since these were laid down
                break;
            case ItemType.Health:
                mode.Player?.Heal(HealedPart);
                break;
            default:
                mode.AddRunItem(row.Id, amount);
                break;
        }
    }
}
