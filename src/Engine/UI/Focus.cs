using System.Numerics;
using Engine.Drawing;
using Engine.Input;

namespace Engine.UI;

/// <summary>
/// Marks a component that arrow keys and sticks steer, such as the hero's joystick. While no view covers it, these keys don't move the focus.
/// </summary>
public interface ISteered;

/// <summary>
/// Lets the player use the interface by arrow keys or game pad: they move a frame from control to control, and Enter, Space or the lowest of the pad's four
/// round buttons presses the control inside the frame. The focus stays within the topmost view that covers the screen.
/// </summary>
public sealed class Focus
{
    private const string MainButton = "ui/button-gold";   // the sprite of the button that takes the player to the next step; each view has at most one
    private const float Quiet = 0.3f;
    private const float QuietAfterSteering = 1.2f;   // seconds without presses: a player who was just dashing in a fight first has to see the new view
    private const int Pointer = -2;   // the id of the pointer that presses for the focus; mouse and fingers have other ids

    private readonly UserInterface owner;
    private readonly Touches touches;
    private readonly InputDevices input;
    private readonly List<Element> reachable = [];
    private readonly List<Element> left = [];   // the controls that had the focus in views which another view has covered since
    private Repeater<Vector2> repeater;
    private Sprite? frame;
    private float sinceCheck;
    private Element? ground;   // the view that covers the whole screen behind all controls that can be reached now
    private (Element? Ground, Vector2 Place) last;   // the view and the place on the screen where the focus was last
    private float quietLeft;
    private bool wasSteering;
    private bool isHidden;   // whether the frame is hidden, because the player has used mouse or fingers since the last key

    internal Focus(UserInterface owner, Touches touches, InputDevices input) =>
        (this.owner, this.touches, this.input) = (owner, touches, input);

    /// <summary>The control that Enter would press. After mouse or fingers, the first key only makes the frame visible.</summary>
    public Element? Current { get; private set; }

    private bool IsFollowed => input.LastUsed is InputDevice.Keyboard or InputDevice.Pad;

    private bool IsShown => Current.Exists() && Current!.Entity.ActiveInHierarchy && IsFollowed;

    public void Set(Element? element) => (Current, isHidden) = (element, false);

    /// <summary>False while a view covers the component that the player steers.</summary>
    internal bool LetsSteer()
    {
        var list = owner.RefreshList();
        for (var i = list.Count - 1; i >= 0; i--)
        {
            var element = list[i].Element;
            if (Touches.Takes<ISteered>(element.Entity))
                return true;
            if (element.Graphic is { TakesTouches: true } && list[i].TakesTouches && CoversScreen(element))
                return false;
        }
        return true;
    }

    /// <param name="seconds">the time since the last call</param>
    /// <param name="taken">keys to which shortcuts have reacted in this frame</param>
    internal void Run(float seconds, List<Enum> taken)
    {
        if (input.Keys.WentUp(Key.Enter) || input.Keys.WentUp(Key.Space) || input.Pad.WentUp(PadButton.South))
            touches.ReleaseKey(Pointer);   // before the next press is handled, because a slow frame can contain both this release and that press
        Follow(seconds, IsPress(taken));
        if (!input.Keys.IsDown(Key.Enter) && !input.Keys.IsDown(Key.Space) && !input.Pad.IsDown(PadButton.South))
            touches.ReleaseKey(Pointer);
    }

    internal void Draw(Batch batch)
    {
        if (!IsShown || HasOwnSign(Current!) || SpansScreen(Current!))
            return;
        frame ??= Runtime.Current.Sprites.Find("ui/card-selected");
        var pulse = 8 + (3 * MathF.Sin((float)Runtime.Current.Clock.RealTime * 5));
        if (frame != null)
            batch.DrawSliced(frame, Matrix3x2.Identity, Current!.ScreenBox.Grown(pulse), Color.White, 0.6f);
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
        if (!FindReachable())
            return;
        if (!CheckCurrent() || isHidden)
        {
            isHidden = false;
            isPress &= Current != null && LeadsOn(Current);   // the first press only shows where the focus is, unless a click anywhere would do the same
            quietLeft = wasSteering ? QuietAfterSteering : 0;   // presses are ignored for a moment, because keys from the fight may still be held
        }
        else if (step != Vector2.Zero && Current!.Entity.Get<Slider>() is { IsInteractable: true } slider && step.X != 0)
            slider.Value += step.X * (slider.Most - slider.Least) / 20;
        else if (step != Vector2.Zero)
            Move(step);
        if (isPress && Current != null && quietLeft <= 0)
        {
            touches.PressKey(Pointer, Current.Entity);
            Current = reachable.Find(LeadsOn) ?? Current;   // goes back to the button that leads on, for example after a look at a detail
        }
        reachable.Clear();
    }

    /// <summary>Moves the focus into a view that has opened, and back when it closes.</summary>
    private void KeepUp(float seconds)
    {
        const float Often = 0.15f;
        quietLeft = MathF.Max(0, quietLeft - seconds);
        isHidden = !IsFollowed;
        if ((sinceCheck += seconds) < Often || !IsFollowed)
            return;
        sinceCheck = 0;
        var steers = !FindReachable();
        if (!steers && reachable.Count == 0)
            return;   // no control can be reached: the views are just changing, or there is only something to watch
        if (steers)
            Current = null;
        else if ((Current != null || wasSteering) && !CheckCurrent())
            quietLeft = wasSteering ? QuietAfterSteering : Quiet;
        wasSteering = steers;
        reachable.Clear();
    }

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

    /// <summary>Collects all controls that can be pressed, from the top down to the view that covers the screen; false while the player steers.</summary>
    private bool FindReachable()
    {
        reachable.Clear();
        ground = null;
        var list = owner.RefreshList();
        for (var i = list.Count - 1; i >= 0; i--)
        {
            var element = list[i].Element;
            if (Touches.Takes<ISteered>(element.Entity))
                return false;
            if (!list[i].TakesTouches)
                continue;
            var isPressable = Touches.Takes<IPointerClick>(element.Entity) && element.Entity.Get<Control>()?.IsInteractable != false
                && element.Graphic is not RichText;   // a press on such a text depends on the word that is touched
            var isCover = (element.Graphic is { TakesTouches: true } || Touches.Takes<IPressArea>(element.Entity)) && CoversScreen(element);
            if (isPressable && (!isCover || reachable.Count == 0 || LeadsOn(element)))
                reachable.Add(element);
            if (!isCover)
                continue;
            ground = element;
            break;
        }
        return true;
    }

    // Whether the element covers the screen and a click anywhere on it leads to the next step. Popups that close by a click beside them have a button with
    // the same keys instead.
    private static bool LeadsOn(Element element) => CoversScreen(element) && element.Entity.Get<Shortcut>() != null;

    private static bool LeadsOut(Element element) =>
        element.Entity.Get<Shortcut>() is { } shortcut && Array.IndexOf(shortcut.Keys, Key.Escape) >= 0;

    private static bool IsCostly(Element element) => element.Entity.Get<Control>() is { IsCostly: true };

    private static bool CoversScreen(Element element)
    {
        var (box, screen) = (element.ScreenBox, Runtime.Current.Screen);
        return box is { X: < 1, Y: < 1 } && box.Right > screen.Width - 1 && box.Top > screen.Height - 1;
    }

    /// <summary>Checks that the focus is on a reachable control; false when it had to be placed anew.</summary>
    private bool CheckCurrent()
    {
        var before = last;
        last.Ground = ground;
        if (Current != null && reachable.Contains(Current))
        {
            last.Place = Current.ScreenBox.Center;
            return true;
        }
        if (Current.Exists() && Current!.Entity.ActiveInHierarchy)
            left.Add(Current);
        var gone = Current;
        Current = null;
        for (var i = left.Count - 1; i >= 0 && Current == null; i--)
        {
            if (!left[i].Exists() || reachable.Contains(left[i]))
            {
                Current = left[i].Exists() ? left[i] : null;
                left.RemoveAt(i);
            }
        }
        var isForSale = reachable.RemoveAll(IsCostly) > 0;   // costly controls are left out: a player who hurries on with a key must not buy by accident
        if (gone != null && !gone.Exists() && ground == before.Ground)
            Current ??= reachable.Find(LeadsOn) ?? Nearest(before.Place);
        Current ??= reachable.Find(element => element.Entity.Get<Image>()?.Sprite?.Name == MainButton && IsSeen(element))
            ?? reachable.Find(LeadsOn)
            ?? (isForSale ? reachable.Find(LeadsOut) : null)
            ?? Nearest(new Vector2(Runtime.Current.Screen.Width * 0.55f, Runtime.Current.Screen.Height * 0.3f));
        return false;
    }

    private Element? Nearest(Vector2 place)
    {
        reachable.Sort((one, other) => Vector2.DistanceSquared(one.ScreenBox.Center, place)
            .CompareTo(Vector2.DistanceSquared(other.ScreenBox.Center, place)));
        return reachable.Find(IsSeen) ?? reachable.Find(IsFree);
    }

    private void Move(Vector2 step)
    {
        var from = Current!.ScreenBox;
        var list = FindList(Current, step);
        reachable.Remove(Current);
        reachable.Sort((one, other) => Distance(from, one.ScreenBox, step).CompareTo(Distance(from, other.ScreenBox, step)));
        // The focus leaves a scrolling list only at its end. Elements that are scrolled out of sight in other lists come last, because they can't be seen.
        if ((reachable.Find(element => list != null && FindList(element, step) == list && IsAhead(element) && IsFree(element))
            ?? reachable.Find(element => IsAhead(element) && IsSeen(element))
            ?? reachable.Find(element => IsAhead(element) && IsFree(element))
            ?? reachable.Find(LeadsOn)) is not { } next)
        {
            return;
        }
        if (next.Entity.GetInParents<ScrollView>() is { } scroll)
        {
            next = FindOnTop(next, scroll);
            scroll.Show(next);
        }
        Current = next;

        bool IsAhead(Element element) => Distance(from, element.ScreenBox, step) < float.MaxValue && !CoversScreen(element);
    }

    /// <summary>The control that a finger would reach in the middle of the element after the list has scrolled to it.</summary>
    private Element FindOnTop(Element element, ScrollView scroll)
    {
        var (list, place) = (owner.RefreshList(), element.ScreenBox.Center);
        for (var i = list.Count - 1; i >= 0; i--)
        {
            var other = list[i].Element;
            if (other.ScreenBox.Contains(place) && other.Entity.GetInParents<ScrollView>() == scroll && reachable.Contains(other))
                return other;
        }
        return element;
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

    // Whether the element can be reached: a scroll view can show what it hides now, but no other view may cover it.
    private bool IsFree(Element element)
    {
        if (element.Entity.GetInParents<ScrollView>() is { } scroll && !scroll.Viewport.ScreenBox.Contains(element.ScreenBox.Center))
            return true;
        return IsSeen(element);
    }

    private bool IsSeen(Element element) => touches.Find(element.ScreenBox.Center, out _) == element.Entity;

    // The distance in a direction. Distance to the side counts more than distance ahead, and elements behind don't count at all.
    private static float Distance(in Rect from, in Rect to, Vector2 step)
    {
        var between = to.Center - from.Center;
        var (ahead, aside) = step.X != 0 ? (between.X * step.X, between.Y) : (between.Y * step.Y, between.X);
        if (ahead < 4)
            return float.MaxValue;
        var gap = step.X != 0
            ? MathF.Max(to.Y - from.Top, from.Y - to.Top)
            : MathF.Max(to.X - from.Right, from.X - to.Right);
        return ahead + (4 * MathF.Max(0, gap)) + (0.3f * MathF.Abs(aside));
    }
}
