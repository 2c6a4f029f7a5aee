namespace Game.UI.Widgets;

/// <summary>Says that something costs an advertisement. Whoever has none any more is not told so.</summary>
public sealed class UIAdSign : UIObject
{
    public required Entity film;
    public Entity? free;   // for whoever has none

    protected override void Init() => Entity.Add(new ClockWatch(Show));

    protected override void OnEnabled()
    {
        base.OnEnabled();
        if (DataBase.HasLoaded)
            Show();
    }

    private void Show()
    {
        var isFree = this.GetAdService()?.IsAdFree() == true;
        film.SetActive(!isFree);
        free?.SetActive(isFree);
    }
}
