namespace Game.Places.WorldMap.Nodes;

/// <summary>The entrance of a dungeon in the first world, with its stars and their rewards.</summary>
public sealed class AWorldMapDungeon : AWorldMapNode
{
    public int dungeonId;
    public required AWorldMapDungeonIcon progressDungeonIcon;   // the look of the entrance while this is the next dungeon that the player has to clear
    public required AWorldMapDungeonIcon activeDungeonIcon;
    public required AWorldMapDungeonIcon deactiveDungeonIcon;
    public required Entity goLock;
    public required Entity stars;   // the stars of the dungeon, visible once it can be entered
    public required Entity star1;
    public required Entity star2;
    public required Entity star3;

    public required Entity markerPlace;   // the point above the entrance where the interface shows the reward for stars

    public override int Id => dungeonId;

    public override void SetUp()
    {
        var row = Data.Tables.FindDungeon(dungeonId);
        if (!row.IsValid() || row.Lock)
        {
            ShowLocked();
            return;
        }
        ShowStars(Data.GetWorldMap().GetDungeonStar(dungeonId).GetStarCount());
        if (TopDungeon < row.ConditionDungeon)
            ShowClosed();
        else
            ShowOpen();
    }

    /// <summary>Shows a dungeon that the player has not reached yet.</summary>
    public override void ShowClosed() => Show(deactiveDungeonIcon);

    /// <summary>Shows a dungeon that is not part of the game yet.</summary>
    public void ShowLocked() => Show(deactiveDungeonIcon, isLocked: true);

    public void ShowOpen()
    {
        var next = Data.Tables.FindDungeon(TopDungeon).NextDungeon;
        Show(next == dungeonId ? progressDungeonIcon : activeDungeonIcon);
    }

    private void Show(AWorldMapDungeonIcon shown, bool isLocked = false)
    {
        foreach (var icon in (ReadOnlySpan<AWorldMapDungeonIcon>)[progressDungeonIcon, activeDungeonIcon, deactiveDungeonIcon])
        {
            icon.Entity.SetActive(icon == shown);
            icon.SetUp(dungeonId);
        }
        goLock.SetActive(isLocked);
        stars.SetActive(shown != deactiveDungeonIcon);
    }

    private void ShowStars(int count)
    {
        star1.SetActive(count >= 1);
        star2.SetActive(count >= 2);
        star3.SetActive(count >= 3);
    }
}
