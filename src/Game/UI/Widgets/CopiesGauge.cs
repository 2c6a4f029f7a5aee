using Engine.UI;

namespace Game.UI.Widgets;

/// <summary>Shows how many copies of a thing the player has, and how many its next level needs. The colour tells whether there are enough.</summary>
internal static class CopiesGauge
{
    /// <param name="gauge">blue while copies are missing, green when there are enough</param>
    /// <param name="owned">the copies that the player has</param>
    /// <param name="needed">the copies that the next level needs; 0 if it needs none</param>
    public static void ShowCopies(this Bar gauge, int owned, int needed)
    {
        gauge.FillAmount = needed > 0 ? Math.Min(1, (float)owned / needed) : 0;
        gauge.SetSprite(needed > 0 && owned >= needed ? "ui/bar-fill-green" : "ui/bar-fill-blue");
    }

    /// <summary>A full, golden gauge, for things that have reached their last level.</summary>
    public static void ShowLastLevel(this Bar gauge)
    {
        gauge.FillAmount = 1;
        gauge.SetSprite("ui/bar-fill-gold");
    }
}
