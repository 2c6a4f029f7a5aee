namespace Engine.Animation;

/// <summary>The live animators; they may come and go while others play.</summary>
internal sealed class AnimatorList
{
    private readonly HookList animators = new();

    public void Add(Animator animator) => animators.Add(animator);

    public void Remove(Animator animator) => animators.Remove(animator);

    public void Play()
    {
        if (Runtime.Current.Clock.FrameTime > 0)
            animators.Run(static component => ((Animator)component).Advance(Runtime.Current.Clock.FrameTime));
    }
}
