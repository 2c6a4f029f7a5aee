using System.Numerics;
using Engine.Tweens;
using Engine.UI;

namespace Game.UI.Lobby.World;

/// <summary>Moves the parts of a page off the screen, each across the nearest edge, and back again.</summary>
internal sealed class SlideOut
{
    private const float Distance = 700;

    private readonly List<(Element Part, Vector2 Way)> parts = [];
    private float progress;   // 0 when all parts are in their places, 1 when all are off the screen

    public SlideOut(Entity page, Entity except)
    {
        foreach (var child in page.Children)
        {
            if (child != except && child.Get<Element>() is { } part)
                parts.Add((part, WayOf((part.AnchorMin + part.AnchorMax) / 2)));
        }
    }

    public bool IsOut { get; set; }

    public void Move(float step)
    {
        var target = IsOut ? 1 : 0;
        if (progress == target)
            return;
        var before = Eased(progress);
        progress = Math.Clamp(progress + (IsOut ? step : -step), 0, 1);
        var moved = (Eased(progress) - before) * Distance;
        foreach (var (part, way) in parts)
            part.AnchoredPosition += way * moved;
    }

    private static float Eased(float value) => Ease.InOutSine.Apply(value);

    private static Vector2 WayOf(Vector2 anchor) =>
        anchor.X < 0.4f ? -Vector2.UnitX : anchor.X > 0.6f ? Vector2.UnitX : anchor.Y < 0.5f ? -Vector2.UnitY : Vector2.UnitY;
}
