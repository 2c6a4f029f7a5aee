using Engine.UI;

namespace Game.UI.Common;

/// <summary>The layers of views above pages and popups, whichever of them was opened last.</summary>
public static class ViewOrder
{
    /// <summary>Below the lobby's tabs, for pages that fill the screen.</summary>
    public const int Backdrop = -1;

    public const int Bubble = 1;

    /// <summary>The hint about a thing that the player has tapped, above any view that shows the thing.</summary>
    public const int Hint = 2;

    public const int Loading = 10;
    public const int Waiting = 20;
    public const int Toast = 30;

    /// <summary>Messages of the system that the player must answer.</summary>
    public const int System = 40;

    /// <summary>Lifts a view that has a canvas of its own.</summary>
    public static void Raise(UIObject view, int order)
    {
        if (view.Entity.Get<Canvas>() is { } canvas)
            canvas.Order = order;
    }
}
