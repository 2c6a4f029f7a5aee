namespace Engine.Drawing.Atlases;

/// <summary>
/// An order to draw a sprite for one size. Either a worker carries it out or a frame that cannot wait. Afterwards the object is used for another order.
/// </summary>
internal sealed class SpriteOrder
{
    private readonly Lock drawing = new();
    private volatile bool isDrawn;   // written by a thread that draws, and read by others

    /// <summary>The sprite to draw; null while the object is not in use.</summary>
    public Sprite? Sprite { get; private set; }

    public float Scale { get; private set; }

    /// <summary>Whether a worker draws the sprite or will do so.</summary>
    public bool IsGivenAway { get; set; }

    /// <summary>Whether a frame waits for the sprite.</summary>
    public bool IsMissed { get; set; }

    /// <summary>Whether the main thread has taken the result.</summary>
    public bool IsTaken { get; set; }

    /// <summary>Whether frames leave the sprite out until a worker has drawn it.</summary>
    public bool IsLate { get; set; }

    public bool IsDrawn => isDrawn;

    /// <summary>The drawn sprite; null when it cannot be drawn.</summary>
    public Raster? Result { get; private set; }

    /// <summary>Whether every pixel of the result is opaque.</summary>
    public bool IsSolid { get; private set; }

    public void Begin(Sprite sprite, float scale) => (Sprite, Scale) = (sprite, scale);

    public void End()
    {
        isDrawn = false;
        (Sprite, Result, IsSolid, IsTaken, IsLate) = (null, null, false, false, false);
    }

    public void Draw()
    {
        lock (drawing)
        {
            if (isDrawn || Sprite is not { } sprite)
                return;
            try
            {
                Result = sprite.Source.Draw(sprite.Size.X, sprite.Size.Y, Scale);
                IsSolid = Result?.IsSolid() == true;
            }
            finally
            {
                isDrawn = true;   // also after a failure, so that it is not tried again
            }
        }
    }
}
