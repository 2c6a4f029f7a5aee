using System.Numerics;
using Engine.Drawing;
using Engine.Input;

namespace Engine.UI;

/// <summary>
/// Marks a component that arrow keys and sticks steer, such as the hero's joystick. While no view covers it, these keys don't move the focus.
/// </summary>
public interface ISteered;

/// <summary>
/// Marks a component whose controls stand for something in the world behind the views, such as a place on a map. From a button the arrows lead there only when no
/// other button lies that way.
/// </summary>
public interface IInWorld;

/// <summary>
/// Lets the player use the interface by arrow keys or game pad: they move a frame from control to control, and Enter, Space or the lowest of the pad's four
/// round buttons presses the control inside the frame. The focus stays within the topmost view that covers the screen.
/// </summary>
public sealed class Focus
{
    private const float Quiet = 0.3f;
    private const float QuietAfterSteering = 1.2f;   // seconds without presses: a player who was just dashing in a fight first has to see the new view
    private const float Echo = 1;   // a press so soon after a talk or a show still belongs to it
    private const int Pointer = -2;   // the id of the pointer that presses for the focus; mouse and fingers have other ids

    private readonly UserInterface owner;
    private readonly Touches touches;
    private readonly InputDevices input;
    private readonly Reach reach;
    private readonly List<Element> left = [];   // the controls that had the focus in views which another view has covered since
    private Repeater<Vector2> repeater;
    private Sprite? frame;
    private float sinceCheck;
    private (Element? Ground, Vector2 Place, bool IsTalk) last;   // the view and the place on the screen where the focus was last
    private Element? chosen;   // the chosen tab, while it has the focus
    private (Element? Element, Element? For) standIn;   // what has the focus until the control that was pressed can be pressed again
    private float quietLeft;
    private bool wasSteering;
    private bool isHidden;   // while the frame is hidden, the first press only shows it
    private float hiddenLeft;
    private double askedAt = double.MinValue;   // when the player last asked for a view in the middle of a fight

    internal Focus(UserInterface owner, Touches touches, InputDevices input)
    {
        (this.owner, this.touches, this.input) = (owner, touches, input);
        reach = new Reach(owner, touches);
        Tabs = new TabKeys(touches, input);
    }

    /// <summary>The control that Enter would press. After mouse or fingers, the first key only makes the frame visible.</summary>
    public Element? Current { get; private set; }

    internal TabKeys Tabs { get; }

    private bool IsFollowed => input.LastUsed is InputDevice.Keyboard or InputDevice.Pad;

    private bool IsShown => !isHidden && Current.Exists() && Current.Entity.ActiveInHierarchy && IsFollowed;

    private static double Now => Runtime.Current.Clock.RealTime;

    /// <summary>Puts the focus on a control, unless a press would cost something there.</summary>
    public void Set(Element? element)
    {
        if (element != null && Reach.IsCostly(element))
            return;
        if (element != null && Current.Exists() && FindView(Current) != FindView(element))
            left.Add(Current);
        (Current, isHidden) = (element, false);
    }

    /// <summary>False while a view covers the component that the player steers.</summary>
    internal bool LetsSteer()
    {
        var list = owner.RefreshList();
        for (var i = list.Count - 1; i >= 0; i--)
        {
            var element = list[i].Element;
            if (Touches.Takes<ISteered>(element.Entity))
                return true;
            if (element.Graphic is { TakesTouches: true } && list[i].TakesTouches && Reach.CoversScreen(element))
                return false;
        }
        return true;
    }

    /// <summary>Called after a control was clicked. When that has opened a view in the middle of a fight, the player need not wait there.</summary>
    internal void NoteClick()
    {
        if (wasSteering && !LetsSteer())
            askedAt = Now;
    }

    /// <param name="seconds">the time since the last call</param>
    /// <param name="taken">keys to which shortcuts have reacted in this frame</param>
    internal void Run(float seconds, List<Enum> taken)
    {
        if (input.Keys.WentUp(Key.Enter) || input.Keys.WentUp(Key.Space) || input.Pad.WentUp(PadButton.South))
            touches.ReleaseKey(Pointer);   // before the next press is handled, because a slow frame can contain both this release and that press
        if (input.Keys.WentDown(Key.Escape) || input.Pad.WentDown(PadButton.Menu))
            askedAt = Now;
        if (Tabs.IsAsked(taken) && reach.Look())
        {
            Tabs.Follow(reach.Controls);
            if (Tabs.Run(taken) is { } tab)
                (Current, isHidden) = (tab, false);   // what had the focus may belong to another tab now
            return;
        }
        Follow(seconds, IsPress(taken));
        if (!input.Keys.IsDown(Key.Enter) && !input.Keys.IsDown(Key.Space) && !input.Pad.IsDown(PadButton.South))
            touches.ReleaseKey(Pointer);
    }

    internal void Draw(Batch batch)
    {
        if (!IsShown || HasOwnSign(Current!) || SpansScreen(Current!) || !touches.IsFree(Current!.Entity))
            return;   // a view that has just covered the control takes the focus a moment later
        frame ??= Runtime.Current.Sprites.Find("ui/card-selected");
        var pulse = 8 + (3 * MathF.Sin((float)Now * 5));
        var face = Current!.Entity.Get<Control>() is { } control ? Highlight.FindFace(control)?.Element : null;
        if (frame != null)
            batch.DrawSliced(frame, Matrix3x2.Identity, (face ?? Current!).ScreenBox.Grown(pulse), Color.White, 0.6f);
    }

    // Whether a control already shows which button presses it, so that it needs no frame.
    private static bool HasOwnSign(Element element) =>
        element.Entity.Get<Shortcut>() is { } shortcut && Array.IndexOf(shortcut.Buttons, PadButton.South) >= 0;

    // Whether a control fills the screen. It needs no frame, because a press anywhere reaches it.
    private static bool SpansScreen(Element element) => element.ScreenBox.Width > 0.9f * Runtime.Current.Screen.Width;

    private bool IsPress(List<Enum> taken) =>
        (input.Keys.WentDown(Key.Enter) && !taken.Contains(Key.Enter)) || (input.Keys.WentDown(Key.Space) && !taken.Contains(Key.Space))
        || (input.Pad.WentDown(PadButton.South) && !taken.Contains(PadButton.South));

    private void Follow(float seconds, bool isPress)
    {
        var step = ReadStep(seconds);
        if (step == Vector2.Zero && !isPress)
        {
            KeepUp(seconds);
            return;
        }
        if (!reach.Look())
            return;
        if (!CheckCurrent() || isHidden)
        {
            isPress &= Current != null && Reach.LeadsOn(Current);   // the first press only shows where the focus is, unless a click anywhere would do the same
            quietLeft = IsFightOver ? QuietAfterSteering : hiddenLeft > 0 ? Quiet : 0;   // presses are ignored for a moment, because keys from the fight may still be held
            (isHidden, hiddenLeft) = (false, 0);
        }
        else if (step.X != 0 && Current!.Entity.Get<Slider>() is { IsInteractable: true } slider)
            slider.Value += step.X * (slider.Most - slider.Least) / 20;
        else if (Current!.Entity.Get<ScrollView>() is { } list && list.HasMore(step))
            list.TurnWheel(step);
        else if (step != Vector2.Zero)
            Move(step);
        if (isPress && Current != null && quietLeft <= 0)
        {
            standIn = default;
            touches.PressKey(Pointer, Current.Entity);
            Current = reach.Controls.Find(Reach.LeadsOn) ?? Current;   // goes back to the button that leads on, for example after a look at a detail
        }
        reach.Controls.Clear();
    }

    /// <summary>Moves the focus into a view that has opened, and back when it closes.</summary>
    private void KeepUp(float seconds)
    {
        const float Often = 0.15f;
        quietLeft = MathF.Max(0, quietLeft - seconds);
        if (!IsFollowed)
            (isHidden, hiddenLeft) = (true, 0);
        else if (isHidden && (hiddenLeft -= seconds) <= 0)
            isHidden = false;
        if ((sinceCheck += seconds) < Often || !IsFollowed)
            return;
        sinceCheck = 0;
        var steers = !reach.Look();
        Tabs.Follow(reach.Controls);
        if (!steers && reach.Controls.Count == 0)
            return;   // no control can be reached: the views are just changing, or there is only something to watch
        if (steers)
            (Current, last.IsTalk) = (null, false);
        else if ((Current != null || wasSteering) && !CheckCurrent())
            quietLeft = IsFightOver ? QuietAfterSteering : Quiet;
        wasSteering = steers;
        reach.Controls.Clear();
    }

    // Whether a view has come in the middle of a fight, and the player has not asked for it.
    private bool IsFightOver => wasSteering && Now - askedAt > Echo;

    private Vector2 ReadStep(float seconds)
    {
        var pull = new Vector2(
            Pull(Key.Right, PadButton.Right) - Pull(Key.Left, PadButton.Left),
            Pull(Key.Up, PadButton.Up) - Pull(Key.Down, PadButton.Down));
        if (pull == Vector2.Zero && input.LeftStick.LengthSquared() > 0.36f)
            pull = input.LeftStick;
        var step = pull == Vector2.Zero ? pull
            : MathF.Abs(pull.X) > MathF.Abs(pull.Y) ? new Vector2(MathF.Sign(pull.X), 0) : new Vector2(0, MathF.Sign(pull.Y));
        return repeater.Counts(step, seconds) ? step : Vector2.Zero;
    }

    private int Pull(Key key, PadButton button) =>
        input.Keys.IsDown(key) || input.Keys.WentDown(key) || input.Pad.IsDown(button) || input.Pad.WentDown(button) ? 1 : 0;

    /// <summary>Checks that the focus is on a reachable control; false when it had to be placed anew.</summary>
    private bool CheckCurrent()
    {
        var before = last;
        last.Ground = reach.Ground;
        if (Current != standIn.Element)
        {
            standIn = default;   // the player has moved on
        }
        else if (Current != null && reach.Controls.Contains(standIn.For!))
        {
            left.Add(standIn.For!);
            Current = null;
        }
        var isLeft = Current.Exists() && Current == chosen && !Reach.IsChosen(Current);   // something else than the focus has led to another tab
        chosen = null;
        if (!isLeft && Current != null && reach.Controls.Contains(Current))
        {
            if (reach.FindInList(Current) is { } near)
            {
                Current = near;
                hiddenLeft = Reach.IsCostly(near) ? float.PositiveInfinity : 0;
                isHidden = hiddenLeft > 0;
                return false;
            }
            chosen = Reach.IsChosen(Current) ? Current : null;
            (last.Place, last.IsTalk) = (Current.ScreenBox.Center, Reach.LeadsOn(Current) || HasOwnSign(Current));
            return true;
        }
        if (Current.Exists() && Current.Entity.ActiveInHierarchy && !isLeft)
            left.Add(Current);
        var gone = Current;
        Current = null;
        for (var i = left.Count - 1; i >= 0 && Current == null; i--)
        {
            if (!left[i].Exists() || reach.Controls.Contains(left[i]))
            {
                Current = left[i].Exists() ? left[i] : null;
                left.RemoveAt(i);
            }
        }
        standIn = default;
        if (Current == null && gone != null && !isLeft && reach.Ground == before.Ground && (!gone.Exists() || FindView(gone) is { IsLive: true }))
        {
            Current = reach.Controls.Find(Reach.LeadsOn) ?? reach.FindNear(before.Place) ?? reach.FindFirst();
            standIn = (Current, gone);
            if (Current != null)
                left.Remove(gone);
        }
        Current ??= reach.FindFirst();
        // Hides the frame where a press too many would decide something: for a moment after a talk or a show, and on what costs something until the player presses
        // a key.
        hiddenLeft = Current == null || Reach.LeadsOn(Current) ? 0 : Reach.IsCostly(Current) ? float.PositiveInfinity : before.IsTalk ? Echo : 0;
        (isHidden, last.IsTalk) = (hiddenLeft > 0, false);
        return false;
    }

    private static Canvas? FindView(Element part)
    {
        var canvas = part.Entity.GetInParents<Canvas>();
        while (canvas is { IsOutermost: false })
            canvas = canvas.Entity.Parent?.GetInParents<Canvas>();
        return canvas;
    }

    private void Move(Vector2 step)
    {
        var (from, controls) = (Current!.ScreenBox, reach.Controls);
        var list = FindList(Current, step);
        var isOnButton = !IsInWorld(Current) && Current.Entity.Get<Control>() is not { IsTab: true };
        controls.Remove(Current);
        controls.Sort((one, other) => Distance(from, one.ScreenBox, step).CompareTo(Distance(from, other.ScreenBox, step)));
        // The focus leaves a scrolling list only at its end. Elements that are scrolled out of sight in other lists come last, because they can't be seen.
        if ((controls.Find(element => list != null && FindList(element, step) == list && IsAhead(element) && reach.IsFree(element))
            ?? controls.Find(element => isOnButton && IsAhead(element) && reach.IsSeen(element) && !IsInWorld(element) && IsStraightAhead(from, element.ScreenBox, step))
            ?? controls.Find(element => IsAhead(element) && reach.IsSeen(element))
            ?? controls.Find(element => IsAhead(element) && reach.IsFree(element))
            ?? controls.Find(Reach.LeadsOn)) is not { } next)
        {
            return;
        }
        if (next.Entity.GetInParents<ScrollView>() is { } scroll && scroll.Entity != next.Entity)
        {
            next = FindOnTop(next, scroll);
            scroll.Show(FindCard(next, scroll));
            scroll.Show(next);
        }
        Current = next;

        bool IsAhead(Element element) => Distance(from, element.ScreenBox, step) < float.MaxValue && !Reach.CoversScreen(element);
    }

    private static bool IsInWorld(Element element)
    {
        for (var around = element.Entity; around != null; around = around.Parent)
        {
            if (Touches.Takes<IInWorld>(around))
                return true;
        }
        return false;
    }

    /// <summary>The control that a finger would reach in the middle of the element after the list has scrolled to it.</summary>
    private Element FindOnTop(Element element, ScrollView scroll)
    {
        var (list, place) = (owner.RefreshList(), element.ScreenBox.Center);
        for (var i = list.Count - 1; i >= 0; i--)
        {
            var other = list[i].Element;
            if (other.ScreenBox.Contains(place) && other.Entity.GetInParents<ScrollView>() == scroll && reach.Controls.Contains(other))
                return other;
        }
        return element;
    }

    /// <summary>The largest part of the list around the element that can be seen as a whole, so that a price comes into sight together with its goods.</summary>
    private static Element FindCard(Element element, ScrollView scroll)
    {
        var card = element;
        for (var around = element.Entity.Parent; around != null && around != scroll.Content.Entity && around != scroll.Entity; around = around.Parent)
        {
            if (around.Get<Element>() is not { } larger)
                continue;
            if (larger.Width > scroll.Viewport.Width || larger.Height > scroll.Viewport.Height)
                break;
            card = larger;
        }
        return card;
    }

    /// <summary>The nearest list around the element that scrolls in that direction.</summary>
    private static ScrollView? FindList(Element element, Vector2 step)
    {
        for (var around = element.Entity; around != null; around = around.Parent)
        {
            if (around.Get<ScrollView>() is { } list && list.IsVertical == (step.Y != 0))
                return list;
        }
        return null;
    }

    // The distance in a direction. Distance to the side counts more than distance ahead, and elements behind don't count at all.
    private static float Distance(in Rect from, in Rect to, Vector2 step)
    {
        const float SameRow = 8;   // the chosen one of some tabs is a little higher than the others
        var between = to.Center - from.Center;
        var (ahead, aside) = step.X != 0 ? (between.X * step.X, between.Y) : (between.Y * step.Y, between.X);
        return ahead < SameRow ? float.MaxValue : ahead + (4 * MathF.Max(0, GapBeside(from, to, step))) + (0.3f * MathF.Abs(aside));
    }

    private static bool IsStraightAhead(in Rect from, in Rect to, Vector2 step) => GapBeside(from, to, step) < Vector2.Dot(to.Center - from.Center, step) / 2;

    private static float GapBeside(in Rect from, in Rect to, Vector2 step) => step.X != 0
        ? MathF.Max(to.Y - from.Top, from.Y - to.Top)
        : MathF.Max(to.X - from.Right, from.X - to.Right);
}
