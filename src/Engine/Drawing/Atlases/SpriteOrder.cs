namespace Engine.Drawing.Atlases;

/// <summary>An order to draw a sprite for one size. Either a worker carries it out or a frame that cannot wait.</summary>
internal sealed class SpriteOrder(Sprite sprite, float scale)
{
    private readonly Lock drawing = new();
    private volatile bool isDrawn;   // written by a thread that draws, and read by others

    public Sprite Sprite => sprite;

    public float Scale => scale;

    /// <summary>Whether a worker draws the sprite or will do so.</summary>
    public bool IsGivenAway { get; set; }

    /// <summary>Whether the main thread has taken the result.</summary>
    public bool IsTaken { get; set; }

    /// <summary>Whether frames leave the sprite out until a worker has drawn it.</summary>
    public bool IsLate { get; set; }

    public bool IsDrawn => isDrawn;

    /// <summary>The drawn sprite; null when it cannot be drawn.</summary>
    public Raster? Result { get; private set; }

    /// <summary>Whether every pixel of the result is opaque.</summary>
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
                isDrawn = true;   // set after a failure too, so that the sprite is not tried again
            }
        }
    }
}
