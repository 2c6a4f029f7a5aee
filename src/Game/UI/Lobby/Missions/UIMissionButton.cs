using System.Globalization;
using Engine.UI;

namespace Game.UI.Lobby.Missions;

/// <summary>Opens the missions, and tells how many tickets wait for the player.</summary>
public sealed class UIMissionButton : UIObject
{
    public required Button button;
    public required Text costText;
    public required Entity ads;
    public required Entity redDot;
    public required Entity probe;

    public Action? OnClick { get; set; }

    protected override void Init()
    {
        base.Init();
        button.Clicked += () => OnClick?.Invoke();
        probe.SetActive(false);   // nobody can send probes yet
    }

    public void SetUp()
    {
        var (held, most, advertisements) = SideRuns.CountTickets(this.GetAdService());
        Entity.SetActive(most > 0);
        redDot.SetActive(held > 0);
        var isAd = held == 0 && advertisements > 0;
        ads.SetActive(isAd);
        costText.Content = isAd ? advertisements.ToString(CultureInfo.InvariantCulture) : $"{held}/{most}";
    }
}
