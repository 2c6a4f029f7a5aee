using Engine.UI;

namespace Game.UI.Results;

/// <summary>The end of a climb in the tower. However far it went, it was worth it.</summary>
[InRun]
public sealed class UIPageRoguelikeDungeonReward : ResultPage
{
    public required Text playTimeText;

    public void SetUp(int playSec)
    {
        ShowHero(cheers: true);
        ClearCells();
        AddLoot();
        playTimeText.Content = NumberFormat.FormatDurationInt(playSec);
    }
}
