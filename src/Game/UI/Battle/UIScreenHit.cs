using Engine.UI;

namespace Game.UI.Battle;

/// <summary>Lets the edges of the screen flash when the hero is hit.</summary>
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
        group ??= Entity.GetOrAdd<CanvasGroup>();   // not created in Init, as the hero may be hit before this view has opened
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

    /// <summary>Starts a full flash, even if the last one is still visible.</summary>
    public void Hit() => Flash(1);

    /// <summary>Starts a weaker flash, once for each heartbeat while the hero has little health left.</summary>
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
