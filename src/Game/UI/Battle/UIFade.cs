using Engine.Drawing;
using Engine.UI;
using Game.Cameras;
using Game.UI.Battle.Weapons;
using Game.UI.Common;

namespace Game.UI.Battle;

/// <summary>
/// The change from one room to the next: the picture of the old room turns black, and then the black is wiped away to reveal the new room, beginning at the
/// door through which the hero comes.
/// </summary>
public sealed class UIFade : UIObject, IRoomFade
{
    /// <summary>The layer of this view: below the buttons, so that they stay visible.</summary>
    public const int BelowAll = -10;

    private const float HeroSeenAt = 0.45f;   // the part of the black that has to be wiped away before the hero can be seen

    public float speed = 4.5f;   // each half of the change takes 1 / speed seconds
    public required PictureFrame rowImage;

    private bool holding;
    private int fades;   // counts the changes of rooms, so that an older change that still runs stops when a new one begins
    private Action? endAction;

    protected override void Init()
    {
        ViewOrder.Raise(this, BelowAll);
        Close();
    }

    void IRoomFade.Darken(CameraPicture picture, DoorType way)
    {
        rowImage.Picture = picture;
        Open();
        FadeIn(way, null);
    }

    void IRoomFade.Reveal()
    {
        if (Entity.ActiveInHierarchy)
            FadeOut(Close);
    }

    /// <param name="way">the door through which the hero goes</param>
    /// <param name="onDark">called when the screen is black</param>
    public void FadeIn(DoorType way, Action? onDark)
    {
        (holding, endAction) = (true, null);
        Runtime.Current.Painter.SetCover(this, true);
        ShowHud(false);
        FadeInAsync(way, onDark).Forget();
    }

    /// <summary>Wipes the black away and shows the next room, as soon as the screen is completely black.</summary>
    public void FadeOut(Action? onDone) => (endAction, holding) = (onDone, false);

    private async Task FadeInAsync(DoorType way, Action? onDark)
    {
        var (token, fade) = (GetCancellationToken(), ++fades);
        // Shows the picture of the old room at once, since the room itself is already being removed behind it.
        (rowImage.ClipLeft, rowImage.ClipRight, rowImage.ClipDown, rowImage.ClipUp) = (0, 0, 0, 0);
        for (var time = 0f; time < 1; time += Runtime.Current.Clock.FrameTime * speed)
        {
            Darken(time);
            await Wait.NextFrame(token);
        }
        Darken(1);
        onDark?.Invoke();
        await Wait.Until(() => !holding, token);

        Runtime.Current.Painter.SetCover(this, false);
        for (var time = 0f; time < 1 && fade == fades;)
        {
            time += Runtime.Current.Clock.FrameTime * speed;
            ShowHud(time > HeroSeenAt);
            Wipe(way, time);
            await Wait.NextFrame(token);
        }
        if (fade != fades)
            return;
        Once.Call(ref endAction);
    }

    protected override void OnClose()
    {
        Runtime.Current.Painter.SetCover(this, false);
        ShowHud(true);
        base.OnClose();
    }

    // Hides or shows the health bars and other signs that float over the world: during the change they already belong to the new room.
    private void ShowHud(bool isShown)
    {
        foreach (var view in (ReadOnlySpan<UIObject?>)[this.GetUIManager().FindIfThere<HUD>(), this.GetUIManager().FindIfThere<UIFixedWeaponMagazine>()])
        {
            if (view != null)
                view.Entity.GetOrAdd<CanvasGroup>().Opacity = isShown ? 1 : 0;
        }
    }

    private void Darken(float amount)
    {
        var light = 1 - Math.Clamp(amount, 0, 1);
        rowImage.Color = new Color(light, light, light);
    }

    private void Wipe(DoorType side, float amount)
    {
        switch (side)
        {
            case DoorType.East:
                rowImage.ClipLeft = amount;
                break;
            case DoorType.South:
                rowImage.ClipUp = amount;
                break;
            case DoorType.West:
                rowImage.ClipRight = amount;
                break;
            default:
                rowImage.ClipDown = amount;
                break;
        }
    }
}
