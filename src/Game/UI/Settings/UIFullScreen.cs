using Engine.UI;

namespace Game.UI.Settings;

public sealed class UIFullScreen : UIObject
{
    public required Toggle toggle;

    protected override void Init() => toggle.Changed += static on => Runtime.Current.Screen.IsFullScreen = on;

    // Keeps the switch up to date, because F11 and the window manager can change the full screen too.
    protected override void Tick(float deltaTime)
    {
        if (toggle.IsOn != Runtime.Current.Screen.IsFullScreen)
            toggle.SetSilently(Runtime.Current.Screen.IsFullScreen);
    }
}
