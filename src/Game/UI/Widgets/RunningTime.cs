using Engine.UI;

namespace Game.UI.Widgets;

/// <summary>Shows a time that goes on, such as a countdown. Only writes the text when the second has changed, because making a string is slow.</summary>
internal struct RunningTime
{
    private int? shownSec;

    public void Show(Text text, int seconds)
    {
        if (seconds == shownSec)
            return;
        shownSec = seconds;
        text.Content = NumberFormat.FormatDurationInt(seconds);
    }

    public void Clear(Text text) => (shownSec, text.Content) = (null, "");
}
