using Engine.Tweens;
using Engine.UI;
using Game.Play;
using Game.Sound;

namespace Game.UI.Common;

/// <summary>A short message that appears, stays for a moment and disappears by itself.</summary>
public sealed class UIToastMessage : UIObject, IToastView
{
    private const float GrowSec = 0.2f;
    private const float StaySec = 2;
    private const float LetterSec = 0.05f;   // added for each letter, as long messages take longer to read
    private const float FadeSec = 0.3f;
    private const float SmallScale = 0.7f;

    public required Element panel;
    public required CanvasGroup canvasGroup;
    public required Text messageText;
    public required Element usualPlace;
    public required Element belowPlay;   // the place of the message on pages that show the world, so that the middle stays visible

    private Tween movement;
    private float leastHeight;
    private float margin;

    protected override void Init()
    {
        messageText.Wraps = true;
        canvasGroup.TakesTouches = false;   // so that views below the message can be pressed
        (leastHeight, margin) = (panel.Height, panel.Height - messageText.LineHeight);
        ViewOrder.Raise(this, ViewOrder.Toast);
        this.GetUIManager().SetToastView(this);
        Close();
    }

    // Makes room for a lesson, whose words appear at the lower edge.
    protected override void Tick(float deltaTime)
    {
        if (this.GetUIManager().FindIfThere<UITutorial>()?.IsTutorialShowing() == true)
            panel.Transform.LocalPosition = usualPlace.Transform.LocalPosition;
    }

    public void ShowToast(string message)
    {
        messageText.Content = message;
        this.GetSoundManager()?.PlayCue(nameof(UIToastMessage), "sound");
        panel.Height = MathF.Max(leastHeight, messageText.PreferredHeight + margin);
        movement.Kill();
        Open();
        canvasGroup.Opacity = 1;
        var page = this.GetUIManager().HasOpenPopup() ? null : this.GetPlayMode()?.GetCurrentPage();
        var scale = page is IOverWorld && this.GetMode<DungeonMode>() != null ? SmallScale : 1;
        panel.Transform.LocalPosition = (page is IOverWorld ? belowPlay : usualPlace).Transform.LocalPosition;
        panel.Transform.LocalScale = new(0.6f * scale, 0.6f * scale, 1);
        // Runs in real time, as the game may be paused behind the message.
        movement = Tween.Sequence().Unscaled()
            .Append(Tween.Scale(panel.Transform, scale, GrowSec).Ease(Ease.OutBack))
            .Interval(MathF.Max(StaySec, message.Length * LetterSec))
            .Append(Tween.Value(() => canvasGroup.Opacity, value => canvasGroup.Opacity = value, 0, FadeSec))
            .OnEnded(Close);   // also closes the message if all animations are stopped, so that it does not stay for ever
    }
}
