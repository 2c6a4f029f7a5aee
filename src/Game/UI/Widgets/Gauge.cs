using Engine.UI;

namespace Game.UI.Widgets;

/// <summary>Bars that show at once what is left, and slowly what was lost.</summary>
internal static class Gauge
{
    private const float FollowSpeed = 2;

    public static void Show(Bar front, Bar behind, float value, float most, float deltaTime)
    {
        var fraction = most > 0 ? Math.Clamp(value / most, 0, 1) : 0;
        front.FillAmount = fraction;
        behind.FillAmount += (fraction - behind.FillAmount) * Math.Clamp(deltaTime * FollowSpeed, 0, 1);
    }
}
