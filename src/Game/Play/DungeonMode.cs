namespace Game.Play;

/// <summary>A stage of a run. The run itself lies in the save, so that it outlives the program.</summary>
public class DungeonMode : PlayMode
{
    private const int Gold = 9001;
    private const int Key = 9701;
    private const int ActionPoint = 9999;

    /// <summary>Pays with something that the player has in this run; false when there is not enough.</summary>
    public bool UseItem(int itemId, int amount)
    {
        var data = DataBase.Current;
        var inventory = data.GetDungeon().GetInventory();
        switch (itemId)
        {
            case 0:
                return true;
            case Key:
                return Take(data.GetLobby().GetInventory(), Key, 1);
            case ActionPoint:
                data.GetLobby().GetActionPointData().UseActionPoint(amount);
                return true;
            case Gold when inventory.GetAmount(Gold) < amount:
                return false;
            case Gold:
                inventory.RemoveItem(Gold, amount);
                data.GetRecord().AddRecord(RecordType.SpendGold, amount);
                return true;
            default:
                return amount == 0 || Take(inventory, itemId, amount);
        }
    }

    private static bool Take(InventoryDataWrapper inventory, int itemId, int amount)
    {
        if (inventory.GetAmount(itemId) < 1)
            return false;
        inventory.RemoveItem(itemId, amount);
        return true;
    }
}
