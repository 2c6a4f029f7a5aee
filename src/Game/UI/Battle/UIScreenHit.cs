using Engine.UI;

namespace Game.UI.Battle;

/// <summary>The edges of the screen flash when the hero is hit.</summary>
public sealed class UIScreenHit : UIObject
{
    private const float FlashSec = 0.35f;
    private const float BeatStrength = 0.55f;

    private CanvasGroup? group;
    private float age;
    private float strength = 1;

    protected override void OnOpen()
    {
        base.OnOpen();
        group ??= Entity.GetOrAdd<CanvasGroup>();   // the hero may be hit before the page is there
        group.TakesTouches = false;
        (age, group.Opacity) = (0, strength);
    }

    protected override void Tick(float deltaTime)
    {
        age += deltaTime;
        group?.Opacity = strength * Math.Clamp(1 - (age / FlashSec), 0, 1);
        if (age >= FlashSec)
            Close();
    }

    /// <summary>From the beginning, also when it still shows.</summary>
    public void Hit() => Flash(1);

    /// <summary>Weaker, for every beat of his heart while he has little health left.</summary>
    public void Beat()
    {
        if (!Entity.ActiveInHierarchy)
            Flash(BeatStrength);
    }

    private void Flash(float newStrength)
    {
        strength = newStrength;
        Close();
        Open();
    }
}
