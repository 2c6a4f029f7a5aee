using Engine.UI;

namespace Game.UI.Common;

/// <summary>The layers for views that lie above or below all pages and popups, no matter which view was opened last.</summary>
public static class ViewOrder
{
    /// <summary>For pages that fill the screen: below the tabs of the lobby.</summary>
    public const int Backdrop = -1;

    public const int Bubble = 1;

    /// <summary>For the hint about an item that the player has tapped: above every view that can show items.</summary>
    public const int Hint = 2;

    public const int Loading = 10;
    public const int Waiting = 20;
    public const int Toast = 30;

    /// <summary>For messages that the player must answer, such as errors.</summary>
    public const int System = 40;

    /// <summary>Puts a view into a layer. Only works for views with a canvas of their own.</summary>
    public static void Raise(UIObject view, int order)
    {
        if (view.Entity.Get<Canvas>() is { } canvas)
            canvas.Order = order;
    }
}
