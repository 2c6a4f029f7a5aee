using Engine.UI;

namespace Game.UI.Battle;

/// <summary>A gauge that fills within a given time and then starts an action.</summary>
public sealed class UIGauge : UIGame
{
    public required Image bar;

    private Action? onCompleted;
    private float elapsed;
    private float duration = 1;

    public override void OnAllocate()
    {
        base.OnAllocate();
        SetFill(0);
    }

    public override void OnRestore()
    {
        (onCompleted, elapsed, duration) = (null, 0, 1);
        base.OnRestore();
    }

    protected override void Tick(float deltaTime)
    {
        if (onCompleted == null)
            return;
        elapsed += deltaTime;
        SetFill(Math.Clamp(elapsed / duration, 0, 1));
        if (elapsed < duration)
            return;
        var completed = onCompleted;
        onCompleted = null;
        Close();
        completed();
    }

    public void StartGauge(Action completed, float seconds)
    {
        (onCompleted, elapsed, duration) = (completed, 0, seconds);
        SetFill(0);
        Open();
    }

    public void SetFill(float value) => bar.FillAmount = value;
}
