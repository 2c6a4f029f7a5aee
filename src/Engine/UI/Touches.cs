using System.Numerics;
using Engine.Input;

namespace Engine.UI;

/// <summary>Finds the element under a pointer and tells it what the pointer does.</summary>
internal sealed class Touches(UserInterface owner)
{
    /// <summary>A press that moves farther than this drags what can be dragged there, and is no click then.</summary>
    private const float DragStart = 12;

    private const double DoubleClickSec = 0.2;

    private readonly List<Press> presses = [];
    private (Entity? Target, Entity? View, Vector2 Place, double Time) lastClick;

    /// <summary>The entity that handles a press at this point, and whether the interface keeps the press from the world.</summary>
    public Entity? Find(Vector2 point, out bool isTaken)
    {
        var list = owner.RefreshList();
        Entity? near = null;
        for (var i = list.Count - 1; i >= 0; i--)
        {
            var shown = list[i];
            if (!shown.TakesTouches || !shown.Element.TryToLocal(point, out var local))
                continue;
            var box = shown.Element.Local;
            var isPressable = Takes<IPressArea>(shown.Element.Entity);
            if (!box.Contains(local))
            {
                // A small control also reacts to presses a little beside it, unless another element lies exactly there.
                if (near == null && isPressable && IsNear(shown.Element, box, local) && list.IsInsideClip(shown.Clip, point))
                    near = FindHandler(shown.Element.Entity);
                continue;
            }
            if ((!isPressable && shown.Element.Graphic is not { TakesTouches: true }) || !list.IsInsideClip(shown.Clip, point))
                continue;
            isTaken = true;
            var found = FindHandler(shown.Element.Entity);
            return near == null || (found != null && !Encloses(found, near)) ? found : near;
        }
        isTaken = near != null;
        return near;
    }

    public void OnPointer(Pointer pointer, PointerStep step)
    {
        switch (step)
        {
            case PointerStep.Press:
                End(pointer.Id, pointer.Position, isClick: false);
                var found = Find(pointer.Position, out var isTaken);
                var isSecond = (found != null || !isTaken) && IsSecondHalf(found, pointer.Position);
                pointer.IsTaken = isTaken || isSecond;
                if (found is not { } target || isSecond)
                    break;
                var running = target.GetInParents<ScrollView>() is { } list && list.Stop() ? list.Entity : null;
                Begin(pointer.Id, running ?? target, pointer.Position);
                presses[^1].IsDragged = running != null;   // whoever stops a running list holds it, and has not aimed at what lies in it
                break;
            case PointerStep.Move:
                Move(pointer);
                break;
            case PointerStep.Release:
                Move(pointer);
                if (IndexOf(pointer.Id) is >= 0 and var index)
                    lastClick = (presses[index].Target, FindView(presses[index].Target), pointer.Position, Runtime.Current.Clock.RealTime);
                else if (!pointer.IsTaken)
                    lastClick = (null, null, pointer.Position, Runtime.Current.Clock.RealTime);
                End(pointer.Id, pointer.Position, isClick: true);
                break;
        }
    }

    // Whether a click is the second half of a double click whose first half has opened or closed a view. It is ignored, because the player
    // did not mean what has just appeared under his finger, be it a view or the world behind it. The same control pressed again is always meant, even if it was
    // lifted into another view, and so is a stick that steers, because it is held and not clicked.
    private bool IsSecondHalf(Entity? target, Vector2 place)
    {
        var (view, time) = (FindView(target), Runtime.Current.Clock.RealTime);
        if (view == lastClick.View || target == lastClick.Target || time - lastClick.Time > DoubleClickSec || Vector2.Distance(place, lastClick.Place) > DragStart
            || (target != null && Takes<ISteered>(target))
            || (lastClick.View == null && !owner.IsOver(lastClick.Place)))   // nothing has opened there, so the first click has just missed the control
            return false;
        lastClick = (target, view, place, time);   // remembered as a new first click, so that a third click counts again
        return true;
    }

    private static Entity? FindView(Entity? part)
    {
        while (part?.Parent is { } parent)
            part = parent;
        return part;
    }

    /// <summary>Whether a press at this point would reach the entity or a part of it.</summary>
    public bool CanReach(Entity target, Vector2 place)
    {
        var hit = Find(place, out _);
        while (hit != null && hit != target)
            hit = hit.Parent;
        return hit != null;
    }

    public bool IsFree(Entity target) => target.Get<Element>() is { } element && CanReach(target, element.ScreenBox.Center);

    /// <summary>Presses an entity by a key; false when something covers it.</summary>
    public bool PressKey(int pointer, Entity target)
    {
        if (!IsFree(target) || target.Get<Element>()?.ScreenBox.Center is not { } place)
            return false;
        End(pointer, place, isClick: false);
        Begin(pointer, target, place);
        return true;
    }

    public void ReleaseKey(int pointer)
    {
        if (IndexOf(pointer) is >= 0 and var index)
            End(pointer, presses[index].Start, isClick: true);
    }

    /// <summary>Ends the press of a key without a click, because the pressed entity is gone.</summary>
    public void CancelKey(int pointer) => End(pointer, default, isClick: false);

    public void TurnWheel(Vector2 point, Vector2 notches)
    {
        var list = owner.RefreshList();
        for (var i = list.Count - 1; i >= 0; i--)
        {
            var element = list[i].Element;
            var box = element.Entity.Get<Mask>()?.Box ?? element.Local;   // a list can show its content beyond its edges
            if (!element.TryToLocal(point, out var local) || !box.Contains(local) || !list.IsInsideClip(list[i].Clip, point))
                continue;
            if (element.Entity.GetInParents<ScrollView>() is { } scroll && (element.Graphic != null || element.Entity == scroll.Entity))
            {
                scroll.TurnWheel(notches);
                return;
            }
            if (element.Graphic is { TakesTouches: true })
                return;
        }
    }

    private static bool IsNear(Element element, in Rect box, Vector2 local)
    {
        var scale = MathF.Max(0.01f, MathF.Abs(element.Transform.Scale.X));
        var least = Control.LeastSize / scale;
        return (box.Width < least || box.Height < least)
            && Rect.Around(box.Center, Vector2.Max(box.Size, new Vector2(least))).Contains(local);
    }

    private static Entity? FindHandler(Entity? entity)
    {
        while (entity != null && !Takes<IPointerDown>(entity) && !Takes<IPointerClick>(entity) && !Takes<IPointerUp>(entity) && !Takes<IPointerDrag>(entity))
            entity = entity.Parent;
        return entity;
    }

    // Distinguishes a panel behind a small button from a neighbouring control: only the panel surrounds the button.
    private static bool Encloses(Entity outer, Entity inner)
    {
        if (outer.Get<Element>() is not { } around || inner.Get<Element>() is not { } small)
            return true;
        var corners = small.Local.Transformed(small.Transform.Matrix);
        return around.TryToLocal(corners.Min, out var low) && around.TryToLocal(corners.Max, out var high)
            && around.Local.Contains(low) && around.Local.Contains(high);
    }

    private void Begin(int pointer, Entity target, Vector2 place)
    {
        var press = new Press(pointer, target, place);
        presses.Add(press);
        press.Tell(place, static (component, in data) => (component as IPointerDown)?.OnPointerDown(data));
    }

    private void Move(Pointer pointer)
    {
        if (IndexOf(pointer.Id) is not (>= 0 and var index))
            return;
        var found = presses[index];
        if (!found.IsDragged)
        {
            if (Vector2.Distance(pointer.Position, found.Start) < DragStart)
                return;
            found.IsDragged = true;
            if (!Takes<IPointerDrag>(found.Target) && FindDragged(found.Target) is { } scroll)
            {
                found.Tell(pointer.Position, static (component, in data) => (component as IPointerUp)?.OnPointerUp(data));
                found.Target = scroll;
                found.Tell(pointer.Position, static (component, in data) => (component as IPointerDown)?.OnPointerDown(data));
            }
        }
        found.Tell(pointer.Position, static (component, in data) => (component as IPointerDrag)?.OnPointerDrag(data));
    }

    private void End(int pointer, Vector2 place, bool isClick)
    {
        var index = IndexOf(pointer);
        if (index < 0)
            return;
        var ended = presses[index];
        presses.RemoveAt(index);
        isClick &= IsOn(ended.Target, place);
        ended.Tell(place, static (component, in data) => (component as IPointerUp)?.OnPointerUp(data));
        if (isClick && !ended.IsDragged && Takes<ScrollView>(ended.Target) && FindClicked(ended.Target) is { } around)
        {
            ended.Target = around;   // a list only handles drags, so the whole press goes to the control around it, which also sounds then
            ended.Tell(place, static (component, in data) => (component as IPointerDown)?.OnPointerDown(data));
            ended.Tell(place, static (component, in data) => (component as IPointerUp)?.OnPointerUp(data));
        }
        if (isClick)
            ended.Tell(place, static (component, in data) => (component as IPointerClick)?.OnPointerClick(data));
    }

    internal static bool Takes<T>(Entity entity)
    {
        var components = entity.Components;
        for (var i = 0; i < components.Count; i++)   // a foreach would allocate here, for each element in each frame
        {
            if (components[i] is T && components[i].IsLive)
                return true;
        }
        return false;
    }

    // Whether a pointer is on the pressed entity. Allows for a button that gets a little smaller when it is pressed at its edge.
    private bool IsOn(Entity target, Vector2 place)
    {
        var middle = target.Get<Element>()?.ScreenBox.Center ?? place;
        return CanReach(target, place) || CanReach(target, Vector2.Lerp(place, middle, 0.08f));
    }

    private int IndexOf(int pointer)
    {
        var index = presses.Count - 1;
        while (index >= 0 && presses[index].Pointer != pointer)
            index--;
        return index;
    }

    private static Entity? FindClicked(Entity? entity)
    {
        while (entity != null && !Takes<IPointerClick>(entity))
            entity = entity.Parent;
        return entity;
    }

    // A list that shows all it has leaves the press to its buttons.
    private static Entity? FindDragged(Entity? entity)
    {
        while (entity != null && (!Takes<IPointerDrag>(entity) || entity.Get<ScrollView>() is { Range: < 1 }))
            entity = entity.Parent;
        return entity;
    }

    private delegate void Handler(Component component, in PointerEvent data);

    private sealed class Press(int pointer, Entity target, Vector2 start)
    {
        public int Pointer { get; } = pointer;

        public Entity Target { get; set; } = target;

        public Vector2 Start { get; } = start;

        public bool IsDragged { get; set; }

        public void Tell(Vector2 position, Handler handler)
        {
            if (!Target.Exists())
                return;
            var data = new PointerEvent(Pointer, position, Start);
            for (var i = 0; i < Target.Components.Count; i++)
            {
                var component = Target.Components[i];
                if (!component.IsLive)
                    continue;
                try
                {
                    handler(component, data);
                }
                catch (Exception exception)
                {
                    Log.Error($"{component.GetType().Name} on {Target.Name}", exception);
                }
            }
        }
    }
}
