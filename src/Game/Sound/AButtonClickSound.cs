using Engine.UI;

namespace Game.Sound;

/// <summary>
/// What a button sounds like; <see cref="SoundKit.AddClickSounds"/> gives every control its own. The sound is not tied to
/// the button, because many of them close the view that they stand in.
/// </summary>
public sealed class AButtonClickSound : SceneObject, IPointerDown, IPointerClick
{
    public required string sound;
    public bool isDownEvent = true;   // else it waits for the click

    public void OnPointerDown(in PointerEvent pointer)
    {
        if (isDownEvent)
            PlayClick();
    }

    public void OnPointerClick(in PointerEvent pointer)
    {
        if (!isDownEvent)
            PlayClick();
    }

    public void PlayClick()
    {
        var sounds = this.GetSoundManager();
        if (sounds == null || sounds.IsAfxOn())
            Runtime.Current.Sound.Play(sound, sounds?.GetAfxGroup());
    }
}
