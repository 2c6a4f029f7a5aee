namespace Engine.Drawing;

/// <summary>
/// A picture that cameras draw into and views show. Where nothing is drawn it is transparent. It has a pixel at least: a part of a
/// tiny window may have none.
/// </summary>
public sealed class CameraPicture(int width, int height) : Picture(Math.Max(1, width), Math.Max(1, height));
