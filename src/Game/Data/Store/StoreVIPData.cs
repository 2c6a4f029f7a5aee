namespace Game.Data.Store;

/// <summary>The VIP products that the player has at the moment. Each gives him certain benefits.</summary>
public sealed class StoreVIPData
{
    public bool lifeTimeAdFree;
    public List<StoreVIPItemData> items = [];

    public static StoreVIPData Default() => new();
}

public sealed class StoreVIPItemData
{
    public string pid = "";
    public int day;   // how many daily rewards of this product the player has claimed
}
