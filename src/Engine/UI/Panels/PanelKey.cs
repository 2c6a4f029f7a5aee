using Engine.Input;

namespace Engine.UI.Panels;

/// <summary>Opens and closes a panel with a key, in builds for testers.</summary>
public sealed class PanelKey(Key key, Action toggle) : Component
{
    protected internal override void OnFrame(float frameTime)
    {
        if (Runtime.Current.Input.Keys.WentDown(key))
            toggle();
    }
}
