using System.Numerics;
using Engine.Tweens;
using Engine.UI;
using Game.Sound;

namespace Game.UI.Ranking;

/// <summary>The banner at the start of the ranking race, with pictures of all racers. A touch closes it early.</summary>
public class UIStartRanking : UIObject
{
    private const float UnfoldSec = 0.25f;
    private const float RunSec = 0.7f;
    private const float ShownSec = 1.4f;
    private const float RunUp = 1600;

    public required Element animator;
    public Element? runners;

    private Tween show;

    /// <summary>Raised when the banner has been shown long enough.</summary>
    public event Action? onComplete;

    protected override void Init()
    {
        base.Init();
        SoundKit.AddSound(Entity, GetType().Name, "sound");   // plays whenever the banner opens
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        show.Kill();
        animator.Transform.LocalScale = new Vector3(1, 0, 1);
        show = Tween.Sequence().Append(Tween.Scale(animator.Transform, 1, UnfoldSec).Ease(Ease.OutBack));
        if (runners != null)
        {
            runners.Transform.LocalPosition = new Vector3(-RunUp, 0, 0);
            show.Append(Tween.LocalMove(runners.Transform, Vector3.Zero, RunSec).Ease(Ease.OutCubic));
        }
        show.Interval(ShownSec).Call(AnimationCompleted);
    }

    protected override void OnClose()
    {
        base.OnClose();
        show.Kill();
    }

    public void AnimationCompleted() => onComplete?.Invoke();
}

public sealed class UIEndRanking : UIStartRanking;
