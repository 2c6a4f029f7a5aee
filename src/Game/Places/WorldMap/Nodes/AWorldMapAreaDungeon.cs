namespace Game.Places.WorldMap.Nodes;

/// <summary>The entrance of a dungeon in the second world, where a whole area opens at once.</summary>
public sealed class AWorldMapAreaDungeon : AWorldMapNode
{
    public int dungeonId;
    public required Entity goCompleted;
    public AWorldMapDungeonIcon? icon;

    public override int Id => dungeonId;

    public bool IsOpen { get; private set; }

    public override void SetUp()
    {
        var row = Data.Tables.FindDungeon(dungeonId);
        if (!row.IsValid())
            return;
        var area = Data.GetWorldMap().GetArea();
        goCompleted.SetActive(area.IsDungeonCleared(dungeonId));
        IsOpen = !row.Lock && area.IsAreaReached(row.Area);
        icon?.SetUp(dungeonId);
    }
}
