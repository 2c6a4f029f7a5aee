namespace Game.Fights.Characters.Heroes;

public sealed class AFeverEffect : SceneObject
{
    public required Entity start;
    public required Entity doing;
    public required Entity end;

    public override void OnAllocate()
    {
        base.OnAllocate();
        Show(isBurning: false, hasEnded: false);
    }

    public void Play() => Show(isBurning: true, hasEnded: false);

    public void Stop() => Show(isBurning: false, hasEnded: true);

    private void Show(bool isBurning, bool hasEnded)
    {
        start.SetActive(isBurning);
        doing.SetActive(isBurning);
        end.SetActive(hasEnded);
    }
}
