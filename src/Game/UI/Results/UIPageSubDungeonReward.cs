namespace Game.UI.Results;

/// <summary>The end of a side run, which always brings a medal.</summary>
[InRun]
public sealed class UIPageSubDungeonReward : RetryResultPage
{
    public void SetUp()
    {
        ShowResult();
        AddWeapon();
        AddCell().SetUp(ItemIds.HeroCard, Run.GetRewardMulti());
        AddLoot(except: ItemIds.HeroCard);
    }
}
