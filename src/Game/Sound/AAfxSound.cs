using System.Numerics;
using Engine.Sound;

namespace Game.Sound;

/// <summary>
/// A sound effect in the world. Each play uses one of its sources, which belong to the sound manager while they play, so that a sound
/// does not end with the object that has caused it.
/// </summary>
public sealed class AAfxSound : SceneObject
{
    public required List<SoundSource> audioSourceList;
    public bool awakePlay;
    public bool enablePlay;
    public bool off3d;   // whether the sound is equally loud at any distance

    private SoundSource? current;

    protected override void Init()
    {
        if (this.GetSoundManager() is not { } sounds)
            return;
        foreach (var source in audioSourceList)
        {
            source.IsPlaced = !off3d;
            source.Bus = sounds.GetAfxGroup();
            source.Entity.Add(new ASoundLife());
            source.Entity.SetParent(sounds.Entity);
        }
    }

    protected override void OnStart()
    {
        if (awakePlay)
            PlaySound(true);
    }

    protected override void OnEnabled()
    {
        if (!enablePlay)
            PlaySound(false);
    }

    public void PlaySound(bool play)
    {
        if (!play)
        {
            if (current.Exists())
                current.Entity.SetActive(false);
            current = null;
            return;   // stopped even while effects are off, or a fire that is out would be heard when they are on again
        }
        if (this.GetSoundManager() is not { } sounds || !sounds.IsAfxOn() || audioSourceList.Count == 0)
            return;
        current = audioSourceList[Runtime.Current.Sound.Random.Range(0, audioSourceList.Count)];
        current.Transform.Position = new Vector3(Transform.Position.X, Transform.Position.Y, 0);
        current.Entity.SetActive(true);
        if (current.IsLive)
            sounds.PlayAfx(current);
    }

    protected override void Release()
    {
        foreach (var source in audioSourceList)
            source.Entity.Destroy();
        base.Release();
    }
}
