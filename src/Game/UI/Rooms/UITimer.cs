using System.Globalization;
using Engine.UI;

namespace Game.UI.Rooms;

/// <summary>How much time is left for a room.</summary>
public sealed class UITimer : UIObject
{
    private const float WarnsBelowSec = 10;

    public required Text timer;
    public required Bar slider;
    public required Entity warning;

    protected override void Init()
    {
        base.Init();
        this.GetUIManager()?.AddObject(this);
        Close();
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        warning.SetActive(false);
    }

    public void SetTime(float remaining, float total)
    {
        remaining = MathF.Max(0, remaining);
        timer.Content = remaining.ToString("0.0", CultureInfo.InvariantCulture);
        slider.FillAmount = remaining > 0 ? remaining / total : 0;
        if (remaining < WarnsBelowSec)
            warning.SetActive(true);
    }
}
