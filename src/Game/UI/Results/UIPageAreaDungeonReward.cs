namespace Game.UI.Results;

/// <summary>The result of a run through a dungeon of the second world, which has no stars.</summary>
[InRun]
public sealed class UIPageAreaDungeonReward : MainResultPage
{
    public void SetUp(int playSec) => Show(playSec);
}
