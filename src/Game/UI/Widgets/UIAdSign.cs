namespace Game.UI.Widgets;

/// <summary>The sign that something costs an advertisement. Players with an ad-free game see another sign, or none.</summary>
public sealed class UIAdSign : UIObject
{
    public required Entity film;
    public Entity? free;   // shown to players with an ad-free game instead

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
