/*
 * Shows a sub-dungeon's entrance as locked, closed or open. SetUp checks the row first, so a
 * missing or locked row shows the lock whatever the operation rank says. Otherwise the rank
 * decides, not the top dungeon.
 */
namespace Game.Places.WorldMap.Nodes;

public sealed class AWorldMapSubDungeon : AWorldMapNode
{
    public int dungeonId;
    public required AWorldMapDungeonIcon activeDungeonIcon;
    public required AWorldMapDungeonIcon deactiveDungeonIcon;
    public required Entity goLock;

    public override int Id => dungeonId;

    public override void SetUp()
    {
        var row = Data.Tables.FindDungeon(dungeonId);
        if (!row.IsValid() || row.Lock)
            ShowLocked();
        else if (Data.GetOperationRank().IsSubDungeonUnlocked(dungeonId))
            ShowOpen();
        else
            ShowClosed();
    }

    public void ShowLocked() => Show(isOpen: false, isLocked: true);

    public override void ShowClosed() => Show(isOpen: false, isLocked: false);

    public void ShowOpen() => Show(isOpen: true, isLocked: false);

    /// <summary>
    /// Locked and closed share the inactive icon and differ only in goLock. The hidden icon is set
    /// up too, so both carry the dungeon's name.
    /// </summary>
    private void Show(bool isOpen, bool isLocked)
    {
        activeDungeonIcon.Entity.SetActive(isOpen);
        deactiveDungeonIcon.Entity.SetActive(!isOpen);
        activeDungeonIcon.SetUp(dungeonId);
        deactiveDungeonIcon.SetUp(dungeonId);
        goLock.SetActive(isLocked);
    }
}
