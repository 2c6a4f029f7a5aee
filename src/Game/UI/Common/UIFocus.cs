namespace Game.UI.Common;

/// <summary>Tells where a control goes after it was introduced, if not back to where it came from.</summary>
public sealed class UIFocus : UIObject
{
    public required Transform restoreTarget;
}
