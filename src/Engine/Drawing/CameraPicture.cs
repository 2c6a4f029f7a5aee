namespace Engine.Drawing;

/// <summary>
/// A picture that cameras draw into and views show. It is transparent where nothing is drawn, and at least one pixel large, even for a part of a tiny window.
/// </summary>
public sealed class CameraPicture(int width, int height) : Picture(Math.Max(1, width), Math.Max(1, height));
