using Engine.Sound;

namespace Game.Sound;

/// <summary>Switches the source of an effect off when it has ended.</summary>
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
