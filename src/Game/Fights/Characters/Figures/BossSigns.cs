using System.Numerics;
using Engine.Animation;
using Engine.Drawing;

namespace Game.Fights.Characters.Figures;

/// <summary>
/// What all bosses say in the same way, to be seen from afar: stars go round the head of one who is open, and one whom nobody can
/// hurt sits in a bubble.
/// </summary>
internal sealed class BossSigns : Component
{
    private const int Stars = 5;
    private const float StarSize = 0.75f;
    private const float Flatness = 0.3f;     // of their circle, seen from above
    private const float BubbleSize = 0.75f;  // for a figure of that height

    private static readonly AnimatorController circling = new AnimatorController().State("Circle", Circle());

    private Entity? ring;
    private Entity? bubble;
    private Animator? animator;

    /// <param name="root">the whole figure</param>
    /// <param name="height">of its head</param>
    /// <param name="radius">of the stars' circle</param>
    public void Hang(Entity root, float height, float radius)
    {
        ring = new Entity("Stars", root);
        ring.Transform.SetLocalPlace(new Vector3(0, 0.95f * height, 0), 0, new Vector3(radius, radius, 1));
        for (var i = 0; i < Stars; i++)
        {
            var star = new Entity($"Star{i}", ring);
            star.Transform.LocalScale = new Vector3(StarSize / radius);
            star.Add(new SpriteRenderer { Layer = SortingLayer.Effect }).SetSprite("icon/star-on");
        }
        animator = ring.Add(new Animator { Controller = circling });
        ring.SetActive(false);
        bubble = new Entity("Bubble", root);
        bubble.Transform.SetLocalPlace(new Vector3(0, height / 2, 0), 0, new Vector3(BubbleSize * height));
        bubble.Add(new SpriteRenderer { Layer = SortingLayer.Effect }).SetSprite("fx/shield");
        bubble.SetActive(false);
    }

    public void ShowOpen(bool isOpen)
    {
        if (!isOpen)
            animator?.Rebind();
        ring?.SetActive(isOpen);
    }

    /// <summary>True when that is new.</summary>
    public bool ShowGuarded(bool isGuarded)
    {
        if (bubble == null || bubble.ActiveSelf == isGuarded)
            return false;
        bubble.SetActive(isGuarded);
        return true;
    }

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
