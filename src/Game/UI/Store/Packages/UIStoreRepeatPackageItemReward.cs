namespace Game.UI.Store.Packages;

/// <summary>A third of a repeat package.</summary>
public sealed class UIStoreRepeatPackageItemReward : UIPackageContent
{
    /// <param name="package">whose reward this is</param>
    /// <param name="number">from 1 to 3</param>
    public void SetUp(in RowStoreRepeatPackageItem package, int number) => Show(package.Pid, number, package.GetContent(number));
}
