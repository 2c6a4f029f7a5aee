namespace Game.UI.Battle.Weapons;

/// <summary>What the free hand presses.</summary>
public sealed class UIGameButtons : UIObject
{
    public required UIDashButton DashButton { get; set; }

    public required UIThrowButton ThrowButton { get; set; }
}
