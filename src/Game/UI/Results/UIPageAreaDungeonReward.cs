namespace Game.UI.Results;

/// <summary>The end of a dungeon of the other worlds, which have no stars.</summary>
[InRun]
public sealed class UIPageAreaDungeonReward : MainResultPage
{
    public void SetUp(int playSec) => Show(playSec);
}
