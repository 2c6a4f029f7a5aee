namespace Game.UI.Store.Packages;

/// <summary>A view in which the player chooses what a package contains.</summary>
public interface IChoosesContent
{
    /// <param name="rewardType">the kind of thing that can be chosen</param>
    /// <param name="amount">how many pieces the player gets</param>
    /// <param name="then">called with the id of the chosen item</param>
    void Ask(PackageRewardType rewardType, int amount, Action<int> then);
}
