namespace Game.Data.Store;

/// <summary>The rewards that the player has claimed from the growth funds, which reward his progress.</summary>
public sealed class StoreFundData
{
    public List<StoreFundItemData> list = [];

    public static StoreFundData Default() => new();
}

public sealed class StoreFundItemData
{
    public FundCategory category;
    public List<StoreFundRewardData> rewardedData = [];
    public List<int> adsRewarded = [];

    public static StoreFundItemData Default(FundCategory category) => new() { category = category };
}

public sealed class StoreFundRewardData
{
    public string pid = "";
    public int rewarded;   // the last step whose reward was claimed
}
