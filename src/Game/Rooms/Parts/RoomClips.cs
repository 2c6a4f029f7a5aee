using Engine.Animation;
using Engine.Tweens;

namespace Game.Rooms.Parts;

/// <summary>The animations of room furniture. Most furniture has two pictures, of which one is visible at a time.</summary>
internal static class RoomClips
{
    private const float SwitchSec = 0.25f;
    private const float Squeezed = 0.8f;

    /// <summary>Shows the first picture until a trigger changes to the second, which begins squeezed or stretched. Another trigger changes back.</summary>
    public static AnimatorController Switch(string first, string second, string toSecond, string? toFirst = null, float stretch = Squeezed)
    {
        var controller = new AnimatorController()
            .Trigger(toSecond)
            .State(first, Show(first, second))
            .State(second, Show(second, first, stretch))
            .When(first, second, toSecond);
        if (toFirst != null)
            controller.Trigger(toFirst).When(second, first, toFirst);
        return controller;
    }

    private static Clip Show(string shown, string hidden, float stretch = Squeezed) => new Clip(SwitchSec)
        .Move(shown, Channel.Active, Curves.Still(1))
        .Move(hidden, Channel.Active, Curves.Still(0))
        .Move(shown, Channel.ScaleY, Curves.Line(stretch, 1, Ease.OutBack));
}
