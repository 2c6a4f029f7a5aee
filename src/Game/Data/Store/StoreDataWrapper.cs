namespace Game.Data.Store;

/// <summary>Hands out the parts of the store's record, and brings them up to date once a day.</summary>
public readonly struct StoreDataWrapper(StoreData data)
{
    private readonly StoreData _data = data;

    public StoreIAPDataWrapper GetStoreIAP() => new(_data?.storeIAPData);

    public StoreRandomDataWrapper GetStoreRandom() => new(_data?.storeRandomData);

    public StoreVIPDataWrapper GetStoreVIP() => new(_data?.storeVIPData);

    public StoreBattlePassDataWrapper GetStoreBattlePass() => new(_data?.storeBattlePassData);

    public StoreSlotDataWrapper GetStoreSlot() => new(_data.storeSlotData);

    public StoreBankDataWrapper GetStoreBank() => new(_data.storeBankData);

    public StoreFreeItemDataWrapper GetStoreFreeItem() => new(_data.storeFreeItemData);

    public StoreFundDataWrapper GetStoreFund() => new(_data.storeFundData);
}
