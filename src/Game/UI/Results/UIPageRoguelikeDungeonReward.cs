using Engine.UI;

namespace Game.UI.Results;

/// <summary>The result of a climb in the tower. A climb always counts as a success, however far the player came.</summary>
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
