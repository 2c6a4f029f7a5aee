namespace Game.Data.Store;

public sealed class StoreData
{
    public StoreIAPData storeIAPData = new();
    public StoreRandomData storeRandomData = new();
    public StoreVIPData storeVIPData = new();
    public StoreBattlePassData storeBattlePassData = new();
    public StoreSlotData storeSlotData = new();
    public StoreBankData storeBankData = new();
    public StoreFreeItemData storeFreeItemData = new();
    public StoreFundData storeFundData = new();

    public static StoreData Default() => new();
}
