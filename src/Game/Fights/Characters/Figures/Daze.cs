using System.Numerics;
using Engine.Animation;
using Engine.Drawing;

namespace Game.Fights.Characters.Figures;

/// <summary>Stars go round the head of a boss for as long as he is open: the same sign for all of them, to be seen from afar.</summary>
internal sealed class Daze : Component
{
    private const int Stars = 5;
    private const float Flatness = 0.3f;   // of their circle, seen from above

    private static readonly AnimatorController circling = new AnimatorController().State("Circle", Circle());

    private Entity? ring;

    /// <param name="root">the whole figure</param>
    /// <param name="height">of its head</param>
    /// <param name="radius">of their circle</param>
    public void Hang(Entity root, float height, float radius)
    {
        ring = new Entity("Stars", root);
        ring.Transform.SetLocalPlace(new Vector3(0, height, 0), 0, new Vector3(radius, radius, 1));
        for (var i = 0; i < Stars; i++)
        {
            var star = new Entity($"Star{i}", ring);
            star.Transform.LocalScale = new Vector3(0.75f / radius);
            star.Add(new SpriteRenderer { Layer = SortingLayer.Effect }).SetSprite("icon/star-on");
        }
        ring.Add(new Animator { Controller = circling });
        ring.SetActive(false);
    }

    public void Show(bool isDazed) => ring?.SetActive(isDazed);

    private static Clip Circle()
    {
        var clip = new Clip(1.5f, loops: true);
        for (var i = 0; i < Stars; i++)
        {
            var part = (float)i / Stars;
            clip.Move($"Star{i}", Channel.X, time => MathF.Cos((time + part) * MathF.Tau))
                .Move($"Star{i}", Channel.Y, time => Flatness * MathF.Sin((time + part) * MathF.Tau));
        }
        return clip;
    }
}
