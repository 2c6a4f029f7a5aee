using Engine.Tweens;

namespace Zantor.Tweens;

/// <summary>Animates its entity each time it is enabled, and restores it when it is disabled.</summary>
public abstract class Tweenning : Component
{
    private Tween sequence;

    protected override void OnEnabled()
    {
        sequence = Tween.Sequence();
        Build(sequence);
    }

    protected override void OnDisabled()
    {
        Restore(sequence);
        sequence.Kill();
    }

    protected abstract void Build(Tween sequence);

    /// <summary>Undoes the changes of <see cref="Build"/>.</summary>
    protected abstract void Restore(Tween sequence);
}
