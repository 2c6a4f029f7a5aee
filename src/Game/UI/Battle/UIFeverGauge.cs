using Engine.UI;

namespace Game.UI.Battle;

/// <summary>Shows how close the hero is to the fever.</summary>
public sealed class UIFeverGauge : UIObject
{
    public required Bar slider;

    protected override void Init()
    {
        this.GetUIManager().AddObject(this);
        Close();
    }

    public void SetValue(float value) => slider.FillAmount = value;
}
