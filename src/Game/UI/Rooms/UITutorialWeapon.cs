namespace Game.UI.Rooms;

/// <summary>Walk and shoot: shown in the first rooms.</summary>
public sealed class UITutorialWeapon : UIObject
{
    protected override void Init()
    {
        base.Init();
        Close();
        this.GetUIManager()?.AddObject(this);
    }
}
