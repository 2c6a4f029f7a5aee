using System.Numerics;
using Engine.Drawing;
using Game.Fights.Effects;

namespace Game.Rooms.Building;

/// <summary>
/// Snow, sparks or dust in front of a room, thin enough to hide nothing. One field of particles is repeated over the whole room, so
/// that a particle that leaves the field on one side enters it on the other.
/// </summary>
internal sealed class RoomAir : Renderer
{
    private const float Sway = 0.25f;
    private const float Tumble = 5;   // how far a particle turns while it sways
    private const float Golden = 0.618034f;   // the golden ratio spreads the particles evenly

    public RoomAir() => (Layer, Order) = (SortingLayer.Effect, -1);   // drawn behind all shots

    /// <summary>The picture of a particle: a dot, a leaf or a bubble.</summary>
    public required Sprite? Mote { get; init; }

    public required Air Air { get; init; }

    public required Vector2 Size { get; init; }

    protected override Rect FindBounds() => Rect.Around(Transform.Position.Flat(), Size);

    protected override void Draw(Batch batch)
    {
        if (Mote == null)
            return;
        var (corner, time) = (FindBounds().Min, Runtime.Current.Clock.GameTime);
        var seen = batch.Seen.Grown(Air.Size);
        var scale = Air.Size / Mote.Size.X;
        for (var i = 0; i < Air.Count; i++)
        {
            var (pace, swing) = (0.7 + (0.6 * (i * Golden % 1)), Sway * Math.Sin(time + i));
            var first = new Vector2(Wrap((i * Golden * Air.Field) + (Air.Way.X * pace * time) + swing), Wrap(((i + 0.5) * Air.Field / Air.Count) + (Air.Way.Y * pace * time)));
            var turned = Matrix3x2.CreateScale(scale) * Matrix3x2.CreateRotation(Tumble * (float)swing);
            for (var x = first.X; x < Size.X; x += Air.Field)
            {
                for (var y = first.Y; y < Size.Y; y += Air.Field)
                {
                    var place = corner + new Vector2(x, y);
                    if (seen.Contains(place))
                        batch.DrawAtPivot(Mote, turned * Matrix3x2.CreateTranslation(place), Air.Color);
                }
            }
        }
    }

    private static float Wrap(double place) => (float)(place - (Air.Field * Math.Floor(place / Air.Field)));
}
