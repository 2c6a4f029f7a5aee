namespace Game.Data.Items;

/// <summary>Equal pieces of armour: one of them stays and gains experience, the others are used up for it.</summary>
public sealed record EquipLevelUpGroup(int ItemId, long BaseUid, List<long> OtherUids)
{
    /// <summary>Groups the pieces that the player has more than once. What the hero wears is never used up.</summary>
    public static List<EquipLevelUpGroup> FindAll()
    {
        var (inventory, equipment) = (DataBase.Current.GetLobby().GetInventory(), DataBase.Current.GetLobby().GetEquipment());
        var groups = new List<EquipLevelUpGroup>();
        foreach (var copies in inventory.GetEquipmentItems().GroupBy(item => item.GetId(), item => item.GetUid()))
        {
            var uids = copies.ToList();
            if (uids.Count < 2)
                continue;
            var worn = uids.Find(equipment.IsEquipped);
            var stays = worn > 0 ? worn : uids[0];
            if (inventory.FindItemByUid(stays).IsFull())
                continue;
            uids.Remove(stays);
            groups.Add(new EquipLevelUpGroup(copies.Key, stays, uids));
        }
        return groups;
    }
}
