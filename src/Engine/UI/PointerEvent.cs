using System.Numerics;

namespace Engine.UI;

/// <summary>What a pointer did to an element. Positions are screen units.</summary>
public readonly record struct PointerEvent(int PointerId, Vector2 Position, Vector2 PressPosition);

/// <summary>
/// A component that hears of presses on its element and on all below it that have no handler of their own. Drag and release
/// go to whoever took the press.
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

/// <summary>Pressed and released on the same element.</summary>
public interface IPointerClick
{
    void OnPointerClick(in PointerEvent pointer);
}

/// <inheritdoc cref="IPointerDown"/>
public interface IPointerDrag
{
    void OnPointerDrag(in PointerEvent pointer);
}

/// <summary>A component whose whole rectangle catches presses, with or without something drawn there.</summary>
public interface IPressArea;

/// <summary>Catches presses for the nearest component above that handles them.</summary>
public sealed class PressArea : Component, IPressArea;
