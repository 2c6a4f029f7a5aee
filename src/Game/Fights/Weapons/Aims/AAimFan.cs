using System.Numerics;

namespace Game.Fights.Weapons.Aims;

/// <summary>A fan of slices that spares what lies behind walls and pillars.</summary>
public sealed class AAimFan : AAimDirection
{
    private Entity[] slices = [];
    private float pictureLength;

    /// <param name="all">each turned its own way</param>
    /// <param name="ofPicture">of a slice that is not scaled</param>
    internal AAimFan SetSlices(Entity[] all, float ofPicture)
    {
        (slices, pictureLength) = (all, ofPicture);
        return this;
    }

    public override void SetPoints(Vector3 from, Vector3 to)
    {
        base.SetPoints(from, to);
        foreach (var slice in slices)
            slice.Transform.LocalScale = new Vector3(Measure(from.Flat(), slice.Transform.Right, Size) / pictureLength);
    }
}
