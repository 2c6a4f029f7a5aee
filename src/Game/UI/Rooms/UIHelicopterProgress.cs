/*
 * Keeps a count and a total that callers set separately. Each setter rewrites the text at once,
 * while the bars only get the new values in the next tick.
 */
using Engine.UI;
using Game.UI.Widgets;

namespace Game.UI.Rooms;

/// <summary>Shows how many monsters are left before the helicopter comes.</summary>
public sealed class UIHelicopterProgress : UIObject
{
    public required Bar gaugeDamage;
    public required Bar gaugeHp;
    public required Text progressText;

    /// <summary>
    /// Starting at 1 of 1 gives a full gauge and keeps the total from being zero before the first
    /// call.
    /// </summary>
    private int count = 1;
    private int total = 1;

    protected override void Init()
    {
        this.GetUIManager().AddObject(this);
        ShowText();
        Close();
    }

    protected override void Tick(float deltaTime) => Gauge.Show(gaugeHp, gaugeDamage, count, total, deltaTime);

    /// <summary>
    /// Returns the view so that a call of SetTotal can follow in the same expression.
    /// </summary>
    public UIHelicopterProgress SetCount(int value)
    {
        count = value;
        ShowText();
        return this;
    }

    public void SetTotal(int value)
    {
        total = value;
        ShowText();
    }

    private void ShowText() => progressText.Content = $"{count}/{total}";
}
