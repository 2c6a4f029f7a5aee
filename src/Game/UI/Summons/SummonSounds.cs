using Game.Sound;

namespace Game.UI.Summons;

/// <summary>Plays the sound for a thing that a summon has brought: the better the thing, the grander the sound.</summary>
internal static class SummonSounds
{
    public static void Play(ItemGrade grade)
    {
        if (SoundCues.Load().Find(nameof(UISummonHeroResult), $"{(grade == ItemGrade.None ? ItemGrade.C : grade)}") is { } sound
            && Framework.GetInstance()?.GetSoundManager() is { } sounds)
        {
            Runtime.Current.Sound.Play(sound, sounds.GetAfxGroup());
        }
    }
}
