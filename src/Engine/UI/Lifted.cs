using System.Numerics;

namespace Engine.UI;

/// <summary>
/// An element taken out of its view and shown above all others. The rest of its row stays as it is. It returns to its place even if the
/// window changes meanwhile.
/// </summary>
public sealed class Lifted
{
    private readonly Entity thing;
    private readonly Entity? parent;
    private readonly int sibling;
    private readonly LayoutGroup? layout;
    private readonly Vector2? place;
    private readonly Vector3 scale;

    public Lifted(Entity thing, Entity above)
    {
        (this.thing, parent, sibling) = (thing, thing.Parent, thing.SiblingIndex);
        (place, scale) = (thing.Get<Element>()?.AnchoredPosition, thing.Transform.LocalScale);
        if (parent?.Get<LayoutGroup>() is { Enabled: true } group)
            (layout = group).Enabled = false;
        thing.SetParent(above);
    }

    public bool HasHome => parent.Exists() && parent.ActiveInHierarchy;

    public void PutBack()
    {
        if (thing.Exists() && parent.Exists())
        {
            thing.SetParent(parent);
            thing.SiblingIndex = sibling;
            thing.Transform.LocalScale = scale;
            if (place is { } anchored)
                thing.Get<Element>()!.AnchoredPosition = anchored;
        }
        if (layout.Exists())
            layout.Enabled = true;
    }
}
