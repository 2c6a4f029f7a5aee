namespace Engine.Drawing.Atlases;

/// <summary>
/// A sprite that is to be drawn for a size, by whoever comes first: a worker, or the frame that cannot do without it. Afterwards it can be
/// used for another one.
/// </summary>
internal sealed class SpriteOrder
{
    private readonly Lock drawing = new();
    private volatile bool isDrawn;   // other threads read it while it is being drawn

    /// <summary>Null while nobody needs the order.</summary>
    public Sprite? Sprite { get; private set; }

    public float Scale { get; private set; }

    /// <summary>A worker has it, or will have it.</summary>
    public bool IsGivenAway { get; set; }

    /// <summary>A frame waits for it.</summary>
    public bool IsMissed { get; set; }

    /// <summary>The main thread has taken the result over.</summary>
    public bool IsTaken { get; set; }

    /// <summary>Frames go on without it until a worker has drawn it.</summary>
    public bool IsLate { get; set; }

    public bool IsDrawn => isDrawn;

    /// <summary>Null when it cannot be drawn.</summary>
    public Raster? Result { get; private set; }

    /// <summary>Whether nothing shines through it.</summary>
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
                isDrawn = true;   // nobody tries again what failed
            }
        }
    }
}
