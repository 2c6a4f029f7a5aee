namespace Game.UI.Rooms;

/// <summary>
/// The buttons for a place in the room. There is one view of each kind, and the place at which the hero stands uses it.
/// </summary>
public abstract class UIPlaceButton : UIBoneView
{
    protected override void Init()
    {
        this.GetUIManager().AddObject(this);
        Close();
    }
}
