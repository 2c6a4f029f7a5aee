using Engine.UI;

namespace Game.UI.Widgets;

/// <summary>A time that runs in a text. It is written only when another second has come: the string is what costs.</summary>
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
