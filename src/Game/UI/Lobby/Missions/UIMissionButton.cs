using System.Globalization;
using Engine.UI;
using Game.UI.Common;
using Game.UI.Widgets;

namespace Game.UI.Lobby.Missions;

/// <summary>The button that opens the side runs (short dungeons) and the heroes' expeditions, with the number of tickets for side runs.</summary>
public sealed class UIMissionButton : UIObject
{
    public required Button button;
    public required Text costText;
    public required Entity ads;
    public required Entity redDot;
    public required Entity probe;
    public required Text probeText;
    public required Entity doing;
    public required Entity completed;

    public event Action? OnClick;

    protected override void Init()
    {
        button.Clicked += () => OnClick?.Invoke();
        Entity.Add(new ClockWatch(ShowProbes));
    }

    public void SetUp()
    {
        ShowProbes();
        var (held, most, advertisements) = SideRuns.CountTickets(this.GetAdService());
        Entity.SetActive(most > 0);
        redDot.SetActive(held > 0);
        var isAd = held == 0 && advertisements > 0;
        ads.SetActive(isAd);
        costText.Content = isAd ? advertisements.ToString(CultureInfo.InvariantCulture) : $"{held}/{most}";
    }

    private static DataBase Data => DataBase.Current;

    // Shows the time until the next expedition of heroes comes back, or that one is back already.
    private void ShowProbes()
    {
        var away = Data.GetWorldMap().GetProbes().Where(probe => probe.IsStarted()).ToList();
        var isBack = away.Exists(probe => probe.IsCompleted());
        var isOpen = Data.GetRecord().GetRecord(RecordType.TopDungeon, 0) >= Data.Tables.GetRows<RowProbe>().Min(row => row.ConditionDungeon);
        probe.SetActive(isOpen && Data.GetLobby().GetInventory().GetHeroItems().Count(hero => hero.IsOwned()) > 1);   // one hero always stays at home
        completed.SetActive(isBack);
        doing.SetActive(!isBack);
        if (isBack || away.Count == 0)
            probeText.SetLocalizedText(isBack ? "ProbeAbleReward" : "ProbeWaiting");
        else
            probeText.Content = NumberFormat.FormatDurationInt(away.Min(probe => probe.GetSchedule().GetRemainSeconds()));
    }
}
