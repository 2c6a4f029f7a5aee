using Engine.UI;
using Game.UI.Items;

namespace Game.UI.Store.Packages;

/// <summary>Thanks for every few repeat packages. What is reached comes with the purchase; after the last gift the count begins anew.</summary>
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
