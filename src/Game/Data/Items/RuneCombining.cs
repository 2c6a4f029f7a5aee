namespace Game.Data.Items;

/// <summary>
/// Turns as many runes as possible into better ones. A rune in a slot may be used up as well: the slot then gets the better
/// one.
/// </summary>
public sealed class RuneCombining(DataBase data)
{
    private static readonly EquipCategory[] slots = [EquipCategory.Helmet, EquipCategory.Armor, EquipCategory.Gloves, EquipCategory.Shoes];

    private readonly Dictionary<int, int> changes = [];

    public static bool IsPossible(DataBase data) => data.GetLobby().GetInventory().GetRuneItems()
        .Any(item => CanCombine(data, data.Tables.FindRune(item.GetId())));

    /// <summary>Returns how many runes of which kind there are more than before.</summary>
    public Dictionary<int, int> CombineAll()
    {
        do
        {
            foreach (var row in data.Tables.GetRows<RowRune>())   // the better ones come later
                CombineRune(row);
            UpgradeEquippedRunes();
        }
        while (IsPossible(data));   // what the slots have exchanged may do for one more
        return changes.Where(change => change.Value > 0).ToDictionary();
    }

    // One copy less than the slots need is enough: one of them takes the new rune.
    private static bool CanCombine(DataBase data, RowRune row)
    {
        var owned = data.GetLobby().GetInventory().GetAmount(row.Id);
        return row.IsValid() && row.NextAmount > 0 && row.CanUpgrade(owned)
            && owned - row.NextAmount + 1 >= CountNeeded(data, row.Id);
    }

    // By the slots that hold it, and by those that wait for it because their own was used up.
    private static int CountNeeded(DataBase data, int runeId) =>
        data.GetLobby().GetEquipment().CountEquippedRune(runeId)
        + data.Tables.GetRows<RowRune>().Where(row => row.Next == runeId)
            .Sum(row => Math.Max(0, CountNeeded(data, row.Id) - data.GetLobby().GetInventory().GetAmount(row.Id)));

    private void CombineRune(RowRune row)
    {
        if (!CanCombine(data, row))
            return;
        var inventory = data.GetLobby().GetInventory();
        var owned = inventory.GetAmount(row.Id);
        var gained = Math.Min(owned, owned + 1 - CountNeeded(data, row.Id)) / row.NextAmount;
        var spent = gained * row.NextAmount;
        inventory.RemoveItem(row.Id, spent);
        inventory.AddItem(row.Next, gained);
        changes[row.Id] = changes.GetValueOrDefault(row.Id) - spent;
        changes[row.Next] = changes.GetValueOrDefault(row.Next) + gained;
    }

    // First those whose own was used up, and of them those with the best, for whom the fewest will do.
    private void UpgradeEquippedRunes()
    {
        var (inventory, equipment) = (data.GetLobby().GetInventory(), data.GetLobby().GetEquipment());
        var robbed = slots.OrderByDescending(equipment.GetRune)
            .Where(slot => equipment.GetRune(slot) is var rune && equipment.CountEquippedRune(rune) > inventory.GetAmount(rune));
        foreach (var slot in robbed.Concat(slots))
            Upgrade(slot);
    }

    /// <summary>The slot gets the best rune of its chain that is free.</summary>
    private void Upgrade(EquipCategory slot)
    {
        var (inventory, equipment) = (data.GetLobby().GetInventory(), data.GetLobby().GetEquipment());
        var worn = equipment.GetRune(slot);
        var best = worn;
        for (var row = data.Tables.FindRune(worn); row.IsValid(); row = data.Tables.FindRune(row.Next))
        {
            if (row.Id != worn && equipment.CountEquippedRune(row.Id) < inventory.GetAmount(row.Id))
                best = row.Id;
        }
        if (best != worn)
            equipment.SetRune(slot, best);
    }
}
