using Engine.Drawing;
using Engine.Tweens;

namespace Zantor.Tweens;

/// <summary>Fades a sprite from one colour to another.</summary>
public sealed class TweenningColor : Tweenning
{
    public Color start = Color.White;
    public Color end = Color.White;
    public float wait;   // seconds before the fade begins
    public float duration = 1;
    public Ease ease;

    private SpriteRenderer? spriteRenderer;
    private Color savedColor = Color.White;

    protected override void Build(Tween sequence)
    {
        if (!spriteRenderer.Exists())
            spriteRenderer = Entity.Get<SpriteRenderer>() ?? throw new InvalidOperationException($"{Entity.Name} has no sprite");
        savedColor = spriteRenderer.Color;
        spriteRenderer.Color = start;
        sequence.Delay(wait).Append(Fade(spriteRenderer).Ease(ease));
    }

    protected override void Restore(Tween sequence)
    {
        if (spriteRenderer.Exists())
            spriteRenderer.Color = savedColor;
    }

    private Tween Fade(SpriteRenderer sprite)
    {
        var from = start;
        return Tween.Value(
            () =>
            {
                from = sprite.Color;
                return 0;
            },
            done => sprite.Color = Color.Lerp(from, end, done), 1, duration);
    }
}
