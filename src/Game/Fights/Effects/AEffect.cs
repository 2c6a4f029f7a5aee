using System.Numerics;
using Engine.Animation;
using Engine.Drawing;

namespace Game.Fights.Effects;

/// <summary>A short effect, such as a flash or a cloud. It returns to its pool by itself.</summary>
public sealed class AEffect : SceneObject
{
    private readonly List<ParticleSystem> particles = [];
    private Animator? animator;
    private Vector3 homeScale;
    private float homeAngle;

    /// <summary>Shows an effect at a place, turned by an angle in degrees and scaled by a factor.</summary>
    public static AEffect? Show(IPoolable shower, string? path, Vector3 place, float? angle = null, float size = 1)
    {
        if (shower.Take<AEffect>(path) is not { } effect)
            return null;
        effect.Transform.Position = place;
        effect.Transform.LocalScale = effect.homeScale * size;
        if (angle != null)
            effect.Transform.Angle = angle.Value;
        effect.Restart();
        return effect;
    }

    /// <summary>Shows the light of an item's grade when the player sees what was summoned or found. The light lies behind the item.</summary>
    public static void ShowGrade(IPoolable shower, ItemGrade grade, Vector3 place)
    {
        if (grade != ItemGrade.None)
            Show(shower, $"Effect/Find_{grade}", place);
    }

    protected override void Init()
    {
        (homeScale, homeAngle) = (Transform.LocalScale, Transform.Angle);
        Entity.GetAllInChildren(particles, includeInactive: true);
        animator = Entity.GetInChildren<Animator>(includeInactive: true);
    }

    public override void OnRestore()
    {
        Transform.LocalScale = homeScale;
        Transform.Angle = homeAngle;
        base.OnRestore();
    }

    public void Restart()
    {
        animator?.Rebind();
        foreach (var system in particles)
            system.PlayAtOnce();   // starts in this frame: a shot, its flash and its impact must be seen together
    }

    public void AnimationCompleted() => End();

    public void OnParticleSystemStopped()
    {
        foreach (var system in particles)
        {
            if (system.IsLive && !system.HasEnded)
                return;
        }
        End();
    }

    private void End()
    {
        if (IsActive())
            this.Restore();
    }
}
