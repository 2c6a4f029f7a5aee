namespace Game.UI.Common;

/// <summary>Turns its sprite while something loads, also when the game's clock stands still.</summary>
public sealed class Spinner : Component
{
    public float turnSec = 0.8f;

    protected override FrameGroup FrameGroup => FrameGroup.Views;

    protected override void OnFrame(float frameTime) =>
        Transform.LocalAngle = (Transform.LocalAngle - (360 / turnSec * Runtime.Current.Clock.RealFrameTime)) % 360;
}
