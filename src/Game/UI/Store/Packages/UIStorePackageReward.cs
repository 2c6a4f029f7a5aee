using Engine.UI;
using Game.UI.Items;

namespace Game.UI.Store.Packages;

/// <summary>
/// The bar of gifts for buying repeat packages. Each gift is given with the purchase that reaches it. After the last gift
/// the bar starts again.
/// </summary>
public sealed class UIStorePackageReward : UIObject
{
    public required Bar slider;
    public required Text progressText;
    public UIContentsReward[] rewards = [];

    public void SetUp()
    {
        var most = StorePackageRewardQueries.GetLastReward(DataBase.Current.Tables).Condition;
        var count = DataBase.Current.GetRecord().GetRecord(RecordType.PackageExp, 0);
        slider.FillAmount = most > 0 ? (float)count / most : 0;
        progressText.Content = $"{count} / {most}";
        foreach (var reward in rewards)
            reward.SetUpPackage(count);
    }
}
