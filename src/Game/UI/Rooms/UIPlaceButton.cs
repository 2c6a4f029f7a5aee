namespace Game.UI.Rooms;

/// <summary>
/// A view with buttons for a kind of place in the room, such as save points. All places of that kind share one view, which is shown where the hero stands.
/// </summary>
public abstract class UIPlaceButton : UIBoneView
{
    protected override void Init()
    {
        this.GetUIManager().AddObject(this);
        Close();
    }
}
