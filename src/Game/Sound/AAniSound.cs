namespace Game.Sound;

/// <summary>Lets animation clips play single sounds by their number.</summary>
public sealed class AAniSound : SceneObject
{
    public List<ASound?> sounds = [];

    protected override void Init()
    {
        foreach (var sound in sounds)
            sound?.PlayUiSound(false);
    }

    public void AniEventPlaySound(int index)
    {
        if (this.GetSoundManager() is { } manager && !manager.IsAfxOn())
            return;
        Log.Info($"[Sound] AniEventPlaySound {index}");
        if (index < sounds.Count)
            sounds[index]?.PlayUiSound(true);
    }
}
