using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine.Drawing;

/// <summary>A corner as the graphics card gets it. The colour is premultiplied, red in the lowest byte.</summary>
[StructLayout(LayoutKind.Sequential)]
internal struct Vertex(Vector2 position, uint color, Vector2 texture)
{
    public Vector2 Position = position;
    public uint Color = color;
    public Vector2 Texture = texture;
}

/// <summary>Quads that follow each other with the same texture, blending and view: one call to the graphics card.</summary>
internal struct Run
{
    public Picture Picture;
    public bool IsMultiplied;
    public bool IsSolid;   // it covers whatever was there
    public int View;
    public int FirstQuad;
    public int QuadCount;
}
