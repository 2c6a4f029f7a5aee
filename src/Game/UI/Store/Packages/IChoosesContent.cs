namespace Game.UI.Store.Packages;

/// <summary>Lets the player choose what is in a package.</summary>
public interface IChoosesContent
{
    /// <param name="rewardType">what there is to choose from</param>
    /// <param name="amount">how many of it he gets</param>
    /// <param name="then">is told the item</param>
    void Ask(PackageRewardType rewardType, int amount, Action<int> then);
}
