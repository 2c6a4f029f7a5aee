using Game.Services.Ads;

namespace Game.Play.Tracks;

/// <summary>The pass of the season: points lead from step to step.</summary>
public sealed class BattlePassTrack : RewardTrack
{
    public override IEnumerable<IRewardStep> Steps => Data.Tables.GetRows<RowStoreBattlePass>().Cast<IRewardStep>();

    public override int Placement => AdPlacement.BattlePass;

    public override string Source => "BattlePass";

    protected override int Progress => StoreBattlePassQueries.GetStep(Data.Tables, Pass.GetExp());

    private static StoreBattlePassDataWrapper Pass => Store.GetStoreBattlePass();

    public override int GetMark(IRewardStep step) => step.Step;

    /// <summary>For this season. Without the time nobody knows whether it still goes on.</summary>
    public override bool IsBought(string pid) =>
        Data.IsTimeSynced && Store.GetStoreIAP().FindItem(pid) is var purchase && purchase.IsValid() && !purchase.GetSchedule().IsPassed();

    public override bool IsForSale(string pid) => Store.GetStoreIAP().FindItem(pid) is var purchase && (!purchase.IsValid() || purchase.GetSchedule().IsPassed());

    public override int GetTaken(string pid) => Pass.GetReward(pid).GetRewarded();

    public override void SetTaken(string pid, int step) => Pass.GetReward(pid).SetRewarded(step);

    public override bool HasAd(int id) => Pass.IsAdsRewardAvailable(id);

    public override void UseAd(int id) => Pass.AddAdsRewarded(id);

    /// <summary>Who has the hero already gets something else for him.</summary>
    public override Drop GetReward(IRewardStep step) =>
        base.GetReward(Data.GetLobby().GetInventory().HasHero(step.ItemId) ? StoreBattlePassQueries.GetSubstituteReward(Data.Tables) : step);
}
