using System.Numerics;
using Engine.Animation;
using Engine.Drawing;

namespace Game.Fights.Characters.Figures;

/// <summary>
/// Signs that all bosses share and that are seen from afar: stars round the head while a boss is open to attack, and a bubble while
/// guards protect it, with a cord to each guard.
/// </summary>
internal sealed class BossSigns : Component
{
    private const int Stars = 5;
    private const float StarSize = 0.75f;
    private const float Flatness = 0.3f;     // the circle of stars is seen from above, so it is drawn this flat
    private const float BubbleSize = 0.75f;  // the bubble's size for a figure one unit high
    private const float JustBefore = 0.05f;
    private const int Cords = 3;             // no boss has more guards
    private const float CordWidth = 0.09f;

    private static readonly Color cordColor = Color.Parse("#bff6ff");   // the cords have the same colour as the rim of the bubble
    private static readonly Color ink = Color.Parse("#2a5fc4");

    private static readonly AnimatorController circling = new AnimatorController().State("Circle", Circle());

    private readonly LineRenderer[] cords = new LineRenderer[Cords];
    private Entity? ring;
    private Entity? bubble;
    private Entity? glass;
    private Animator? animator;

    /// <summary>Adds the signs to a boss's figure. The radius is that of the circle of stars.</summary>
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
        var front = new Entity("Front", bubble);
        front.Transform.LocalPosition = new Vector3(0, -JustBefore, 0);
        front.Add(new SortingGroup());   // this half of the bubble is drawn in front of the boss, but behind everybody who stands before it
        glass = new Entity("Glass", front);
        glass.Transform.SetLocalPlace(new Vector3(0, height / 2, 0), 0, new Vector3(BubbleSize * height));
        glass.Add(new SpriteRenderer()).SetSprite("fx/shield");
        for (var i = 0; i < Cords; i++)
            cords[i] = MakeCord(bubble);
        bubble.SetActive(false);
    }

    public void ShowOpen(bool isOpen)
    {
        if (!isOpen)
            animator?.Rebind();
        ring?.SetActive(isOpen);
    }

    /// <summary>Shows the bubble and a cord to each guard. Returns true when the bubble has appeared or gone.</summary>
    public bool ShowGuards(IReadOnlyList<ACharacter> guards)
    {
        if (bubble == null || glass == null)
            return false;
        for (var i = 0; i < Cords; i++)
        {
            cords[i].Clear();
            if (i >= guards.Count || !guards[i].IsTargetable())
                continue;   // no cord to a guard that is still coming out of the ground
            cords[i].Add(glass.Transform.Position);
            cords[i].Add(guards[i].GetCenterPosition());
        }
        var isGuarded = guards.Count > 0;
        if (bubble.ActiveSelf == isGuarded)
            return false;
        bubble.SetActive(isGuarded);
        return true;
    }

    private static LineRenderer MakeCord(Entity parent) => new Entity("Cord", parent).Add(new LineRenderer
    {
        Layer = SortingLayer.OnGround,
        StartWidth = CordWidth,
        EndWidth = CordWidth,
        StartColor = cordColor,
        EndColor = cordColor,
        Outline = ink,
    });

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
