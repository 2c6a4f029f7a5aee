namespace Engine.Drawing;

/// <summary>A picture that cameras draw into and views show. Where nothing is drawn it is transparent.</summary>
public sealed class CameraPicture(int width, int height) : Picture(width, height);
