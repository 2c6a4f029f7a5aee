using Engine.UI;

namespace Game.UI.Common;

/// <summary>A button for actions that cannot be undone: the player has to hold it until its gauge is full.</summary>
public sealed class UIButtonLongPress : UIObject, IPointerDown, IPointerUp
{
    private const float HoldSec = 10;

    public required Image gaugeImage;

    /// <summary>Raised once each time that the gauge is full.</summary>
    public event Action? onSelect;

    public bool IsPressed { get; private set; }

    /// <summary>How full the gauge is, from 0 to 1.</summary>
    public float Progress { get; private set; }

    protected override void Tick(float deltaTime)
    {
        Progress = IsPressed ? MathF.Min(1, Progress + (Runtime.Current.Clock.RealFrameTime / HoldSec)) : 0;
        gaugeImage.FillAmount = Progress;
        if (Progress < 1)
            return;
        (IsPressed, Progress) = (false, 0);
        onSelect?.Invoke();
    }

    // If the button is hidden while it is held, it does not notice the release. Without this, its gauge would go on filling when it is shown again.
    protected override void OnDisabled() => (IsPressed, Progress) = (false, 0);

    public void OnPointerDown(in PointerEvent pointer) => (IsPressed, Progress) = (true, 0);

    public void OnPointerUp(in PointerEvent pointer) => (IsPressed, Progress) = (false, 0);
}
