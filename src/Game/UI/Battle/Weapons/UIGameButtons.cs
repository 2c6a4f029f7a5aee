namespace Game.UI.Battle.Weapons;

/// <summary>The buttons for the hand that does not use the joystick, such as dash and grenade.</summary>
public sealed class UIGameButtons : UIObject
{
    public required UIDashButton DashButton { get; set; }

    public required UIThrowButton ThrowButton { get; set; }
}
