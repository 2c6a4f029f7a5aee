using Engine.UI;

namespace Game.UI.Rooms;

/// <summary>Shows how much time the player has left in a room with a time limit.</summary>
public sealed class UITimer : UIObject
{
    private const float WarnsBelowSec = 10;

    public required Text timer;
    public required Bar slider;
    public required Entity warning;

    private int shownTenths = -1;

    protected override void Init()
    {
        this.GetUIManager().AddObject(this);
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
        var tenths = (int)MathF.Round(remaining * 10);
        if (tenths != shownTenths)
            timer.Content = (tenths / 10f).ToString("0.0", NumberFormat.Culture);
        shownTenths = tenths;
        slider.FillAmount = remaining > 0 ? remaining / total : 0;
        if (remaining < WarnsBelowSec)
            warning.SetActive(true);
    }
}
