using Game.Services.Ads;

namespace Game.Play.Tracks;

/// <summary>The battle pass of the season: collected points unlock its steps.</summary>
public sealed class BattlePassTrack : RewardTrack
{
    public override IEnumerable<IRewardStep> Steps => Data.Tables.GetRows<RowStoreBattlePass>().Cast<IRewardStep>();

    public override int Placement => AdPlacement.BattlePass;

    public override string Source => "BattlePass";

    protected override int Progress => StoreBattlePassQueries.GetStep(Data.Tables, Pass.GetExp());

    private static StoreBattlePassDataWrapper Pass => Store.GetStoreBattlePass();

    public override int GetMark(IRewardStep step) => step.Step;

    /// <summary>
    /// Whether the pass of this season has been bought. Without the server time it is unknown whether the season is over, and the pass counts as not bought.
    /// </summary>
    public override bool IsBought(string pid) =>
        Data.IsTimeSynced && Store.GetStoreIAP().FindItem(pid) is var purchase && purchase.IsValid() && !purchase.GetSchedule().IsPassed();

    public override bool IsForSale(string pid) => Store.GetStoreIAP().FindItem(pid) is var purchase && (!purchase.IsValid() || purchase.GetSchedule().IsPassed());

    public override int GetTaken(string pid) => Pass.GetReward(pid).GetRewarded();

    public override void SetTaken(string pid, int step) => Pass.GetReward(pid).SetRewarded(step);

    public override bool HasAd(int id) => Pass.IsAdsRewardAvailable(id);

    public override void UseAd(int id) => Pass.AddAdsRewarded(id);

    /// <summary>If the reward is a hero whom the player already has, something else is given.</summary>
    public override Drop GetReward(IRewardStep step) =>
        base.GetReward(Data.GetLobby().GetInventory().HasHero(step.ItemId) ? StoreBattlePassQueries.GetSubstituteReward(Data.Tables) : step);
}
