namespace Game.UI.Results;

/// <summary>The page with the result of a side run, a short dungeon beside the campaign.</summary>
[InRun]
public sealed class UIPageSubDungeonReward : RetryResultPage
{
    public void SetUp()
    {
        ShowResult();
        AddWeapon();
        AddLoot();
    }
}
