using Engine.Animation;
using Game.Fights.Effects;

namespace Game.Fights.Characters.Figures;

/// <summary>Lets the clips of a figure show effects at its middle.</summary>
public sealed class AAniEffect : SceneObject
{
    /// <summary>Makes ready whatever its clips may show.</summary>
    public void WarmUp()
    {
        foreach (var state in Entity.GetInChildren<Animator>(includeInactive: true)?.Controller.States.Values ?? [])
        {
            foreach (var raised in state.Clip.Events)
            {
                if (raised is { Method: nameof(AniEventEffect), Argument: string path })
                    this.GetSceneObjectFactory().Reserve<AEffect>(path, 1);
            }
        }
    }

    public void AniEventEffect(string path) =>
        AEffect.Show(this, path, Entity.GetInParents<ACharacter>()?.GetCenterPosition() ?? Transform.Position);
}
