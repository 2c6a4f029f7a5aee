namespace Engine.Drawing.Atlases;

/// <summary>A sprite that is to be drawn for a size, by whoever comes first: a worker, or the frame that cannot do without it.</summary>
internal sealed class SpriteOrder(Sprite sprite, float scale)
{
    private readonly Lock drawing = new();
    private bool isDrawn;

    public Sprite Sprite => sprite;

    public float Scale => scale;

    /// <summary>The main thread has taken the result over.</summary>
    public bool IsTaken { get; set; }

    /// <summary>Null when it cannot be drawn.</summary>
    public Raster? Result { get; private set; }

    public void Draw()
    {
        lock (drawing)
        {
            if (isDrawn)
                return;
            isDrawn = true;
            Result = sprite.Source.Draw(sprite.Size.X, sprite.Size.Y, scale);
        }
    }
}
