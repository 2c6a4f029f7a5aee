using nkast.Aether.Physics2D.Collision;

namespace Engine.Physics;

/// <summary>
/// The solid colliders that no body moves, in a tree of their own: whoever asks only for walls need not look through the
/// crowd between them.
/// </summary>
internal sealed class StandingColliders
{
    private int movingLayers;

    public DynamicTree<Collider> Tree { get; } = new();

    /// <summary>True when all that is solid on these layers stands here.</summary>
    public bool HasAllOf(int mask) => (mask & movingLayers) == 0;

    /// <summary>From now on something may move on that layer.</summary>
    public void NoteMoving(int layer) => movingLayers |= 1 << layer;

    /// <summary>Adds a collider, or notes where it stands now. Returns its number in the tree.</summary>
    public int Put(Collider collider, int? number)
    {
        var shape = collider.WorldShape;
        var box = new AABB(SolidBody.Convert(shape.Low), SolidBody.Convert(shape.High));
        if (number is { } known)
        {
            Tree.MoveProxy(known, ref box, default);
            return known;
        }
        var added = Tree.AddProxy(ref box);
        Tree.SetUserData(added, collider);
        return added;
    }

    public void Remove(int number) => Tree.RemoveProxy(number);
}
