using Engine.UI;

namespace Game.UI.Widgets;

/// <summary>The gauge of copies that the next level takes. Its colour tells from afar whether that level can be had.</summary>
internal static class CopiesGauge
{
    /// <param name="gauge">blue while copies are missing, green when there are enough</param>
    /// <param name="owned">copies held</param>
    /// <param name="needed">0 when there is nothing to wait for</param>
    public static void ShowCopies(this Bar gauge, int owned, int needed)
    {
        gauge.FillAmount = needed > 0 ? Math.Min(1, (float)owned / needed) : 0;
        gauge.SetSprite(needed > 0 && owned >= needed ? "ui/bar-fill-green" : "ui/bar-fill-blue");
    }

    /// <summary>Gold for what has reached its last level.</summary>
    public static void ShowLastLevel(this Bar gauge)
    {
        gauge.FillAmount = 1;
        gauge.SetSprite("ui/bar-fill-gold");
    }
}
