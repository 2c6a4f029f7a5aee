namespace Game.UI.Rooms;

/// <summary>What else there is to shoot at: shown to new players.</summary>
[InRun]
public sealed class UITutorialWeapon : UIObject
{
    protected override void Init()
    {
        base.Init();
        Close();
        this.GetUIManager()?.AddObject(this);
    }
}
