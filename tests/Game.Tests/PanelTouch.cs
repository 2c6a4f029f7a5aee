using System.Numerics;

namespace Game.Tests;

/// <summary>What testers do to their panels.</summary>
internal static class PanelTouch
{
    public static bool ShowsInPanels(this Runtime runtime, string text) => runtime.Interface.FindInPanels(text) != null;

    /// <summary>Touches those words, or what lies so far to the right of them.</summary>
    public static void PressInPanel(this Runtime runtime, string text, float right = 0)
    {
        var place = runtime.Interface.FindInPanels(text) ?? throw new AssertionException($"No panel says '{text}'");
        runtime.Input.Tap(place + new Vector2(right, 0));
        runtime.Step(0.1);
    }
}
