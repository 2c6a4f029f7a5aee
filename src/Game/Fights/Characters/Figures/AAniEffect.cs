using System.Numerics;
using Engine.Animation;
using Game.Fights.Effects;
using Game.Sound;

namespace Game.Fights.Characters.Figures;

/// <summary>Shows the effects that the clips of a figure ask for, at the middle of the figure.</summary>
public sealed class AAniEffect : SceneObject
{
    /// <summary>Prepares all effects that the clips may show, so that the fight need not wait for them.</summary>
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

    public void AniEventEffect(string path) => AEffect.Show(this, path, Middle);

    /// <summary>Shakes the camera and plays the sound of a very large explosion. Called by the clip that shows one.</summary>
    public void AniEventBlast()
    {
        const float Shake = 0.35f;
        this.GetSoundManager()?.PlayCue(nameof(AAniEffect), "blast");
        this.GetCamera()?.ShakeAt(Middle, Shake);
    }

    private Vector3 Middle => Entity.GetInParents<ACharacter>()?.GetCenterPosition() ?? Transform.Position;
}
