using Engine.UI;

namespace Game.UI.Widgets;

/// <summary>The server's time, which decides when a day of the game begins. Empty until the server has told it.</summary>
public sealed class UIClock : UIObject
{
    public required Text time;

    private Pace update;

    protected override void Init() => time.Content = "";

    protected override void Tick(float deltaTime)
    {
        if (update.IsDue(everySec: 1) && GetFramework().IsTimeSynced())
            time.Content = GetFramework().GetNow().ToString("t", NumberFormat.Culture);
    }
}
