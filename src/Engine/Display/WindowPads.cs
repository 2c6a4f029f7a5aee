using System.Numerics;
using Engine.Input;
using Microsoft.Xna.Framework.Input;

namespace Engine.Display;

/// <summary>Reads the game pad that the player uses. When there are several, the one last touched counts.</summary>
internal sealed class WindowPads(InputDevices devices)
{
    private readonly bool[] areUsed = new bool[GamePad.MaximumGamePadCount];
    private int inHand;
    private bool isThere;
    private Buttons down;
    private float shake;

    /// <param name="isInFront">false while another window has the player's input</param>
    public void Read(bool isInFront)
    {
        FindInHand();
        var pad = GamePad.GetState(inHand, GamePadDeadZone.None);
        if (isThere && !pad.IsConnected)
            devices.LosePad();
        isThere = pad.IsConnected;
        if (!isInFront)
            pad = default;
        devices.LeftStick = new Vector2(pad.ThumbSticks.Left.X, pad.ThumbSticks.Left.Y);
        devices.RightStick = new Vector2(pad.ThumbSticks.Right.X, pad.ThumbSticks.Right.Y);
        foreach (var (button, name) in KeyPlaces.PadButtons)
        {
            var isDown = pad.IsButtonDown(button);
            if (isDown != ((down & button) != 0))
                devices.Pad.Set(name, isDown);
            down = isDown ? down | button : down & ~button;
        }
        Shake(devices.PadShake);
    }

    private void FindInHand()
    {
        for (var i = 0; i < areUsed.Length; i++)
        {
            var isUsed = IsUsed(GamePad.GetState(i, GamePadDeadZone.None));
            if (isUsed && !areUsed[i] && i != inHand)
            {
                Shake(0);
                inHand = i;
            }
            areUsed[i] = isUsed;
        }
    }

    private static bool IsUsed(in GamePadState pad)
    {
        const float Pushed = 0.5f;
        if (pad.ThumbSticks.Left.Length() > Pushed || pad.ThumbSticks.Right.Length() > Pushed)
            return true;
        foreach (var (button, _) in KeyPlaces.PadButtons)
        {
            if (pad.IsButtonDown(button))
                return true;
        }
        return false;
    }

    private void Shake(float strength)
    {
        if (shake == strength)
            return;
        shake = strength;
        GamePad.SetVibration(inHand, shake, shake);
    }
}
