using System.Numerics;
using Engine.Drawing;

namespace Engine.UI;

/// <summary>A gauge: a filling in a frame, with a knob if it is there to be dragged. Its children move with the knob.</summary>
public sealed class Bar : Image
{
    internal const float KnobTravelMargin = 14;

    public Sprite? Frame { get; set; }

    public Sprite? Knob { get; set; }

    private protected override void OnFilled(float before)
    {
        if (Knob == null || EntityOrNull == null)
            return;
        var moved = new Vector3((FillAmount - before) * (Element.Width - (2 * KnobTravelMargin)), 0, 0);
        foreach (var child in Entity.Children)
            child.Transform.LocalPosition += moved;
    }
}
