namespace Game.UI.Store.Packages;

/// <summary>The part of a package that the player can choose.</summary>
public sealed class UIStorePackageSelectableItemReward : UIPackageContent
{
    public void SetUp(in RowStorePackageItem package)
    {
        Entity.SetActive(package.RewardType != PackageRewardType.Fixed);
        if (package.RewardType == PackageRewardType.Fixed)
            return;
        DataBase.Current.GetStore().GetStoreSlot().GetItem(package.Pid, 1);   // creates the place in the save where the choice is stored
        Show(package.Pid, 1, new PackageContent(package.RewardType, 0, package.SelectableItemAmount));
    }
}
