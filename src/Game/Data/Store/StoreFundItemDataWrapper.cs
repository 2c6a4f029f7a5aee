namespace Game.Data.Store;

public readonly struct StoreFundItemDataWrapper(StoreFundItemData data)
{
    private readonly StoreFundItemData _data = data;

    /// <summary>The value on which the rewards of the fund depend, such as the last dungeon cleared or the rank of the camp.</summary>
    public int GetProgress() => _data.category switch
    {
        FundCategory.Dungeon => DataBase.Current.GetRecord().GetRecord(RecordType.TopDungeon, 0),
        FundCategory.SummonWeaponLevel => GetSummonLevel(),
        FundCategory.BaseCampLevel => DataBase.Current.GetOperationRank().GetLevel(),
        FundCategory.RelicCollection => DataBase.Current.GetLobby().GetInventory().GetRelicItems().Count(item => item.IsOwned()),
        FundCategory.Roguelike => DataBase.Current.GetRecord().GetRecord(RecordType.TopRoguelike, 0),
        _ => 0,
    };

    /// <summary>How many of the rewards that a product unlocks were claimed. The record is made when there is none yet.</summary>
    public StoreFundRewardDataWrapper GetReward(string pid) =>
        new(_data.rewardedData.FindOrAdd(known => known.pid == pid, () => new StoreFundRewardData { pid = pid }));

    public bool IsAdsRewardAvailable(int rowId) => !_data.adsRewarded.Contains(rowId);

    public void AddAdsRewarded(int rowId) => _data.adsRewarded.Add(rowId);

    public void ResetRewards()
    {
        _data.adsRewarded.Clear();
        _data.rewardedData.Clear();
    }

    private static int GetSummonLevel()
    {
        var exp = DataBase.Current.GetLobby().GetSummon(SummonIds.Guns).GetExp();
        SummonLevelQueries.GetLevelByExp(DataBase.Current.Tables, SummonIds.Guns, exp, out var level, out _, out _);
        return level;
    }
}

/// <summary>Reads and changes the last step claimed among the rewards that a product unlocks.</summary>
public readonly struct StoreFundRewardDataWrapper(StoreFundRewardData? data)
{
    private readonly StoreFundRewardData? _data = data;

    public int GetRewarded() => _data?.rewarded ?? 0;

    public void SetRewarded(int step) => _data?.rewarded = step;
}
