using Engine.Sound;

namespace Game.Sound;

/// <summary>Switches off the source of a sound effect when the sound has ended.</summary>
public sealed class ASoundLife : SceneObject
{
    private SoundSource source = null!;

    protected override void Init() => source = Entity.Get<SoundSource>()!;

    protected override void Tick(float deltaTime)
    {
        if (!source.IsPlaying)
            Entity.SetActive(false);
    }
}
