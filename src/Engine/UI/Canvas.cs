using System.Numerics;

namespace Engine.UI;

/// <summary>
/// Makes an element, and all below it, part of the picture. While it is disabled nothing of it is drawn or touched, though
/// its entities stay active. The outermost canvas fills the screen.
/// </summary>
public sealed class Canvas : Component
{
    private Element? element;

    /// <summary>
    /// Higher ones lie above lower ones; of equals, the one that was shown last. Inside another canvas it decides only
    /// among the children of the same parent.
    /// </summary>
    public int Order { get; set; }

    /// <summary>So many units it needs. Where upright windows have more, all that is on it gets larger.</summary>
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

    protected internal override void OnDisabled()
    {
        if (!IsOutermost)
            return;
        Runtime.Current.Interface.Canvases.Remove(this);
    }

    /// <summary>The outermost ones do so whenever the window has changed its size.</summary>
    internal void FitScreen()
    {
        var screen = Runtime.Current.Screen;
        var scale = MathF.Round(MathF.Min(screen.Width / LeastWidth, screen.Height / Screen.LeastHeight), 4);   // one is one
        element!.Size = screen.Size / scale;
        Transform.LocalScale = new Vector3(scale);
        Transform.Position = new Vector3(element.Pivot * element.Size * scale, 0);
    }
}
