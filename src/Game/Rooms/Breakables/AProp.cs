using Engine.Tweens;

namespace Game.Rooms.Breakables;

/// <summary>Decoration that wobbles once when somebody walks into it.</summary>
public sealed class AProp : SceneObject
{
    private const float WobbleSec = 0.4f;
    private const float WobbleAngle = 12;

    public required ATrigger trigger;
    public required Transform model;

    protected override void Init()
    {
        trigger.Entered += _ =>
        {
            trigger.Entity.SetActive(false);
            Tween.PunchAngle(model, WobbleAngle, WobbleSec);
        };
    }
}
