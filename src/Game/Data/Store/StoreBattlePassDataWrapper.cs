namespace Game.Data.Store;

public readonly struct StoreBattlePassDataWrapper(StoreBattlePassData? data)
{
    private readonly StoreBattlePassData? _data = data;

    public int GetExp() => _data?.exp ?? 0;

    public void AddExp(int amount) => _data?.exp = MathUtil.Add(_data.exp, amount);

    /// <summary>How many of the rewards that a product unlocks were claimed. The record is made when there is none yet.</summary>
    public StoreBattlePassRewardDataWrapper GetReward(string pid) =>
        new(_data!.rewardedData.FindOrAdd(known => known.pid == pid, () => new StoreBattlePassRewardData { pid = pid }));

    public ScheduleInfoDataWrapper GetSchedule() => new(_data?.schedule);

    public bool IsAdsRewardAvailable(int rowId) => !_data!.adsRewarded.Contains(rowId);

    public void AddAdsRewarded(int rowId) => _data!.adsRewarded.Add(rowId);
}

/// <summary>Reads and changes the last step claimed among the rewards that a product unlocks.</summary>
public readonly struct StoreBattlePassRewardDataWrapper(StoreBattlePassRewardData? data)
{
    private readonly StoreBattlePassRewardData? _data = data;

    public int GetRewarded() => _data?.rewarded ?? 0;

    public void SetRewarded(int step) => _data?.rewarded = step;
}
