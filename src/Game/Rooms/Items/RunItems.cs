using System.Numerics;
using Game.Fights.Effects;
using Game.Fights.Weapons;
using Game.Fights.Weapons.Damage;
using Game.Play;
using Game.Stats;

namespace Game.Rooms.Items;

/// <inheritdoc/>
public sealed class RunItems(DungeonMode mode) : IRunItems
{
    private const int MostCoins = 5;
    private const int CoinsAtOnce = 40;   // the most coins in the air after the death of a boss
    private const float ShortestPause = 0.01f;
    private const float LongestPause = 0.05f;

    private readonly AcquireItemSpawner acquireItemSpawner = new(mode);
    private readonly List<int> unownedFixedWeapons = [];
    private readonly List<Queue<Drop>> waitingLoot = [];

    public PickupItemSpawner Pickups { get; } = new(mode);

    private static DungeonDataWrapper Run => DataBase.Current.GetDungeon();

    private static ITableStore Tables => DataBase.Current.Tables;

    /// <summary>Finds the weapons that the player does not own, which are never loot. Called at the beginning of a stage.</summary>
    public void FindUnownedWeapons()
    {
        unownedFixedWeapons.Clear();
        var inventory = DataBase.Current.GetLobby().GetInventory();
        foreach (var row in Tables.GetRows<RowWeaponNew>())
        {
            if (row.Category == WeaponCategory.Fixed && !inventory.FindItem(row.Id).IsOwned())
                unownedFixedWeapons.Add(row.Id);
        }
    }

    /// <summary>Builds in advance the items that monsters and furniture may drop during a fight.</summary>
    public void ReserveLoot()
    {
        var pools = mode.GetSceneObjectFactory();
        pools.Reserve<AAcquireItem>("Map/AcquireItem", CoinsAtOnce);
        pools.Reserve<AItem>(Tables.FindItem(ItemIds.Gold).Path, CoinsAtOnce);
        foreach (var row in Tables.GetRows<RowItem>())
        {
            if (row.ItemType is ItemType.Health or ItemType.ThrowWeapon)
                pools.Reserve<AItem>(row.Path, 2);
            if (row.ItemType != ItemType.ThrowWeapon)
                continue;
            var weapon = Tables.FindWeaponNew(row.Id);   // reserves the weapon too, since a grenade is in the hero's hand as soon as he takes it
            pools.Reserve<AWeapon>(weapon.Path, 1);
            pools.Reserve<ADamage>(weapon.DamagePath, 2);
        }
    }

    /// <summary>Rolls a group of loot, whose items jump out one after the other.</summary>
    public async Task OnDropItems(int dropId, Vector3 from, Vector3 to)
    {
        var loot = RollLoot(dropId);
        waitingLoot.Add(loot);
        while (loot.TryDequeue(out var drop))
        {
            SpawnItem(0, drop.Id, drop.Amount, from, to);
            await Wait.Seconds(mode.GetRandom().Range(ShortestPause, LongestPause), mode.Token);
        }
        waitingLoot.Remove(loot);
    }

    public void SpawnItem(int spawnerId, int itemId, int amount, Vector3 from, Vector3 to)
    {
        if (mode.Player is not { } hero)
            return;
        if (itemId == ItemIds.Gold)
        {
            var bonus = hero.Stats.GetRelicValue(RelicActionType.IncreaseGold) + hero.Stats.GetFortuneValue(FortuneActionType.IncreaseGold);
            amount += StatsPlayer.RollCount(bonus * amount);
        }
        var isTakenUnasked = Tables.FindItem(itemId).ItemType is ItemType.Currency or ItemType.Ammo or ItemType.Health
            or ItemType.Equipment or ItemType.Rune or ItemType.Essence or ItemType.ThrowWeapon;
        if (isTakenUnasked)
            acquireItemSpawner.Spawn(itemId, amount, from, to, spawnerId);
        else
            LayDown(spawnerId, itemId, amount, from, to);
    }

    /// <summary>Spawns the items again that lay in the room when the game was closed.</summary>
    public void LayOutAgain(Vector3 place)
    {
        foreach (var (id, itemId) in Run.GetStage().GetItemSpawner().FindLoose())
        {
            if (!Tables.FindItem(itemId).IsValid())
                continue;   // an update may have removed the item from the game
            Pickups.Spawn(itemId, 1, place, place, item =>
            {
                item.SpawnerId = id;
                item.HideSell = Run.IsRoguelikeDungeon();
            });
        }
    }

    /// <summary>Spawns gold as a few coins, whatever the amount.</summary>
    public void SpawnGold(int amount, Vector3 from, Vector3 to)
    {
        var coins = Math.Min(amount, MostCoins);
        for (var i = 0; i < coins; i++)
            acquireItemSpawner.Spawn(ItemIds.Gold, amount / coins, from, to);
        if (coins > 0 && amount % coins > 0)
            acquireItemSpawner.Spawn(ItemIds.Gold, amount % coins, from, to);
    }

    public bool HasAcquireItems() => acquireItemSpawner.HasAcquireItems();

    public void CollectAll()
    {
        var place = mode.Player?.Transform.Position ?? default;
        foreach (var loot in waitingLoot)
        {
            while (loot.TryDequeue(out var drop))
                SpawnItem(0, drop.Id, drop.Amount, place, place);
        }
        acquireItemSpawner.CollectAll();
    }

    public void AddRunItem(int itemId, int amount)
    {
        if (itemId == ItemIds.ActionPoint)
            DataBase.Current.GetLobby().GetActionPointData().AddActionPoint(amount);
        else
            Run.GetInventory().AddItem(itemId, amount);
        var row = Tables.FindItem(itemId);
        var record = (row.ItemType, row.ItemGrade) switch
        {
            (ItemType.Equipment, _) => RecordType.AcquireEquipment,
            (ItemType.FixedWeapon, ItemGrade.SS) => RecordType.AcquireWeaponGradeSS,
            (ItemType.FixedWeapon, ItemGrade.S) => RecordType.AcquireWeaponGradeS,
            (ItemType.FixedWeapon, ItemGrade.A) => RecordType.AcquireWeaponGradeA,
            _ => default,
        };
        if (record != default)
            DataBase.Current.GetRecord().AddRecord(record, amount);
    }

    public bool UseItem(int itemId, int amount)
    {
        switch (itemId)
        {
            case 0:
                return true;
            case ItemIds.ChestKey:
                return TryTake(DataBase.Current.GetLobby().GetInventory(), itemId, amount);
            case ItemIds.ActionPoint:
                var points = DataBase.Current.GetLobby().GetActionPointData();
                if (points.GetActionPoint() > 0)
                    points.UseActionPoint(amount);
                return true;
            case ItemIds.Gold when Run.GetInventory().GetAmount(ItemIds.Gold) < amount:
                return false;
            default:
                if (amount != 0 && !TryTake(Run.GetInventory(), itemId, amount))
                    return false;
                if (itemId == ItemIds.Gold)
                    DataBase.Current.GetRecord().AddRecord(RecordType.SpendGold, amount);
                return true;
        }
    }

    private Queue<Drop> RollLoot(int dropId)
    {
        List<int> excluded = [.. unownedFixedWeapons];
        if (mode.Player?.GetFixedWeapon() is { } weapon)
            excluded.Add(weapon.GetId());
        return new Queue<Drop>(ItemDropQueries.RollDrops(Tables, dropId, excluded));
    }

    private void LayDown(int spawnerId, int itemId, int amount, Vector3 from, Vector3 to) => Pickups.Spawn(itemId, amount, from, to,
        item => item.SpawnerId = spawnerId > 0 ? spawnerId : Run.GetStage().GetItemSpawner().AddLoose(itemId));

    private bool TryTake(InventoryDataWrapper inventory, int itemId, int amount)
    {
        if (inventory.GetAmount(itemId) < 1)
            return false;
        inventory.RemoveItem(itemId, amount);
        return true;
    }
}
