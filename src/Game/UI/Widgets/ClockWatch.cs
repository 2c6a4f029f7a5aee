namespace Game.UI.Widgets;

/// <summary>Lets a view that is to be seen follow the time: it is told when it appears, and every second as long as there is a player.</summary>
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
