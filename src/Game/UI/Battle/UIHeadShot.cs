using Engine.UI;
using Game.Sound;

namespace Game.UI.Battle;

public sealed class UIHeadShot : UIObject
{
    private const float ShownSec = 0.6f;
    private const float PopSec = 0.12f;
    private const float FadeSec = 0.2f;

    private CanvasGroup group = null!;
    private float age;

    protected override void Init()
    {
        group = Entity.GetOrAdd<CanvasGroup>();
        this.GetUIManager().AddObject(this);
        Close();
    }

    protected override void Tick(float deltaTime)
    {
        age += deltaTime;
        Transform.LocalScale = new(age < PopSec ? 1.6f - (0.6f * age / PopSec) : 1);
        group.Opacity = Math.Clamp((ShownSec - age) / FadeSec, 0, 1);
        if (age >= ShownSec)
            AniEventCompleted();
    }

    /// <summary>Starts the animation from the beginning, even if it is still running.</summary>
    public void Play()
    {
        age = 0;
        Open();
        ADungeonSound.Instance?.PlayHeadshot();
    }

    public void AniEventCompleted() => Close();
}
