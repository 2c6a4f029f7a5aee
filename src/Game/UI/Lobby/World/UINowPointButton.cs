using Engine.UI;
using Game.Cameras;
using Game.Fights;

namespace Game.UI.Lobby.World;

/// <summary>The button that moves the camera back to the hero, visible while the hero is off the screen.</summary>
public sealed class UINowPointButton : UIObject
{
    private const float FadeSpeed = 5;
    private const float Covered = 0.3f;   // the part of the screen that panels cover, where the hero would not be seen
    private const float Hidden = 0.01f;

    public required Button button;

    private CanvasGroup group = null!;

    protected override void Init()
    {
        group = Entity.GetOrAdd<CanvasGroup>();
        (group.Opacity, group.TakesTouches) = (0, false);
    }

    protected override void Tick(float deltaTime)
    {
        if (this.GetPlayer() is not { } hero || this.GetGameCamera() is not { } camera)
            return;
        var wanted = camera.IsInView(hero.Transform.Position, 0, 0, 0, Covered) ? 0 : 1;
        group.Opacity += (wanted - group.Opacity) * Math.Clamp(FadeSpeed * deltaTime, 0, 1);
        group.TakesTouches = group.Opacity > Hidden;
    }
}
