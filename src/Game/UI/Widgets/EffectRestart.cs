using Engine.Tweens;

namespace Game.UI.Widgets;

/// <summary>Plays the short effect of a slot that has just been filled, from its beginning.</summary>
internal static class EffectRestart
{
    private const float ShownSec = 0.45f;

    public static void Restart(this Entity effect)
    {
        effect.SetActive(false);
        effect.SetActive(true);
        effect.Transform.LocalScale = new(0.4f);
        Tween.Scale(effect.Transform, 1.25f, ShownSec).Unscaled().Ease(Ease.OutCubic).OnEnded(() => effect.SetActive(false));
    }
}
