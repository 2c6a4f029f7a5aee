using Game.Fights.Effects;

namespace Game.Fights.Characters.Figures;

/// <summary>Lets the clips of a figure show effects at its middle.</summary>
public sealed class AAniEffect : SceneObject
{
    public void AniEventEffect(string path) =>
        AEffect.Show(this, path, Entity.GetInParents<ACharacter>()?.GetCenterPosition() ?? Transform.Position);
}
