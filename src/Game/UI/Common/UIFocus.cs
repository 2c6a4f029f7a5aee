namespace Game.UI.Common;

/// <summary>Put on a control that flies to its place when it is introduced to the player. Names that place, if it is not the control's usual one.</summary>
public sealed class UIFocus : UIObject
{
    public required Transform restoreTarget;
}
