using System.Numerics;
using Engine.Animation;
using Game.Fights.Characters.Heroes;

namespace Game.Fights.Effects;

/// <summary>Makes tall furniture, a goal or a boss half transparent while the hero stands behind it.</summary>
public sealed class SeeThrough : SceneObject
{
    private const float TallFrom = 1.5f;   // the least height of a thing that hides the hero's head, in units
    private const float FadePerSec = 5;
    private const float EmptyEdge = 0.15f;   // the part of a drawing's width at each side that counts as a gap

    private float share = 1;

    /// <summary>The area that the drawing covers, measured from its foot.</summary>
    public required Rect Box { get; init; }

    public required IFadable Look { get; init; }

    public required float Opacity { get; init; }

    /// <summary>How opaque the drawing is while the hero stands behind it.</summary>
    public float Clear { get; init; } = 0.45f;

    public static bool IsTall(in Rect box) => box.Top > TallFrom;

    // Makes the drawing opaque again. A boss may have died in front of the hero, still half transparent, and comes back from the pool in another run.
    protected override void OnEnabled()
    {
        base.OnEnabled();
        if (share == 1)
            return;
        share = 1;
        Look.Alpha = Opacity;
    }

    protected override void Tick(float deltaTime)
    {
        var wanted = this.GetPlayer() is { } hero && Hides(hero) ? Clear : 1;
        if (share == wanted)
            return;
        share = share < wanted ? MathF.Min(wanted, share + (FadePerSec * deltaTime)) : MathF.Max(wanted, share - (FadePerSec * deltaTime));
        Look.Alpha = Opacity * share;
    }

    private bool Hides(APlayer hero)
    {
        var (foot, scale, middle) = (Transform.Position, Vector3.Abs(Transform.Scale), hero.GetCenterPosition());   // mirrored bosses have a negative scale
        var side = Box.Width * EmptyEdge;
        return hero.Transform.Position.Y > foot.Y
            && middle.X > foot.X + ((Box.X + side) * scale.X) && middle.X < foot.X + ((Box.Right - side) * scale.X)
            && middle.Y < foot.Y + (Box.Top * scale.Y);
    }
}
