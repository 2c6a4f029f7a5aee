namespace Game.Data.Store;

/// <summary>The player's points in this season of the battle pass, and the rewards that he has claimed.</summary>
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
    public int rewarded;   // the last step whose reward was claimed
}
