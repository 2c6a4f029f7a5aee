namespace Engine.UI;

/// <summary>
/// Places the children of its element, those that are active. It works at the end of a frame in which something changed;
/// while it is disabled all stay where they are.
/// </summary>
public abstract class LayoutGroup : Component
{
    private bool isDirty;
    private int childrenVersion = -1;

    private protected Element Element { get; private set; } = null!;   // set before the first arranging

    /// <summary>Arranges now, for code that needs the places in this same frame.</summary>
    public void Rebuild()
    {
        if (!IsLive)
            return;
        foreach (var child in Entity.ChildList)
            child.Get<Element>()?.Layout?.Rebuild();
        isDirty = false;
        childrenVersion = Entity.ChildrenVersion;
        Arrange();
    }

    internal void MarkDirty()
    {
        if (isDirty)
            return;
        isDirty = true;
        if (IsLive)
            Runtime.Current.Interface.Arranger.Add(this);
    }

    /// <summary>Notices children that came, went or changed places.</summary>
    internal void CheckChildren()
    {
        if (childrenVersion != Entity.ChildrenVersion)
            MarkDirty();
    }

    internal void ArrangeIfDirty()
    {
        if (!isDirty || !IsLive)
            return;
        isDirty = false;
        childrenVersion = Entity.ChildrenVersion;
        Arrange();
    }

    protected internal override void OnEnabled()
    {
        Element = Entity.GetOrAdd<Element>();
        Element.Layout = this;
        Runtime.Current.Interface.Arranger.Enlist(this);
        isDirty = false;
        MarkDirty();
    }

    protected internal override void OnDisabled()
    {
        Element.Layout = null;
        Runtime.Current.Interface.Arranger.Strike(this);
    }

    private protected abstract void Arrange();
}
