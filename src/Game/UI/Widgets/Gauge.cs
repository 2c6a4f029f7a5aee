using Engine.UI;

namespace Game.UI.Widgets;

/// <summary>
/// Two bars, one behind the other: the front one shows the value at once, and the one behind follows slowly, so that a loss
/// can be seen.
/// </summary>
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
