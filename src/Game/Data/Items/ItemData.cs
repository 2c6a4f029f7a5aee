namespace Game.Data.Items;

/// <summary>A stack of one item, or a single piece of equipment.</summary>
public sealed class ItemData
{
    public long uid;
    public int id;
    public int exp;
    public int star;   // the stars of a companion (called moving weapon here), 0 to 5
    public int amount;
    public bool newItem;

    /// <summary>Makes an entry with a uid of its own, even when it is only shown and never kept.</summary>
    public static ItemData Default(int id, int amount, int exp) => new()
    {
        uid = DataBase.Current.NextItemUid(),
        id = id,
        exp = exp,
        amount = amount,
        newItem = IsFirstAcquire(id),
    };

    /// <summary>True until the player has looked at an item of this kind on this device.</summary>
    public static bool IsFirstAcquire(int id) => !SeenItems.Has(id);
}
