using Engine.UI;
using Game.UI.Widgets;

namespace Game.UI.Lobby.Probes;

/// <summary>
/// An expedition on the map, with its heroes and the time until they are back. A tap takes the reward or, if they are still away, offers to call them back.
/// </summary>
public sealed class UIProbe : UIObject
{
    public List<UIIcon> heros = [];
    public required Entity goCompleted;
    public required Button buttonReward;
    public required Text probeTime;

    private int probeId;
    private int shownSec;

    private ProbeDataWrapper Probe => DataBase.Current.GetWorldMap().GetProbe(probeId);

    protected override void Init() => buttonReward.Clicked += OnRewardClicked;

    protected override void Tick(float deltaTime)
    {
        if (!DataBase.HasLoaded || probeId == 0)
            return;
        var probe = Probe;
        goCompleted.SetActive(probe.IsCompleted());
        var seconds = probe.GetSchedule().GetRemainSeconds();
        if (seconds != shownSec)
            probeTime.Content = seconds < 1 ? "" : NumberFormat.FormatDurationInt(seconds);
        shownSec = seconds;
    }

    public void SetUp(int id)
    {
        (probeId, shownSec) = (id, -1);
        heros.ShowHeroes(Probe.GetHeroIds());
    }

    public Task TryReward() => ProbeReturn.Collect(this, probeId, GetCancellationToken());

    private void OnRewardClicked()
    {
        if (Probe.IsInProgress())
        {
            ProbeReturn.AskToCancel(this, probeId);
        }
        else if (Probe.IsCompleted())
        {
            TryReward().Forget();
        }
    }
}
