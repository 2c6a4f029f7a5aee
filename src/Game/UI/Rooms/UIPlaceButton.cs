namespace Game.UI.Rooms;

/// <summary>The buttons of a place in the room. There is one view of each kind; the place at which the hero stands borrows it.</summary>
public abstract class UIPlaceButton : UIBoneView
{
    protected override void Init()
    {
        this.GetUIManager().AddObject(this);
        Close();
    }
}
