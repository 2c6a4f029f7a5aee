namespace Engine.Drawing.Atlases;

/// <summary>A sprite that is to be drawn for a size, by whoever comes first: a worker, or the frame that cannot do without it.</summary>
internal sealed class SpriteOrder(Sprite sprite, float scale)
{
    private readonly Lock drawing = new();
    private volatile bool isDrawn;   // other threads read it while it is being drawn

    public Sprite Sprite => sprite;

    public float Scale => scale;

    /// <summary>The main thread has taken the result over.</summary>
    public bool IsTaken { get; set; }

    /// <summary>Frames go on without it until a worker has drawn it.</summary>
    public bool IsLate { get; set; }

    public bool IsDrawn => isDrawn;

    /// <summary>Null when it cannot be drawn.</summary>
    public Raster? Result { get; private set; }

    /// <summary>Whether nothing shines through it.</summary>
    public bool IsSolid { get; private set; }

    public void Draw()
    {
        lock (drawing)
        {
            if (isDrawn)
                return;
            try
            {
                Result = sprite.Source.Draw(sprite.Size.X, sprite.Size.Y, scale);
                IsSolid = Result?.IsSolid() == true;
            }
            finally
            {
                isDrawn = true;   // nobody tries again what failed
            }
        }
    }
}
