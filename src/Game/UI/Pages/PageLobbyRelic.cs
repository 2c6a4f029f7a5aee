using Game.Play;
using Game.Sound;
using Game.UI.Common;
using Game.UI.Relics;

namespace Game.UI.Pages;

/// <summary>The page of the camp with all relics, and a wheel at which the player wins new ones.</summary>
public sealed class PageLobbyRelic : LobbyPage<UIPageLobbyRelic>, ILobbyPage, ISummonPage
{
    public override LobbyTabType Tab => LobbyTabType.BaseCamp;

    public int SummonId => SummonIds.Relics;

    public void OnTabAgain() => this.GetMode<LobbyMode>()?.OpenBaseCampPage();   // this page belongs to the camp, so its tab leads back to the camp's page

    public void Summon(SummonResult result)
    {
        if (this.GetUIManager().FindObject<UIRouletteRelic>() is not { } wheel)
            return;
        wheel.Open();
        wheel.Summon(result);
    }

    protected override void PlayTune() => this.GetSoundManager()?.PlayBaseCampBgm();

    protected override async Task OnEnter()
    {
        await base.OnEnter();
        if (DataBase.Current.GetTutorial().IsCompleted(Lesson.Relic) || this.GetUIManager().FindObject<UITutorial>() is not { } tutorial)
            return;
        tutorial.ShowTutorial(Lesson.Relic);
        await Until(() => !tutorial.IsTutorialShowing());
        if (IsFinished())
            return;   // the player has left the page, and gets the lesson another time
        await (View?.FocusFreeRelic() ?? Task.CompletedTask);
        DataBase.Current.GetTutorial().Complete(Lesson.Relic);
    }
}
