using System.Numerics;
using Game.Fights.Characters;

namespace Game.Fights.Weapons.Aims;

/// <summary>A fan of slices that spares what lies behind walls and pillars.</summary>
public sealed class AAimFan : AAimDirection
{
    private const float LeastLength = 0.5f;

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
        {
            var isStopped = Runtime.Current.Physics.Raycast(from.Flat(), slice.Transform.Right, Size, CollisionLayers.WallMask, out var wall);
            slice.Transform.LocalScale = new Vector3((isStopped ? MathF.Max(LeastLength, wall.Distance) : Size) / pictureLength);
        }
    }
}
