namespace Game.UI.Battle;

public sealed class UITreasurePig : UIObject
{
    protected override void Init() => Close();
}
