namespace Game.UI.Store.Packages;

/// <summary>One of the three things in a repeat package.</summary>
public sealed class UIStoreRepeatPackageItemReward : UIPackageContent
{
    /// <param name="package">the package that contains this thing</param>
    /// <param name="number">from 1 to 3</param>
    public void SetUp(in RowStoreRepeatPackageItem package, int number) => Show(package.Pid, number, package.GetContent(number));
}
