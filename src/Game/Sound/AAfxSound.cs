using System.Numerics;
using Engine.Sound;

namespace Game.Sound;

/// <summary>
/// The effect sound of something in the world. Each play picks one of its sources, which belong to the sound manager while
/// they sound: a voice outlives whoever made it.
/// </summary>
public sealed class AAfxSound : SceneObject
{
    public required List<SoundSource> audioSourceList;
    public bool awakePlay;
    public bool enablePlay;
    public bool off3d;   // the same everywhere, however far away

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
            return;   // also while effects are off: a fire that has gone out must not be heard when they are on again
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
