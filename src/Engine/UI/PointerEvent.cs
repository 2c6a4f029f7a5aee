using System.Numerics;

namespace Engine.UI;

/// <summary>An action of a pointer on an element. Positions are in screen units.</summary>
public readonly record struct PointerEvent(int PointerId, Vector2 Position, Vector2 PressPosition);

/// <summary>
/// Implemented by components that react to presses on their element, and on all elements below that have no handler of their own. The
/// component that got the press also gets its drags and its release.
/// </summary>
public interface IPointerDown
{
    void OnPointerDown(in PointerEvent pointer);
}

/// <inheritdoc cref="IPointerDown"/>
public interface IPointerUp
{
    void OnPointerUp(in PointerEvent pointer);
}

/// <summary>Implemented by components that react to a press and release on the same element.</summary>
public interface IPointerClick
{
    void OnPointerClick(in PointerEvent pointer);
}

/// <inheritdoc cref="IPointerDown"/>
public interface IPointerDrag
{
    void OnPointerDrag(in PointerEvent pointer);
}

/// <summary>Marks a component whose whole rectangle takes presses, even where nothing is drawn.</summary>
public interface IPressArea;

/// <summary>Takes presses for the nearest component above that handles them.</summary>
public sealed class PressArea : Component, IPressArea;
