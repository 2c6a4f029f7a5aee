using System.Numerics;

namespace Engine.UI;

/// <summary>
/// Draws an element and everything below it. While the canvas is disabled nothing of that is drawn or can be touched, but its entities stay
/// active. The outermost canvas fills the screen.
/// </summary>
public sealed class Canvas : Component
{
    private Element? element;

    /// <summary>
    /// Canvases with a higher order are drawn over the others; among equals, the one that was shown last. Inside another canvas the order
    /// only counts among children of the same parent.
    /// </summary>
    public int Order { get; set; }

    /// <summary>The width that the canvas needs, in screen units. In a tall window that has more width than this, all elements of the canvas are enlarged.</summary>
    public float LeastWidth { get; init; } = Screen.LeastWidth;

    internal bool IsOutermost { get; private set; }

    protected internal override void OnCreated()
    {
        element = Entity.GetOrAdd<Element>();
        element.Canvas = this;
    }

    protected internal override void OnEnabled()
    {
        IsOutermost = Entity.Parent?.GetInParents<Element>() == null;
        if (!IsOutermost)
            return;
        FitScreen();
        Runtime.Current.Interface.Canvases.Add(this);
    }

    protected internal override void OnDisabled() => Runtime.Current.Interface.Canvases.Remove(this);

    /// <summary>Fits the outermost canvas to the window, whenever the window has changed its size.</summary>
    internal void FitScreen()
    {
        var screen = Runtime.Current.Screen;
        // Rounded, so that a scale of almost 1 becomes exactly 1.
        var scale = MathF.Round(MathF.Min(screen.Width / LeastWidth, screen.Height / Screen.LeastHeight), 4);
        element!.Size = screen.Size / scale;
        Transform.LocalScale = new Vector3(scale);
        Transform.Position = new Vector3(element.Pivot * element.Size * scale, 0);
    }
}
