namespace Game.UI.Battle.Weapons;

/// <summary>The buttons for the hand that does not hold the joystick.</summary>
public sealed class UIGameButtons : UIObject
{
    public required UIDashButton DashButton { get; set; }

    public required UIThrowButton ThrowButton { get; set; }
}
