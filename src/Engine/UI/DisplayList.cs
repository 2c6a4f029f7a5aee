using System.Numerics;

namespace Engine.UI;

/// <summary>One element in drawing order, with what it inherits from its parents.</summary>
internal readonly record struct Shown(Element Element, float Opacity, int Clip, bool TakesTouches);

/// <summary>A mask, and the index of the mask around it; -1 for none.</summary>
internal readonly record struct Clip(Element Element, Mask Mask, int Outer);

/// <summary>All visible elements from the lowest to the highest. They are drawn in this order, and searched for touches in the opposite one.</summary>
internal sealed class DisplayList
{
    private readonly List<Shown> shown = [];
    private readonly List<Clip> clips = [];

    public int Count => shown.Count;

    public Shown this[int index] => shown[index];

    public Clip ClipAt(int index) => clips[index];

    public void Build(List<Canvas> canvases)
    {
        shown.Clear();
        clips.Clear();
        // An insertion sort: there are few canvases, nearly in order already. It keeps the order of equal ones and allocates nothing.
        for (var i = 1; i < canvases.Count; i++)
        {
            var canvas = canvases[i];
            var place = i;
            for (; place > 0 && canvases[place - 1].Order > canvas.Order; place--)
                canvases[place] = canvases[place - 1];
            canvases[place] = canvas;
        }
        for (var i = 0; i < canvases.Count; i++)
            Add(canvases[i].Entity, 1, -1, takesTouches: true);
    }

    public bool IsInsideClip(int clip, Vector2 point)
    {
        for (; clip >= 0; clip = clips[clip].Outer)
        {
            var element = clips[clip].Element;
            if (!element.TryToLocal(point, out var local) || !clips[clip].Mask.Box.Contains(local))
                return false;
        }
        return true;
    }

    private void Add(Entity entity, float opacity, int clip, bool takesTouches)
    {
        if (!entity.ActiveInHierarchy)
            return;
        if (entity.Get<Element>() is { } element)
        {
            if (element.Canvas is { IsLive: false })
                return;
            if (element.Group is { } group)
            {
                opacity *= group.Opacity;
                takesTouches &= group.TakesTouches;
            }
            shown.Add(new Shown(element, opacity, clip, takesTouches));
            if (element.Mask is { } mask)
            {
                clips.Add(new Clip(element, mask, clip));
                clip = clips.Count - 1;
            }
        }

        var children = entity.ChildList;
        var (isOrdered, lowest) = (false, int.MaxValue);
        for (var i = 0; i < children.Count; i++)
        {
            if (children[i].Get<Element>()?.Canvas is { Order: not 0 and var order })
                (isOrdered, lowest) = (true, Math.Min(lowest, order));
        }
        if (!isOrdered)
        {
            for (var i = 0; i < children.Count; i++)
                Add(children[i], opacity, clip, takesTouches);
            return;
        }
        for (var order = Math.Min(lowest, 0); ;)
        {
            var next = int.MaxValue;
            for (var i = 0; i < children.Count; i++)
            {
                var own = children[i].Get<Element>()?.Canvas?.Order ?? 0;
                if (own == order)
                    Add(children[i], opacity, clip, takesTouches);
                else if (own > order)
                    next = Math.Min(next, own);
            }
            if (next == int.MaxValue)
                return;
            order = next;
        }
    }
}
