/*
 * Shows the time that callers pass to SetTime; it does not count down by itself. Below the limit,
 * SetTime switches to the warning look and starts one beat and tick for each new second. Opening
 * the view restores the normal look.
 */
using Engine.Tweens;
using Engine.UI;
using Game.Sound;

namespace Game.UI.Rooms;

/// <summary>Shows how much time the player has left in a room with a time limit. The last seconds are red, and each of them beats and ticks.</summary>
public sealed class UITimer : UIObject
{
    private const float WarnsBelowSec = 10;
    private const float Beat = 1.3f;
    private const float BeatSec = 0.35f;

    private static readonly Color late = Color.Parse("#ff2e63");

    public required Text timer;
    public required Bar slider;
    public required Entity warning;

    private ASound tick = null!;
    private Tween beat;
    /// <summary>
    /// No clamped time gives -1, so the first call always writes the text.
    /// </summary>
    private int shownTenths = -1;
    private int lastSecond;

    protected override void Init()
    {
        tick = SoundKit.AddSound(Entity, nameof(UITimer), "tick");
        tick.enablePlaySound = false;
        this.GetUIManager().AddObject(this);
        Close();
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        Warn(false);
    }

    protected override void Release()
    {
        beat.Kill();
        base.Release();
    }

    public void SetTime(float remaining, float total)
    {
        remaining = MathF.Max(0, remaining);
        // The text is only rewritten when the shown tenth changes. A time of 9.96 rounds to 100
        // tenths and reads 10.0, although the warning has already begun.
        var tenths = (int)MathF.Round(remaining * 10);
        if (tenths != shownTenths)
            timer.Content = (tenths / 10f).ToString("0.0", NumberFormat.Culture);
        shownTenths = tenths;
        // At zero the division is skipped, so a total of zero cannot give NaN.
        slider.FillAmount = remaining > 0 ? remaining / total : 0;
        if (remaining >= WarnsBelowSec)
            return;
        if (!warning.ActiveSelf)
            Warn(true);
        // Rounding up makes 3.2 count as second 4, and the next beat comes at 3.0. Second 0 stays
        // silent.
        var second = (int)MathF.Ceiling(remaining);
        if (second == lastSecond || second == 0)
            return;
        lastSecond = second;
        tick.PlayUiSound(true);
        // Stops the previous beat first, so that two tweens do not change the scale at once.
        beat.Kill();
        Transform.LocalScale = new(Beat);
        beat = Tween.Scale(Transform, 1, BeatSec);
    }

    private void Warn(bool isLate)
    {
        warning.SetActive(isLate);
        timer.Color = isLate ? late : Color.White;
        slider.SetSprite(isLate ? "ui/bar-fill-red" : "ui/bar-fill-blue");
        // Second 0 never beats, so this value lets the first late second beat, even after
        // reopening.
        lastSecond = 0;
    }
}
