namespace Game.Data.Items;

/// <summary>Turns as many runes as possible into better ones. This may use up a rune that is set into armour: its slot then gets the better one.</summary>
public sealed class RuneCombining(DataBase data)
{
    private static readonly EquipCategory[] slots = [EquipCategory.Helmet, EquipCategory.Armor, EquipCategory.Gloves, EquipCategory.Shoes];

    private readonly Dictionary<int, int> changes = [];

    public static bool IsPossible(DataBase data) => data.GetLobby().GetInventory().GetRuneItems()
        .Any(item => CanCombine(data, data.Tables.FindRune(item.GetId())));

    /// <summary>Combines all runes and returns, by id, how many more of each kind there are than before.</summary>
    public Dictionary<int, int> CombineAll()
    {
        do
        {
            foreach (var row in data.Tables.GetRows<RowRune>())   // from the lowest runes to the best, so that new ones can be combined further at once
                CombineRune(row);
            UpgradeEquippedRunes();
        }
        while (IsPossible(data));   // runes that were taken out of slots may now be enough for another combination
        return changes.Where(change => change.Value > 0).ToDictionary();
    }

    // Whether copies of the rune can be combined. One copy less than the slots need may be left, because one of the slots takes the new rune.
    private static bool CanCombine(DataBase data, RowRune row)
    {
        var owned = data.GetLobby().GetInventory().GetAmount(row.Id);
        return row.IsValid() && row.NextAmount > 0 && row.CanUpgrade(owned)
            && owned - row.NextAmount + 1 >= CountNeeded(data, row.Id);
    }

    // The slots that hold the rune, and those that wait for it because their own was used up.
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

    // Gives the slots better runes. Slots whose rune was used up come first, and of them those that held the best rune, because the fewest other runes are
    // good enough for them.
    private void UpgradeEquippedRunes()
    {
        var (inventory, equipment) = (data.GetLobby().GetInventory(), data.GetLobby().GetEquipment());
        var robbed = slots.OrderByDescending(equipment.GetRune)
            .Where(slot => equipment.GetRune(slot) is var rune && equipment.CountEquippedRune(rune) > inventory.GetAmount(rune));
        foreach (var slot in robbed.Concat(slots))
            Upgrade(slot);
    }

    /// <summary>Replaces the rune of a slot by the best one that can be made from it and that no other slot holds.</summary>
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
