using Engine.UI;

namespace Game.UI.Common;

/// <summary>A gauge that fills while something recharges.</summary>
public sealed class UIWaiting : UIObject
{
    public Image? gauge;   // a layout has a gauge, a slider or both
    public Slider? slider;

    /// <param name="value">from 0 to 1</param>
    public void SetGauge(float value)
    {
        if (gauge.Exists())
            gauge.FillAmount = value;
        if (slider.Exists())
            slider.Value = value;
    }

    public void Finish() => SetGauge(1);
}
