using Engine.UI;

namespace Game.UI.Common;

/// <summary>A gauge that fills while something gets ready again.</summary>
public sealed class UIWaiting : UIObject
{
    public Image? gauge;     // either of both may be missing
    public Slider? slider;

    /// <param name="value">From 0 to 1.</param>
    public void SetGauge(float value)
    {
        if (gauge.Exists())
            gauge.FillAmount = value;
        if (slider.Exists())
            slider.Value = value;
    }

    public void Finish() => SetGauge(1);
}
