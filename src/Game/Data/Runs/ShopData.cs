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
    public int itemId;   // the item on offer; 0 once it is sold
    public int shopId;
}
