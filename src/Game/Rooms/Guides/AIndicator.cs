using System.Numerics;
using Engine.Drawing;
using Game.Fights;

namespace Game.Rooms.Guides;

/// <summary>An arrow beside the hero that points at a place in the room.</summary>
public sealed class AIndicator : SceneObject
{
    private const float FadeSec = 0.25f;
    private const float Nearest = 1.5f;   // at this distance from the goal the arrow is gone, and the hero is offered a button
    private const float Farthest = 50;
    private const float WithoutHero = 100;
    private const float HeroMiddle = 0.65f;
    private const float MagazineHeight = 0.5f;   // the height of the display of shots below the hero
    private const float Clear = 2.8f;   // when the goal is closer than this, the arrow comes nearer to the hero, as it would cover the goal
    private const float Close = 1.65f;
    private const float Pull = 0.75f;   // the most by which the arrow comes nearer to the hero

    public required Transform rotate;   // the arrow, which turns toward its goal
    public required Transform icon;     // stays upright
    public required SpriteRenderer picture;   // a picture of what the arrow leads to

    private SortingGroup group = null!;
    private Vector3 next;   // the place on the way to the target at which the arrow points
    private float shown = 1;

    /// <summary>The place to which the arrow leads.</summary>
    public Vector3 Target { get; private set; }

    protected override void Init()
    {
        group = Entity.GetOrAdd<SortingGroup>();
        (group.Layer, group.Alpha) = (SortingLayer.UI, 1);
    }

    public override void OnRestore()
    {
        shown = 1;
        base.OnRestore();
    }

    protected override void Tick(float deltaTime)
    {
        shown = MathF.Min(1, shown + (deltaTime / FadeSec));
        UpdateArrow();
    }

    public void Show()
    {
        Entity.SetActive(true);
        group.Alpha = shown = 0;
    }

    public void SetTarget(Vector3 position, Vector3? turn = null)
    {
        (Target, next) = (position, turn ?? position);
        UpdateArrow();
    }

    /// <summary>Points at an object. The arrow is hidden if the hero is too near or too far away.</summary>
    /// <param name="goal">the object</param>
    /// <param name="turn">where the way there turns first; null if it is straight</param>
    public void PointAt(SceneObject goal, Vector3? turn = null)
    {
        var distance = this.GetPlayer() is { Entity.ActiveInHierarchy: true } hero
            ? Vector3.Distance(hero.Transform.Position, goal.Transform.Position)
            : WithoutHero;
        Entity.SetActive(distance is > Nearest and < Farthest);
        SetTarget(goal.Transform.Position, turn);
    }

    /// <summary>Attaches the arrow to the object, so that it disappears with the room.</summary>
    public void Join(SceneObject goal)
    {
        Entity.SetParent(goal.Entity);
        Transform.ResetLocal();
    }

    private void UpdateArrow()
    {
        if (this.GetPlayer() is { } hero)
        {
            Transform.Position = hero.Transform.Position;
            if (!hero.HasHud)
                shown = 0;   // the hero is still on his way into the room
        }
        var way = next - Transform.Position;
        rotate.Angle = way.LengthSquared() > 1e-10f ? MathF.Atan2(way.Y, way.X) * (180 / MathF.PI) : 0;
        var down = MathF.Max(0, -MathF.Sin(rotate.Angle * (MathF.PI / 180)));
        var nearness = next == Target ? Math.Clamp((Clear - way.Length()) / (Clear - Close), 0, 1) : 0;
        rotate.LocalPosition = new Vector3(0, HeroMiddle - (MagazineHeight * down), 0) - (way.ToUnit() * Pull * nearness);
        icon.Angle = 0;
        picture.Color = Color.White with { A = 1 - nearness };   // the goal itself is in sight, and the picture would cover the hero
        group.Alpha = shown * (nearness < 1 ? 1 : Math.Clamp((way.Length() - Nearest) / (Close - Nearest), 0, 1));
    }
}
