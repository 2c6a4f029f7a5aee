namespace Game.UI.Battle;

/// <summary>The sign of a treasure pig. It keeps to itself.</summary>
public sealed class UITreasurePig : UIObject
{
    protected override void Init() => Close();
}
