namespace Game.Places.WorldMap.Nodes;

/// <summary>A place to which the player can send heroes, who search it for a while.</summary>
public sealed class AWorldMapProbe : AWorldMapNode
{
    public int probId;
    public required Entity activeDungeonIcon;
    public required Entity deactiveDungeonIcon;
    public required Entity goLock;

    public required Entity markerPlace;   // the point above the tower where the interface shows its marker

    public override int Id => probId;

    public override void SetUp()
    {
        var row = Data.Tables.FindProbe(probId);
        if (!row.IsValid() || row.Lock)
            ShowLocked();
        else if (TopDungeon < row.ConditionDungeon)
            ShowClosed();
        else
            ShowOpen();
    }

    public void ShowLocked() => Show(isOpen: false, isLocked: true);

    public override void ShowClosed() => Show(isOpen: false, isLocked: false);

    public void ShowOpen() => Show(isOpen: true, isLocked: false);

    private void Show(bool isOpen, bool isLocked)
    {
        activeDungeonIcon.SetActive(isOpen);
        deactiveDungeonIcon.SetActive(!isOpen);
        goLock.SetActive(isLocked);
    }
}
