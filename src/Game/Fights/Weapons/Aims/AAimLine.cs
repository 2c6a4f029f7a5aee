using System.Numerics;
using Engine.Drawing;

namespace Game.Fights.Weapons.Aims;

/// <summary>A mark in the shape of a line. It ends at the wall or rock where the attack will stop.</summary>
public sealed class AAimLine : AAimDirection
{
    private const float BodyShare = 0.3f;   // half the width of the attacker that comes along the line, as a part of the line's width

    /// <summary>Whether the line ends at the target instead of going on behind it.</summary>
    public bool EndsAtAim { get; internal init; }

    private SpriteRenderer[] parts = [];
    private float step;
    private Vector3 scale;

    /// <param name="all">the parts from the attacker on; the last one has the arrowhead</param>
    internal AAimLine SetParts(SpriteRenderer[] all)
    {
        parts = all;
        (step, scale) = (all[1].Transform.LocalPosition.X, all[0].Transform.LocalScale);
        Size = step * all.Length;
        return this;
    }

    public override void SetPoints(Vector3 from, Vector3 to)
    {
        base.SetPoints(from, to);
        Size = step * parts.Length;
        if (EndsAtAim)
            Size = MathF.Min(Size, Vector2.Distance(from.Flat(), to.Flat()));
        var (way, aside) = (Transform.Right, Transform.Up * scale.Y * BodyShare);
        for (var side = -1; side <= 1; side++)
            Size = Measure(from.Flat() + (side * aside), way, Size);
        Fill();
    }

    /// <summary>Sets the length for attacks that know where they will end.</summary>
    internal void EndAt(float length)
    {
        Size = MathF.Min(step * parts.Length, length);
        Fill();
    }

    // Makes the line of as many pictures as its length needs, slightly stretched so that they fit exactly.
    private void Fill()
    {
        var count = Math.Clamp((int)MathF.Round(Size / step), 1, parts.Length);
        var stretch = Size / (count * step);
        for (var i = 0; i < parts.Length; i++)
        {
            parts[i].Entity.SetActive(i < count - 1 || i == parts.Length - 1);
            parts[i].Transform.LocalPosition = new Vector3(Math.Min(i, count - 1) * step * stretch, 0, 0);
            parts[i].Transform.LocalScale = scale with { X = scale.X * stretch };
        }
    }
}
