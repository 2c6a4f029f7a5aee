namespace Engine.UI;

/// <summary>
/// Arranges the active children of its element, at the end of each frame in which something has changed. While it is disabled all of them
/// stay where they are.
/// </summary>
public abstract class LayoutGroup : Component
{
    private bool isDirty;
    private int childrenVersion = -1;

    private protected Element Element { get; private set; } = null!;   // set before it is first used

    /// <summary>Arranges the children now, for code that needs their places in this frame.</summary>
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
