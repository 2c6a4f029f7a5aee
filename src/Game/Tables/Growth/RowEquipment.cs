namespace Game.Tables.Growth;

/// <summary>What a piece of equipment or a companion is worth as material, and what it turns into.</summary>
public readonly record struct RowEquipment(
    int Id, // id of the item
    ItemGrade ItemGrade,
    EquipCategory Category,
    int Health, int HeadShot, int Protection, int Accuracy, int Evade, int MoveSpeed,
    int MaxLevel,
    int HealthUp, int HeadShotUp, int ProtectionUp, int AccuracyUp, int EvadeUp, int MoveSpeedUp,
    int Exp, // experience that the item gives as material
    int PrimaryEquipment, // a number that all grades of the same piece share
    int Next, // the same piece one grade higher; 0 on the last
    int Change) : ITableRow // the item that replaces this one in saves of older versions
{
    public bool IsValid() => Id > 0;
}

public static class EquipmentQueries
{
    private static readonly RowKey<RowEquipment, int> byId = new(row => row.Id);

    public static RowEquipment FindEquipment(this ITableStore store, int id) => store.FindRow(byId, id);

    public static RowEquipment FindNextEquipment(this ITableStore store, int id) => store.FindEquipment(store.FindEquipment(id).Next);
}
