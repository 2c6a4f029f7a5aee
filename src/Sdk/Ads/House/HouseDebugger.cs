/*
 * Draws a panel with which testers watch and steer the local ad network. Write keeps no state of
 * its own: it reads the mood, the next fault and the slots from the network and writes each choice
 * straight back. HouseNetwork opens and removes the panel in ShowMediationDebugger.
 */
using System.Globalization;
using Engine;
using Engine.UI.Panels;

namespace Sdk.Ads.House;

/// <summary>Lets testers see the units of the local ad network, change how often it has an advertisement, and choose the next fault.</summary>
public sealed class HouseDebugger : TesterPanel
{
    /// <summary>
    /// The position of a name serves as the enum's value in Write. That holds because both enums
    /// count up from 0 without gaps, so new members must not break this.
    /// </summary>
    private static readonly string[] moods = Enum.GetNames<HouseMood>();
    private static readonly string[] faults = Enum.GetNames<HouseFault>();

    private static readonly PanelStyle small = PanelStyle.Label with { FontSize = 11, Wraps = true };

    public required HouseNetwork Network { get; init; }

    protected override void Write(PanelWriter panel)
    {
        panel.Scale = 1.6f;
        using (panel.Area(new Rect(10, 10, 420, 560), PanelStyle.Box))
        {
            panel.Label($"{nameof(HouseNetwork)}  consent: {Network.HasUserConsent}");
            panel.Label("Mood");
            Network.Mood = (HouseMood)panel.SelectionGrid((int)Network.Mood, moods, 4);
            panel.Label("The next advertisement");
            // The choice falls back to None after the next show, because ChooseFault in the
            // network uses it up.
            Network.NextFault = (HouseFault)panel.SelectionGrid((int)Network.NextFault, faults, 3);
            foreach (var slot in Network.Slots)
            {
                using (panel.Row())
                {
                    // The advertisement is checked first, so a banner that still has one while it
                    // fetches the next counts as ready.
                    var state = slot.Ad != null ? "ready" : slot.IsLoading ? "loading" : "-";
                    panel.Label(string.Create(CultureInfo.InvariantCulture, $"{slot.Unit.type} {slot.Unit.tier}  ${slot.Unit.revenue:F7}  {state}"), width: 310);
                    if (panel.Button("Expire"))
                        Network.Expire(slot);
                }
            }
            panel.Label(string.Join("  ", Network.Signals.Select(signal => string.Create(CultureInfo.InvariantCulture, $"{signal.Key} {signal.Value}"))), small);
            if (panel.Button("Close"))
                Entity.Destroy();
        }
    }
}
