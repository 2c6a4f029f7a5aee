using Engine.Tweens;

namespace Zantor.Tweens;

/// <summary>Animates its entity each time it is switched on, and puts it back when it is switched off.</summary>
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

    /// <summary>Fills the new sequence.</summary>
    protected abstract void Build(Tween sequence);

    /// <summary>Puts back what <see cref="Build"/> has changed.</summary>
    protected abstract void Restore(Tween sequence);
}
