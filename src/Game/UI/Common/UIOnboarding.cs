using Engine.Tweens;
using Engine.UI;
using Game.Sound;

namespace Game.UI.Common;

/// <summary>
/// Introduces a new control: it grows out of a dot in the middle of the screen, shows its name, and flies to its place. The player can go on playing
/// meanwhile.
/// </summary>
public abstract class UIOnboarding : UIObject
{
    private const float StepSec = 0.5f;
    private const float Wobble = 10;
    private const float Dot = 0.01f;

    private int reveals;

    public required CanvasGroup shade;   // darkens the screen behind the new control and its name
    public required Transform focusTr;
    public required UIUnlock unlock;

    protected override void Init()
    {
        Entity.GetOrAdd<CanvasGroup>().TakesTouches = false;
        shade.Opacity = 0;
        this.GetUIManager().AddObject(this);
        Close();
    }

    /// <param name="control">the new control</param>
    /// <param name="scale">how much larger than usual it is shown</param>
    /// <param name="n">the number of its name in the texts; 0 for a control that the player knows, which gets neither a name nor
    /// darkness</param>
    public async Task Focus(Entity control, float scale, int n)
    {
        if (control.Parent == Entity)
            return;   // this control is being introduced already
        var (transform, home, token) = (control.Transform, control.Get<UIFocus>()?.restoreTarget, GetCancellationToken());
        reveals++;
        Open();
        var lifted = new Lifted(control, Entity);
        var size = transform.LocalScale;
        this.GetSoundManager()?.PlayCue(nameof(UIOnboarding), n > 0 ? "reveal" : "remind");
        try
        {
            if (n > 0)
            {
                shade.Opacity = 1;
                unlock.SetUp(RowText.GetText($"UnlockContents{n}"));
            }
            await Wait.NextFrame(token);
            control.SetActive(true);
            var target = home?.Position ?? transform.Position;
            transform.Position = focusTr.Position;
            transform.LocalScale = size * Dot;
            await Tween.Sequence()
                .Append(Tween.Scale(transform, size * scale, StepSec))
                .Append(Tween.PunchAngle(transform, -Wobble, StepSec, vibrations: 1)).Done(token);
            await Tween.Sequence()
                .Append(Tween.Scale(transform, size, StepSec))
                .Join(Tween.Move(transform, target, StepSec))
                .Join(Tween.Value(() => shade.Opacity, value => shade.Opacity = value, 0, StepSec))   // the darkness fades while the control flies to its place
                .Append(Tween.PunchAngle(transform, Wobble, StepSec, vibrations: 1)).Done(token);
        }
        finally
        {
            lifted.PutBack();
            if (home != null && control.Exists())
                transform.Position = home.Position;
            if (--reveals == 0 && this.Exists())
            {
                shade.Opacity = 0;
                Close();
            }
        }
    }
}
