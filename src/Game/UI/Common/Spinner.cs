namespace Game.UI.Common;

/// <summary>Turns its sprite round and round while something takes its time, whatever the game's clock does.</summary>
public sealed class Spinner : Component
{
    public float turnSec = 0.8f;

    protected override FrameGroup FrameGroup => FrameGroup.Views;

    protected override void OnFrame(float frameTime) =>
        Transform.LocalAngle = (Transform.LocalAngle - (360 / turnSec * Runtime.Current.Clock.RealFrameTime)) % 360;
}
