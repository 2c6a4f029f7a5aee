namespace Game.UI.Battle.Minimap;

/// <summary>A side of a room on the little map, with a way through or without.</summary>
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
