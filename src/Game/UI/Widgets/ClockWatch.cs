namespace Game.UI.Widgets;

/// <summary>Keeps a visible view up to date with the time: calls back when the view appears, and then each second as long as a save is loaded.</summary>
public sealed class ClockWatch(Action passed, float everySec = 1) : SceneObject
{
    private Pace pace;

    protected override FrameGroup FrameGroup => FrameGroup.Views;

    protected override void OnEnabled()
    {
        base.OnEnabled();
        pace.Hurry();
    }

    protected override void Tick(float deltaTime)
    {
        if (DataBase.HasLoaded && pace.IsDue(everySec))
            passed();
    }
}
