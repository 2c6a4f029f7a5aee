namespace Game.Data.Store;

/// <summary>The VIP products held now.</summary>
public sealed class StoreVIPData
{
    public bool lifeTimeAdFree;
    public List<StoreVIPItemData> items = [];

    public static StoreVIPData Default() => new();
}

public sealed class StoreVIPItemData
{
    public string pid = "";
    public int day;   // daily rewards claimed so far
}
