using Engine.Drawing;

namespace Engine.UI;

/// <summary>Draws all visible elements from the lowest to the highest.</summary>
internal sealed class ViewPainter
{
    private readonly List<int> openClips = [];

    /// <summary>Draws all visible elements, and brightens the image to light up, if any.</summary>
    public void Draw(DisplayList list, Batch batch, Image? lit = null)
    {
        openClips.Clear();
        for (var i = 0; i < list.Count; i++)
        {
            var shown = list[i];
            if (shown.Opacity <= 0 || shown.Element.Graphic is not { Color.A: > 0 } graphic)
                continue;
            if (shown.Clip >= 0 && IsFarFrom(list.ClipAt(shown.Clip), shown.Element))
                continue;
            OpenClips(list, shown.Clip, batch);
            graphic.Draw(batch, graphic.Transform.Matrix, shown.Opacity);
            if (graphic == lit)
                lit.Brighten(batch, shown.Opacity);
        }
        OpenClips(list, -1, batch);
    }

    // Whether an element is so far outside its clip that nothing of it can be visible, as at the far ends of a long list.
    private static bool IsFarFrom(in Clip clip, Element element)
    {
        var window = clip.Element.ScreenBox;
        return !window.Grown(MathF.Max(window.Width, window.Height)).Overlaps(element.ScreenBox);
    }

    // Ends the clips that don't contain the next element and begins those that do.
    private void OpenClips(DisplayList list, int clip, Batch batch)
    {
        while (openClips.Count > 0 && !IsInside(list, clip, openClips[^1]))
        {
            openClips.RemoveAt(openClips.Count - 1);
            batch.PopClip();
        }
        if (clip < 0 || (openClips.Count > 0 && openClips[^1] == clip))
            return;
        OpenClips(list, list.ClipAt(clip).Outer, batch);
        var mask = list.ClipAt(clip);
        batch.PushClip(mask.Element.Transform.Matrix, mask.Mask.Box, mask.Mask.CornerRadius);
        openClips.Add(clip);
    }

    private static bool IsInside(DisplayList list, int clip, int outer)
    {
        while (clip >= 0 && clip != outer)
            clip = list.ClipAt(clip).Outer;
        return clip == outer;
    }
}
