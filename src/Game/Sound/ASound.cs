using Engine.Sound;

namespace Game.Sound;

/// <summary>A single sound of a view or scene. It plays when it is switched on or called.</summary>
public sealed class ASound : SceneObject
{
    public bool enablePlaySound = true;

    private SoundSource source = null!;

    protected override void Init()
    {
        source = Entity.Get<SoundSource>()!;
        source.Bus = this.GetSoundManager()?.GetAfxGroup();
    }

    protected override void OnEnabled()
    {
        if (enablePlaySound)
            source.Play();
    }

    protected override void OnDisabled() => source.Stop();

    public void PlayUiSound(bool play)
    {
        if (!play)
            source.Stop();
        else if (this.GetSoundManager() is not { } sounds || sounds.IsAfxOn())
            source.Play();
    }
}
