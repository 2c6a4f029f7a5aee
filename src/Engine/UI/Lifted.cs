using System.Numerics;

namespace Engine.UI;

/// <summary>
/// An element that was taken out of its view, to be seen above all others. The rest of its row stays as it is, and whatever becomes of
/// the window meanwhile, it comes back to where it belongs.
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

    /// <summary>Whether its view is still there and open.</summary>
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
