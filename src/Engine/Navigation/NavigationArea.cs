using System.Numerics;

namespace Engine.Navigation;

/// <summary>
/// The floor of one room, on which agents find their ways. It lies around its entity and moves with it; what stands in
/// the way is taken from the solid colliders on it, and followed when they come and go.
/// </summary>
public sealed class NavigationArea : Component
{
    private readonly List<Ground> grounds = [];

    /// <summary>In world units. The area is neither turned nor scaled.</summary>
    public required Vector2 Size { get; init; }

    internal Vector2 Corner => new Vector2(Transform.Position.X, Transform.Position.Y) - (Size / 2);

    protected internal override void OnEnabled() => Runtime.Current.Navigation.Areas.Add(this);

    protected internal override void OnDisabled() => Runtime.Current.Navigation.Areas.Remove(this);

    protected internal override void OnDestroyed()
    {
        foreach (var ground in grounds)
            ground.Leave();
        grounds.Clear();
    }

    internal bool Holds(Vector2 place)
    {
        var inside = place - Corner;
        return inside.X >= 0 && inside.Y >= 0 && inside.X < Size.X && inside.Y < Size.Y;
    }

    /// <summary>The ground for all who keep that distance from the colliders of these layers.</summary>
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
