namespace Game.UI.Store.Packages;

/// <summary>The part of a package that the player chooses.</summary>
public sealed class UIStorePackageSelectableItemReward : UIPackageContent
{
    public void SetUp(in RowStorePackageItem package)
    {
        Entity.SetActive(package.RewardType != PackageRewardType.Fixed);
        if (package.RewardType == PackageRewardType.Fixed)
            return;
        DataBase.Current.GetStore().GetStoreSlot().GetItem(package.Pid, 1);   // makes room for the choice
        Show(package.Pid, 1, new PackageContent(package.RewardType, 0, package.SelectableItemAmount));
    }
}
