using System.Numerics;

namespace Game.Tests;

/// <summary>Presses controls in the panels for testers.</summary>
internal static class PanelTouch
{
    public static bool ShowsInPanels(this Runtime runtime, string text) => runtime.Interface.FindInPanels(text) != null;

    /// <summary>Presses these words in a panel, or the place this far to the right of them.</summary>
    public static void PressInPanel(this Runtime runtime, string text, float right = 0)
    {
        var place = runtime.Interface.FindInPanels(text) ?? throw new AssertionException($"No panel says '{text}'");
        runtime.Input.Tap(place + new Vector2(right, 0));
        runtime.Step(0.1);
    }
}
