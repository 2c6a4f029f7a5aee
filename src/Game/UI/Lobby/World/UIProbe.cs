using Engine.UI;
using Game.UI.Common;
using Game.UI.Widgets;

namespace Game.UI.Lobby.World;

/// <summary>A probe on its way: who is out there, for how long, and what they bring.</summary>
public sealed class UIProbe : UIObject
{
    public List<UIIcon> heros = [];
    public required Entity goCompleted;
    public required Button buttonReward;
    public required Text probeTime;

    private int probeId;

    protected override void Init()
    {
        base.Init();
        buttonReward.Clicked += () => NotOpenYet.Tell(this);
    }

    protected override void Tick(float deltaTime)
    {
        if (!DataBase.HasLoaded || probeId == 0)
            return;
        var probe = DataBase.Current.GetWorldMap().GetProbe(probeId);
        goCompleted.SetActive(probe.IsCompleted());
        buttonReward.Entity.SetActive(probe.IsCompleted());
        probeTime.Content = probe.IsCompleted() ? "" : NumberFormat.FormatDurationInt(probe.GetSchedule().GetRemainSeconds());
    }

    public void SetUp(int id)
    {
        probeId = id;
        var heroIds = DataBase.Current.GetWorldMap().GetProbe(id).GetHeroIds();
        for (var i = 0; i < heros.Count; i++)
        {
            heros[i].Entity.SetActive(i < heroIds.Count);
            if (i < heroIds.Count)
                heros[i].SetUp(HeroNewQueries.FindHeroNew(DataBase.Current.Tables, heroIds[i]).Illust);
        }
    }

    public Task TryReward() => Task.CompletedTask;
}
