namespace Game.Rooms.Guides;

public sealed class AIndicatorTarget : SceneObject
{
    public string indicatorPath = "Indicator/Indicator";

    private AIndicator? indicator;
    private bool isShown;

    protected override void Tick(float deltaTime)
    {
        if (isShown && indicator.Exists())
            indicator.PointAt(this);
    }

    public void SetIndicatorActive(bool active)
    {
        isShown = active;
        if (!indicator.Exists() && this.Take<AIndicator>(indicatorPath) is { } taken)
        {
            indicator = taken;
            indicator.Join(this);
        }
        indicator?.Entity.SetActive(active);
    }
}
