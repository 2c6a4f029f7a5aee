using Game.Services.Ads;

namespace Game.Play.Tracks;

/// <summary>A fund: a product that gives rewards for the player's normal progress.</summary>
public sealed class FundTrack(FundCategory category) : RewardTrack
{
    public override IEnumerable<IRewardStep> Steps => Data.Tables.GetRows<RowStoreFund>().Where(row => row.Category == category).Cast<IRewardStep>();

    public override int Placement => FundHelper.Fund(category);

    public override string Source => $"Fund_{category}";

    protected override int Progress => Fund.GetProgress();

    private StoreFundItemDataWrapper Fund => Store.GetStoreFund().GetFundItem(category);

    public override int GetMark(IRewardStep step) => step.Exp;

    public override bool IsBought(string pid) => Store.GetStoreIAP().FindItem(pid).GetPeriodBuyCount() != 0;

    public override int GetTaken(string pid) => Fund.GetReward(pid).GetRewarded();

    public override void SetTaken(string pid, int step) => Fund.GetReward(pid).SetRewarded(step);

    public override bool HasAd(int id) => Fund.IsAdsRewardAvailable(id);

    public override void UseAd(int id) => Fund.AddAdsRewarded(id);
}
