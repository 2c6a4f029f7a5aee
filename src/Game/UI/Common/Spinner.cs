namespace Game.UI.Common;

/// <summary>Turns a loading sign, even while the game is paused.</summary>
public sealed class Spinner : Component
{
    public float turnSec = 0.8f;

    protected override FrameGroup FrameGroup => FrameGroup.Views;

    protected override void OnFrame(float frameTime) =>
        Transform.LocalAngle = (Transform.LocalAngle - (360 / turnSec * Runtime.Current.Clock.RealFrameTime)) % 360;
}
