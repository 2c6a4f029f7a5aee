using Engine.UI;

namespace Game.UI.Common;

/// <summary>What lies above pages and popups, whichever of them was opened last.</summary>
public static class ViewOrder
{
    /// <summary>Pages that fill the screen: the bar of the lobby stays to be seen.</summary>
    public const int Backdrop = -1;

    public const int Bubble = 1;

    /// <summary>What a tap on a thing tells, wherever the thing lies.</summary>
    public const int Hint = 2;

    public const int Loading = 10;
    public const int Waiting = 20;
    public const int Toast = 30;

    /// <summary>Messages of the game itself, which must be answered.</summary>
    public const int System = 40;

    /// <summary>For views with a canvas of their own.</summary>
    public static void Raise(UIObject view, int order)
    {
        if (view.Entity.Get<Canvas>() is { } canvas)
            canvas.Order = order;
    }
}
