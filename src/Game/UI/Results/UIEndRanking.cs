using Engine.Tweens;

namespace Game.UI.Results;

/// <summary>Celebrates the end of a race for the ranking.</summary>
public sealed class UIEndRanking : UIObject
{
    private const float PopSec = 0.4f;
    private const float ShownSec = 2;

    private float age;

    /// <summary>Told when it has been seen.</summary>
    public event Action? onComplete;

    protected override void OnOpen()
    {
        base.OnOpen();
        age = 0;
        Transform.LocalScale = new(0.7f, 0.7f, 1);
        Tween.Scale(Transform, 1, PopSec).Ease(Ease.OutBack);
    }

    protected override void Tick(float deltaTime)
    {
        var before = age;
        age += deltaTime;
        if (before < ShownSec && age >= ShownSec)
            AnimationCompleted();
    }

    public void AnimationCompleted() => onComplete?.Invoke();
}
