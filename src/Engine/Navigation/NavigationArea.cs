using System.Numerics;

namespace Engine.Navigation;

/// <summary>
/// The floor of one room, on which agents find their paths. It is centred on its entity and moves with it. Its obstacles are the solid
/// colliders on it; when these change the paths do too.
/// </summary>
public sealed class NavigationArea : Component
{
    private readonly List<Ground> grounds = [];

    /// <summary>The size in world units. The area must not be turned or scaled.</summary>
    public required Vector2 Size { get; init; }

    internal Vector2 Corner => new Vector2(Transform.Position.X, Transform.Position.Y) - (Size / 2);

    protected internal override void OnEnabled() => Runtime.Current.Navigation.Areas.Add(this);

    protected internal override void OnDisabled() => Runtime.Current.Navigation.Areas.Remove(this);

    internal bool Holds(Vector2 place)
    {
        var inside = place - Corner;
        return inside.X >= 0 && inside.Y >= 0 && inside.X < Size.X && inside.Y < Size.Y;
    }

    internal Ground GroundFor(int obstacles, float radius)
    {
        foreach (var known in grounds)
        {
            if (known.Obstacles == obstacles && known.Radius == radius)
                return known.Refresh();
        }
        var ground = new Ground(this, obstacles, radius);
        grounds.Add(ground);
        return ground.Refresh();
    }
}
