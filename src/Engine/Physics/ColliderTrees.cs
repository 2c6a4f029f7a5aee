using nkast.Aether.Physics2D.Collision;

namespace Engine.Physics;

/// <summary>
/// The solid colliders, those of each layer in a tree of their own: whoever asks for walls need not look through the crowd
/// between them.
/// </summary>
internal sealed class ColliderTrees
{
    private readonly DynamicTree<Collider>?[] trees = new DynamicTree<Collider>?[32];

    /// <summary>Null as long as nothing solid has been on that layer.</summary>
    public DynamicTree<Collider>? this[int layer] => trees[layer];

    /// <summary>Adds a collider, or notes where it is now.</summary>
    public void Put(Collider collider)
    {
        var tree = trees[collider.Entity.Layer] ??= new DynamicTree<Collider>();
        var shape = collider.WorldShape;
        var box = new AABB(SolidBody.Convert(shape.Low), SolidBody.Convert(shape.High));
        if (collider.Leaf is { } leaf && leaf.Tree == tree)
        {
            tree.MoveProxy(leaf.Number, ref box, default);
            return;
        }
        Remove(collider);
        var number = tree.AddProxy(ref box);
        tree.SetUserData(number, collider);
        collider.Leaf = new TreeLeaf(tree, number);
    }

    public void Remove(Collider collider)
    {
        if (collider.Leaf is { } leaf)
            leaf.Tree.RemoveProxy(leaf.Number);
        collider.Leaf = null;
    }
}

/// <summary>Where a collider is kept.</summary>
internal readonly record struct TreeLeaf(DynamicTree<Collider> Tree, int Number);
