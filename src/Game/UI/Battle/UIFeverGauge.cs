using Engine.UI;

namespace Game.UI.Battle;

/// <summary>Shows how much is still missing until the hero can start the fever.</summary>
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
