/*
 * Each method opens an area at the given place, draws one control in it and closes it again.
 */
using Engine;
using Engine.UI.Panels;

namespace Testers;

/// <summary>Adds controls at fixed places to a panel.</summary>
internal static class PanelPlaces
{
    public static bool ButtonAt(this PanelWriter panel, Rect place, string text)
    {
        // The style takes its height from the place, so the button fills it.
        using (panel.Area(place))
            return panel.Button(text, PanelStyle.Button with { Height = place.Height });
    }

    public static void LabelAt(this PanelWriter panel, Rect place, string text)
    {
        using (panel.Area(place))
            panel.Label(text);
    }
}
