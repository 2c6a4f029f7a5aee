namespace Engine.UI;

/// <summary>
/// Shows what a camera or a film draws. The clip values cut a part off each side, 0 for nothing and 1 for all.
/// </summary>
public sealed class PictureFrame : Graphic
{
    public Drawing.Picture? Picture { get; set; }

    /// <summary>Drawn as long as there is no picture.</summary>
    public Drawing.Sprite? Placeholder { get; set; }

    public float ClipLeft { get; set; }

    public float ClipRight { get; set; }

    public float ClipDown { get; set; }

    public float ClipUp { get; set; }
}
