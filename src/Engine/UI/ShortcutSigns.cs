using System.Numerics;
using Engine.Drawing;
using Engine.Input;

namespace Engine.UI;

/// <summary>Shows beside each control which key or button of the current device presses it.</summary>
internal sealed class ShortcutSigns(Touches touches, InputDevices input)
{
    private const float Size = 40;

    private static readonly Dictionary<PadButton, string> padSigns = new()
    {
        [PadButton.South] = "ui/pad-south",
        [PadButton.East] = "ui/pad-east",
        [PadButton.West] = "ui/pad-west",
        [PadButton.North] = "ui/pad-north",
        [PadButton.LeftShoulder] = "ui/pad-bumper-left",
        [PadButton.RightShoulder] = "ui/pad-bumper-right",
        [PadButton.LeftTrigger] = "ui/pad-trigger-left",
        [PadButton.RightTrigger] = "ui/pad-trigger-right",
        [PadButton.Up] = "ui/pad-cross-up",
        [PadButton.Down] = "ui/pad-cross-down",
        [PadButton.Left] = "ui/pad-cross-left",
        [PadButton.Right] = "ui/pad-cross-right",
        [PadButton.Menu] = "ui/pad-menu",
        [PadButton.View] = "ui/pad-view",
    };

    private int next;
    private Color color;   // the colour of the signs, with the opacity of the control to which they belong

    public void Draw(Batch batch, List<Shortcut> shortcuts, TabKeys tabs)
    {
        color = Color.White;
        if (input.LastUsed == InputDevice.Pad)
        {
            foreach (var (place, button) in tabs.FindSigns())
                DrawSign(batch, place, padSigns[button]);
        }
        if (shortcuts.Count == 0 || input.LastUsed == InputDevice.Touch)
            return;
        next = (next + 1) % shortcuts.Count;   // checking whether a control is covered is slow, so only one is checked in each frame
        var isPicture = batch.Atlas.IsExact;   // a single picture, such as a screenshot, has no later frames, so everything is checked for it
        for (var i = 0; i < shortcuts.Count; i++)
        {
            var shortcut = shortcuts[i];
            if (shortcut.Entity.Get<Element>() is not { } element || shortcut.Entity.Get<Control>()?.IsInteractable == false)
                continue;
            var box = element.ScreenBox;
            if (box.Width >= Runtime.Current.Screen.Width)
                continue;   // the control fills the screen: a press anywhere reaches it, so it needs no sign
            var place = PlaceBeside(box);
            if (i == next || isPicture || !shortcut.IsChecked)
                (shortcut.IsChecked, shortcut.IsReachable) = (true, touches.IsFree(shortcut.Entity) && touches.CanReach(shortcut.Entity, PlaceWithin(box, place)));
            if (!shortcut.IsReachable)
                continue;
            color = Color.White.WithAlpha(OpacityOf(shortcut.Entity));
            if (shortcut.Held > 0)
            {
                var face = box.Grown(-8);
                batch.Fill(Matrix3x2.Identity, face with { Width = face.Width * MathF.Min(1, shortcut.Held) }, color.WithAlpha(color.A * 0.45f), corner: 12);
            }
            if (input.LastUsed == InputDevice.Keyboard && shortcut.Keys.Length > 0)
                DrawKey(batch, place, input.KeyNames[shortcut.Keys[0]]);
            else if (input.LastUsed == InputDevice.Pad && shortcut.Buttons.Length > 0)
                DrawSign(batch, place, padSigns.GetValueOrDefault(shortcut.Buttons[0]));
            else if (input.LastUsed == InputDevice.Mouse && shortcut.MouseButtons.Length > 0)
                DrawSign(batch, place, "ui/mouse-right");
        }
    }

    // The place of a sign: below round controls and at the end of long ones, so that pictures and words stay visible.
    private static Vector2 PlaceBeside(in Rect box)
    {
        var isLong = box.Width > box.Height * 2;
        return Vector2.Max(new Vector2(isLong ? box.Max.X - Size : box.Center.X, box.Y - (isLong ? 0 : Size / 4)), new Vector2(Size / 2));
    }

    // The place on the control next to its sign. What covers it would have the sign lying on top.
    private static Vector2 PlaceWithin(in Rect box, Vector2 sign) => Vector2.Lerp(Vector2.Clamp(sign, box.Min, box.Max), box.Center, 0.1f);

    private static float OpacityOf(Entity? control)
    {
        var opacity = 1f;
        for (; control != null; control = control.Parent)
            opacity *= control.Get<CanvasGroup>()?.Opacity ?? 1;
        return opacity;
    }

    private void DrawKey(Batch batch, Vector2 place, string name)
    {
        const float Letters = 20;
        if (Runtime.Current.Sprites.Find("ui/key") is not { } key)
            return;
        var font = Runtime.Current.Fonts.Bold;
        var width = font.Measure(name, Letters);
        batch.DrawSliced(key, Matrix3x2.Identity, Rect.Around(place, new Vector2(MathF.Max(Size, width + 24), Size)), color, 0.65f);
        batch.DrawText(font, name, Matrix3x2.Identity, place + new Vector2(-width / 2, 3 - (Letters * 0.355f)), new TextStyle(Letters, TextStyle.Ink.WithAlpha(color.A)));
    }

    private void DrawSign(Batch batch, Vector2 place, string? name)
    {
        if (name != null && Runtime.Current.Sprites.Find(name) is { } sign)
            batch.Draw(sign, Matrix3x2.Identity, Rect.Around(place, sign.Size * (Size / sign.Size.Y)), color);
    }
}
