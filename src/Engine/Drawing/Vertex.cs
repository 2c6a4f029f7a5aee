using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine.Drawing;

/// <summary>A corner of a quad as the graphics card gets it. The colour is premultiplied, with red in the lowest byte.</summary>
[StructLayout(LayoutKind.Sequential)]
internal struct Vertex(Vector2 position, uint color, Vector2 texture)
{
    public Vector2 Position = position;
    public uint Color = color;
    public Vector2 Texture = texture;
}

/// <summary>Quads in a row with the same texture, blending and view. They are drawn in one call.</summary>
internal struct Run
{
    public Picture Picture;
    public bool IsMultiplied;
    public bool IsSolid;   // whether its quads cover everything below
    public int View;
    public int FirstQuad;
    public int QuadCount;
}
