namespace Game.Data.Runs;

/// <summary>Reads and changes what the stands of one shop room offer.</summary>
public readonly struct ShopDataWrapper(ShopData data, int posX, int posY)
{
    private readonly ShopData _data = data;
    private readonly int _posX = posX;
    private readonly int _posY = posY;

    /// <summary>Sets what a stand offers; the first offer stays for the whole stage.</summary>
    public void AddShopItem(int shopDisplayId, int shopId, int itemId)
    {
        if (!FindShopItem(shopDisplayId).IsValid())
            _data.shopItemDatas.Add(new ShopItemData { posX = _posX, posY = _posY, shopDisplayId = shopDisplayId, itemId = itemId, shopId = shopId });
    }

    /// <summary>What lies on the stands of this room.</summary>
    public IEnumerable<int> GetItemIds()
    {
        var (x, y) = (_posX, _posY);
        return _data.shopItemDatas.Where(item => item.posX == x && item.posY == y).Select(item => item.itemId);
    }

    public ShopItemDataWrapper FindShopItem(int shopDisplayId)
    {
        foreach (var item in _data.shopItemDatas)
        {
            if (item.posX == _posX && item.posY == _posY && item.shopDisplayId == shopDisplayId)
                return new ShopItemDataWrapper(item);
        }
        return default;
    }
}

/// <summary>Reads and changes the offer of one stand; empty when it has none yet.</summary>
public readonly struct ShopItemDataWrapper(ShopItemData? data)
{
    private readonly ShopItemData? _data = data;

    public bool IsValid() => _data != null;

    public int GetItemId() => _data!.itemId;

    public int GetShopId() => _data!.shopId;

    public bool IsSoldOut() => _data is { itemId: 0 };

    public void SetSoldOut() => _data!.itemId = 0;
}
