namespace Game.Tables.Items;

/// <summary>Everything that can be owned, spent or picked up.</summary>
public readonly record struct RowItem(
    int Id,
    ItemType ItemType,
    ItemGrade ItemGrade,
    bool LobbyItem, // whether the player takes the item home when a run ends
    string Path, // template key of the pick-up
    string Icon, // sprite name
    string Name, string Desc, string AcquisitionText, // keys of texts
    int SellPrice) : ITableRow
{
    public bool IsValid() => Id > 0;

    /// <summary>Whether the item gains levels like equipment or like weapons.</summary>
    public EquipmentLevelUpCategory GetLevelUpCategory() =>
        ItemType == ItemType.Equipment ? EquipmentLevelUpCategory.Equipment : EquipmentLevelUpCategory.Weapon;
}

public static class ItemQueries
{
    private static readonly RowKey<RowItem, int> byId = new(row => row.Id);

    public static RowItem FindItem(this ITableStore store, int itemId) => store.FindRow(byId, itemId);
}
