namespace Game.UI.Battle.Minimap;

/// <summary>A side of a room on the minimap: a door or a wall.</summary>
public sealed class UIMinimapDoor : UIObject
{
    public required Entity open;
    public required Entity close;

    public void SetUp(bool isOpen)
    {
        open.SetActive(isOpen);
        close.SetActive(!isOpen);
    }
}
