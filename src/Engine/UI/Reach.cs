using System.Numerics;
using Engine.Input;

namespace Engine.UI;

/// <summary>The controls that keys and game pad can reach: those of the topmost view that covers the screen. Knows where the focus begins there.</summary>
internal sealed class Reach(UserInterface owner, Touches touches)
{
    private const string MainButton = "ui/button-gold";   // the sprite of the button that takes the player to the next step; each view has at most one

    /// <summary>All reachable controls, the topmost first.</summary>
    public List<Element> Controls { get; } = [];

    /// <summary>The element that covers the whole screen behind all these controls, if there is one.</summary>
    public Element? Ground { get; private set; }

    /// <summary>Whether a click anywhere on the screen presses this control, which leads to the next step.</summary>
    public static bool LeadsOn(Element element) => CoversScreen(element) && element.Entity.Get<Shortcut>() != null;

    public static bool IsCostly(Element element) => element.Entity.Get<Control>() is { IsCostly: true };

    public static bool IsChosen(Element element) => element.Entity.Get<Control>() is { IsChosen: true };

    public static bool CoversScreen(Element element)
    {
        var (box, screen) = (element.ScreenBox, Runtime.Current.Screen);
        return box is { X: < 1, Y: < 1 } && box.Right > screen.Width - 1 && box.Top > screen.Height - 1;
    }

    /// <summary>Collects the controls; false while the player steers.</summary>
    public bool Look()
    {
        Controls.Clear();
        Ground = null;
        var list = owner.RefreshList();
        for (var i = list.Count - 1; i >= 0; i--)
        {
            var element = list[i].Element;
            if (Touches.Takes<ISteered>(element.Entity))
                return false;
            if (!list[i].TakesTouches)
                continue;
            var isPressable = Touches.Takes<IPointerClick>(element.Entity) && element.Entity.Get<Control>() is null or { IsLive: true, IsInteractable: true }
                && element.Graphic is not RichText;   // a press on such a text depends on the word that is touched
            var isCover = (element.Graphic is { TakesTouches: true } || Touches.Takes<IPressArea>(element.Entity)) && CoversScreen(element);
            if ((isPressable && (!isCover || Controls.Count == 0 || LeadsOn(element))) || IsOnlyRead(element))
                Controls.Add(element);
            if (!isCover)
                continue;
            Ground = element;
            break;
        }
        return true;
    }

    /// <summary>
    /// The control where the focus begins: the golden button, else the chosen tab, else the first control from the upper left. A way out comes after these, and what
    /// costs something last of all.
    /// </summary>
    public Element? FindFirst()
    {
        var free = Controls.FindAll(element => !IsCostly(element) && !IsOnlyRead(element));
        var corner = new Vector2(float.MaxValue, 0);   // the upper left corner of all controls; with that of the screen, the order would change while a view is still growing
        foreach (var element in Controls)
            corner = new Vector2(MathF.Min(corner.X, element.ScreenBox.X), MathF.Max(corner.Y, element.ScreenBox.Top));
        return free.Find(element => element.Entity.Get<Image>()?.Sprite?.Name == MainButton && IsSeen(element))
            ?? free.Find(LeadsOn)
            ?? Nearest(free.FindAll(IsChosen), corner)
            ?? Nearest(free.FindAll(static element => !LeadsOut(element)), corner)
            ?? free.Find(LeadsOut)
            ?? Nearest(Controls, corner);
    }

    /// <summary>The control that is nearest to a place, of those that neither cost anything nor lead out of the view.</summary>
    public Element? FindNear(Vector2 place) => Nearest(Controls.FindAll(element => !IsCostly(element) && !LeadsOut(element) && !IsOnlyRead(element)), place);

    /// <summary>After the player has scrolled an element out of sight: the control of its list that is nearest and can be seen. Else null.</summary>
    public Element? FindInList(Element gone)
    {
        var (list, place) = (gone.Entity.GetInParents<ScrollView>(), gone.ScreenBox.Center);
        if (list == null || list.Viewport.ScreenBox.Contains(place) || IsSeen(gone))
            return null;   // a list can show its content beyond its edges
        var seen = Controls.FindAll(element => element.Entity.GetInParents<ScrollView>() == list && IsSeen(element));
        return Nearest(seen.FindAll(static element => !IsCostly(element)), place) ?? Nearest(seen, place);
    }

    /// <summary>Whether the element can be reached: a scroll view can show what it hides now, but no other view may cover it.</summary>
    public bool IsFree(Element element)
    {
        if (element.Entity.GetInParents<ScrollView>() is { } scroll && !scroll.Viewport.ScreenBox.Contains(element.ScreenBox.Center))
            return true;
        return IsSeen(element);
    }

    public bool IsSeen(Element element) => touches.Find(element.ScreenBox.Center, out _) == element.Entity;

    // Whether it is a list that scrolls and in which nothing can be pressed. The arrows scroll it.
    private bool IsOnlyRead(Element element) => element.Entity.Get<ScrollView>() is { Range: > 1 } list && !HasControl(list);

    // Apart from the above, which is asked for each element on the screen and must not allocate.
    private bool HasControl(ScrollView list) =>
        Controls.Exists(control => control.Entity != list.Entity && control.Entity.GetInParents<ScrollView>() == list);

    private static bool LeadsOut(Element element) =>
        element.Entity.Get<Shortcut>() is { } shortcut && Array.IndexOf(shortcut.Keys, Key.Escape) >= 0;

    private Element? Nearest(List<Element> elements, Vector2 place)
    {
        elements.Sort((one, other) => Vector2.DistanceSquared(one.ScreenBox.Center, place)
            .CompareTo(Vector2.DistanceSquared(other.ScreenBox.Center, place)));
        return elements.Find(IsSeen) ?? elements.Find(IsFree);
    }
}
