namespace Game.UI.Rooms;

/// <summary>Stand still to shoot: shown in the first rooms.</summary>
[InRun]
public sealed class UITutorialFixedWeapon : UIObject
{
    protected override void Init()
    {
        base.Init();
        Close();
        this.GetUIManager()?.AddObject(this);
    }
}
