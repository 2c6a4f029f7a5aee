namespace Game.Data.Runs;

/// <summary>What the stands of this stage's shop rooms offer.</summary>
public sealed class ShopData
{
    public List<ShopItemData> shopItemDatas = [];

    public static ShopData Default() => new();
}

public sealed class ShopItemData
{
    public int posX;
    public int posY;
    public int shopDisplayId;
    public int itemId;   // 0: sold
    public int shopId;
}
