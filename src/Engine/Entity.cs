using System.Diagnostics.CodeAnalysis;
using Engine.Physics;

namespace Engine;

/// <summary>
/// An object in a scene, with a name, a transform, children and components. Templates build entities with <c>new</c>; their components run
/// once they, or a parent, are added to a scene.
/// </summary>
public sealed class Entity
{
    private bool activeSelf = true;
    private string name = "";
    private Func<string>? nameSource;
    private Action? rest;
    private int layer;

    public Entity(string name = "", Entity? parent = null)
    {
        Name = name;
        Transform = new Transform(this);
        if (parent != null)
            SetParent(parent, keepWorldPlace: false);
    }

    public string Name
    {
        get => nameSource?.Invoke() ?? name;
        set => (name, nameSource) = (value, null);
    }

    public Transform Transform { get; }

    public Entity? Parent
    {
        get;
        private set
        {
            field = value;
            Transform.Parent = value?.Transform;
        }
    }

    public IReadOnlyList<Entity> Children => ChildList;

    /// <summary>The children as a list, which can be enumerated without allocating.</summary>
    internal List<Entity> ChildList => Transform.Children;

    public IReadOnlyList<Component> Components => ComponentList;

    /// <summary>The components as a list, which can be enumerated without allocating.</summary>
    internal List<Component> ComponentList { get; } = [];

    /// <summary>The scene that the entity belongs to; null while a template is being built and after the entity is destroyed.</summary>
    public Scene? Scene { get; private set; }

    /// <summary>The physics layer, an index from <see cref="PhysicsLayers"/>.</summary>
    public int Layer
    {
        get => layer;
        set
        {
            layer = value;
            PhysicsNode?.MarkStale();
        }
    }

    /// <summary>Builds another entity like this one, for <see cref="Copy"/>. Set by the code that has built this one.</summary>
    public Func<Entity>? Maker { get; set; }

    public bool IsDestroyed { get; private set; }

    /// <summary>The entity's own switch. Hooks and drawing depend on <see cref="ActiveInHierarchy"/>.</summary>
    public bool ActiveSelf
    {
        get => activeSelf;
        set => SetActive(value);
    }

    /// <summary>Whether the entity and all its parents are active and its scene is loaded.</summary>
    public bool ActiveInHierarchy { get; private set; }

    public int SiblingIndex
    {
        get => Parent?.ChildList.IndexOf(this) ?? Scene?.IndexOfRoot(this) ?? 0;
        set
        {
            if (Parent == null)
                return;
            Parent.ChildList.Remove(this);
            Parent.ChildList.Insert(Math.Clamp(value, 0, Parent.ChildList.Count), this);
            Parent.ChildrenVersion++;
        }
    }

    /// <summary>Changes whenever children are added, removed or reordered; layouts and renderers compare it.</summary>
    public int ChildrenVersion { get; private set; }

    /// <summary>Sets a function that builds the name when it is first asked for, for entities that change their name all the time.</summary>
    public void NameLater(Func<string> source) => nameSource = source;

    public void SetActive(bool active)
    {
        if (activeSelf == active || IsDestroyed)
            return;
        if (active)
            Once.Call(ref rest);
        activeSelf = active;
        RefreshActivity();
    }

    internal bool IsUnfinished => rest != null;

    /// <summary>Sets a function that builds the children when the entity is first switched on.</summary>
    internal void BuildLater(Action build) => rest = build;

    /// <summary>Moves the entity below another one as its last child; without a parent, to the root of the scene that always stays.</summary>
    public void SetParent(Entity? parent, bool keepWorldPlace = true)
    {
        if (parent == Parent && (parent != null || Scene != null))
            return;
        for (var above = parent; above != null; above = above.Parent)
        {
            if (above == this)
                throw new InvalidOperationException($"{Name} cannot become a child of {parent!.Name}, which is below it");
        }
        if (parent is { IsDestroyed: true })
            throw new InvalidOperationException($"{Name} cannot become a child of {parent.Name}, which is destroyed");

        var (position, angle, scale) = (Transform.Position, Transform.Angle, Transform.Scale);
        Leave();
        Parent = parent;
        if (parent != null)
        {
            parent.AddChild(this);
            EnterScene(parent.Scene);
        }
        else
        {
            Runtime.Current.Scenes.Persistent.AddRoot(this);
            EnterScene(Runtime.Current.Scenes.Persistent);
        }
        Transform.MarkMoved();
        if (keepWorldPlace)
            Transform.SetWorldPlace(position, angle, scale);
        RefreshActivity();
    }

    /// <summary>Builds an entity like this one, at the same position and also on or off, as the last child of the given parent or else of this one's.</summary>
    public Entity Copy(Entity? parent = null)
    {
        var copy = MakeAnew();
        copy.Transform.SetLocalPlace(Transform.LocalPosition, Transform.LocalAngle, Transform.LocalScale);
        copy.SetParent(parent ?? Parent, keepWorldPlace: false);
        return copy;
    }

    /// <summary>Builds another entity like this one at the same place in the world, without a parent, in the scene that always stays.</summary>
    public Entity CopyAlone()
    {
        var copy = MakeAnew();
        copy.Transform.SetLocalPlace(Transform.Position, Transform.Angle, Transform.Scale);
        copy.SetParent(null, keepWorldPlace: false);
        return copy;
    }

    /// <summary>Destroys the entity, its children and its components at once. A second call does nothing.</summary>
    public void Destroy()
    {
        if (IsDestroyed)
            return;
        Leave();
        Parent = null;
        DestroyTree();
    }

    public T Add<T>(T component)
        where T : Component
    {
        if (IsDestroyed)
            throw new InvalidOperationException($"{component.GetType().Name} cannot join {Name}, which is destroyed");
        component.Attach(this);
        ComponentList.Add(component);
        component.Create();
        component.GoLive();
        return component;
    }

    /// <summary>The record that physics keeps of this entity; null when it has no collider or body.</summary>
    internal PhysicsNode? PhysicsNode { get; set; }

    /// <summary>The hooks of all components that the entity has or had.</summary>
    internal Wanted Wanted
    {
        get;
        set
        {
            var couldHear = HearsCollisions;
            field = value;
            if (HearsCollisions != couldHear)
                PhysicsNode?.OnHeard();
        }
    }

    internal bool HearsCollisions => (Wanted & Wanted.Collisions) != 0;

    /// <summary>The active sorting group on this entity; kept here because renderers look for it in every frame.</summary>
    internal Drawing.SortingGroup? SortingGroup { get; set; }

    internal void EnterScene(Scene? scene)
    {
        if (Scene == scene)
            return;
        Scene = scene;
        foreach (var child in ChildList)
            child.EnterScene(scene);
    }

    /// <summary>Works out again whether this entity and those below it are active, and runs the hooks that follow from it.</summary>
    internal void RefreshActivity()
    {
        var active = ShouldBeActive();
        if (active == ActiveInHierarchy)
            return;
        var changed = Runtime.Current.Hooks.BorrowList();
        if (active)
        {
            CollectActivated(changed);
            foreach (var component in changed)
                component.Create();
            foreach (var component in changed)
                component.GoLive();
        }
        else
        {
            CollectDeactivated(changed);
            foreach (var component in changed)
            {
                if (!component.Entity.ActiveInHierarchy)   // a hook may have switched the entity on again
                    component.EndLive();
            }
        }
        Runtime.Current.Hooks.ReturnList(changed);
    }

    private Entity MakeAnew()
    {
        if (Maker == null)
            throw new InvalidOperationException($"{Name} does not know how it was made, so it cannot be copied");
        var copy = Maker();
        copy.Maker ??= Maker;
        copy.activeSelf = activeSelf;
        return copy;
    }

    private bool ShouldBeActive() =>
        activeSelf && !IsDestroyed && Scene is { IsLoaded: true } && (Parent == null || Parent.ActiveInHierarchy);

    private void CollectActivated(List<Component> found)
    {
        ActiveInHierarchy = true;
        found.AddRange(ComponentList);
        foreach (var child in ChildList)
        {
            if (child.activeSelf && !child.ActiveInHierarchy)
                child.CollectActivated(found);
        }
    }

    private void CollectDeactivated(List<Component> found)
    {
        ActiveInHierarchy = false;
        found.AddRange(ComponentList);
        foreach (var child in ChildList)
        {
            if (child.ActiveInHierarchy)
                child.CollectDeactivated(found);
        }
    }

    private void AddChild(Entity child)
    {
        ChildList.Add(child);
        ChildrenVersion++;
    }

    private void Leave()
    {
        if (Parent != null)
        {
            Parent.ChildList.Remove(this);
            Parent.ChildrenVersion++;
        }
        else
        {
            Scene?.RemoveRoot(this);
        }
    }

    private void DestroyTree()
    {
        IsDestroyed = true;
        activeSelf = false;
        RefreshActivity();
        while (ChildList.Count > 0)
        {
            var child = ChildList[^1];
            ChildList.RemoveAt(ChildList.Count - 1);
            child.DestroyTree();
        }
        foreach (var component in ComponentList)
            component.Destroy();
        Scene = null;
    }
}

public static class Existence
{
    /// <summary>False for null and for a destroyed object. Check this before you use a reference that you have kept.</summary>
    public static bool Exists([NotNullWhen(true)] this Entity? entity) => entity is { IsDestroyed: false };

    /// <inheritdoc cref="Exists(Entity?)"/>
    public static bool Exists([NotNullWhen(true)] this Component? component) => component is { IsDestroyed: false };
}
