/*
 * Adds up, frame by frame, the time in which the player has no control, split by the reason for
 * it. Count needs the length of every frame; it asks FindReason about the state of the game, where
 * null means that the player can act, and prints a stretch once its reason changes. ToString gives
 * the totals, with the longest reason first.
 */
using System.Globalization;
using Game.Play;
using Game.UI.Common;
using Game.UI.Pages;

namespace GalleryProgram.Tours;

/// <summary>Counts the seconds in which the player can do nothing, because something loads, is shown or is explained to him.</summary>
internal sealed class TiedHands(Runtime runtime)
{
    private const double LeastTold = 1;

    private readonly Dictionary<string, double> seconds = [];
    private double all;
    private (string? Reason, double Since) stretch;

    /// <summary>
    /// A visible stick is not enough: the middle of the area that it uses must be within reach too.
    /// </summary>
    public static bool CanSteer(Runtime runtime) => Framework.GetInstance()?.GetUIManager().FindIfThere<UIJoystick>() is { Entity.ActiveInHierarchy: true } stick
        && (stick.UseRightArea ? stick.areaRight : stick.areaLeft) is var area && runtime.Interface.CanReach(stick.Entity, area.ScreenBox.Center);

    public void Count(double frameSeconds)
    {
        // Added before the reasons are compared, so a stretch begins and ends with the end of the
        // frame that shows the change.
        all += frameSeconds;
        var reason = FindReason();
        if (reason != null)
            seconds[reason] = seconds.GetValueOrDefault(reason) + frameSeconds;
        if (reason == stretch.Reason)
            return;
        // Shorter stretches, and one that still runs, get no line of their own but do count in the
        // totals.
        if (stretch.Reason != null && all - stretch.Since >= LeastTold)
            Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"  {all - stretch.Since:0.0} s of {stretch.Reason} from {stretch.Since:0}"));
        stretch = (reason, all);
    }

    public override string ToString() => string.Create(CultureInfo.InvariantCulture,
        $"hands tied for {seconds.Values.Sum():0} of {all:0} s: {string.Join(", ", seconds.OrderByDescending(one => one.Value).Select(one => $"{one.Key} {one.Value:0.0}"))}");

    private string? FindReason()
    {
        if (Framework.GetInstance() is not { } framework || framework.GetCurrentMode() is not { } mode || mode.GetCurrentPage() is not { } page)
            return "loading";
        if (mode is not PlayMode)
            return null;
        var views = framework.GetUIManager();
        if (views.FindIfThere<UITutorial>()?.IsTutorialShowing() == true)
            return "speeches";
        if (views.FindIfThere<UIBlocking>() is { Entity.ActiveInHierarchy: true } blocking)
            return blocking.IsPointing ? null : "shows";
        if (page is PageWorldMap { IsMoving: true })
            return "flights";
        // A stick out of reach is a reason only in a dungeon, on its own page and without a popup;
        // CanSteer comes last, so it is asked only then.
        return mode is not DungeonMode || page is not PageDungeon || views.HasOpenPopup() || CanSteer(runtime) ? null : "shows";
    }
}
