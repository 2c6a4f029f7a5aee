namespace Game.Data.Store;

/// <summary>Points and claims of the battle-pass season.</summary>
public sealed class StoreBattlePassData
{
    public int exp;
    public List<StoreBattlePassRewardData> rewardedData = [];
    public ScheduleInfoData schedule = ScheduleInfoData.Default(ScheduleDataId.BattlePass);   // the end of the season
    public List<int> adsRewarded = [];

    public static StoreBattlePassData Default() => new();
}

public sealed class StoreBattlePassRewardData
{
    public string pid = "";
    public int rewarded;   // the last step claimed
}
