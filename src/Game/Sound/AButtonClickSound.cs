using Engine.UI;

namespace Game.Sound;

/// <summary>
/// The sound of a button. <see cref="SoundKit.AddClickSounds"/> adds one to every control. It does not play on the button itself,
/// because many buttons close their own view.
/// </summary>
public sealed class AButtonClickSound : SceneObject, IPointerDown, IPointerClick
{
    public required string sound;
    public bool isDownEvent = true;   // whether the sound plays when the button is pressed down, instead of at the click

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
