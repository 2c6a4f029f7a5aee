using System.Numerics;

namespace Game.Fights.Weapons.Aims;

/// <summary>A mark in the shape of a fan. It is made of slices, each of which ends at the first wall or pillar. Only those of full length have a rim.</summary>
public sealed class AAimFan : AAimDirection
{
    private Entity[] slices = [];
    private float pictureLength;

    /// <param name="all">the slices, each turned to its own direction</param>
    /// <param name="ofPicture">the length of a slice's picture</param>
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
            var length = Measure(from.Flat(), slice.Transform.Right, Size);
            slice.Transform.LocalScale = new Vector3(length / pictureLength);
            slice.Children[0].SetActive(length >= Size);
        }
    }
}
