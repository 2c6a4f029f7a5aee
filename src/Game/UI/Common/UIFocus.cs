namespace Game.UI.Common;

/// <summary>Tells where a control lands after it was shown, when that is not where it came from.</summary>
public sealed class UIFocus : UIObject
{
    public required Transform restoreTarget;
}
