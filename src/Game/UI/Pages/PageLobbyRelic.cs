using Game.Play;
using Game.Sound;
using Game.UI.Common;
using Game.UI.Relics;

namespace Game.UI.Pages;

/// <summary>The relics of the camp, where a wheel brings new ones.</summary>
public sealed class PageLobbyRelic : LobbyPage<UIPageLobbyRelic>, ILobbyPage, ISummonPage
{
    public override LobbyTabType Tab => LobbyTabType.BaseCamp;

    public int SummonId => SummonIds.Relics;

    public void OnTabAgain() => this.GetMode<LobbyMode>()?.OpenBaseCampPage();   // the relics belong to the camp, so their tab leads back to it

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
            return;   // the player has left, and gets the lesson another time
        await (View?.FocusFreeRelic() ?? Task.CompletedTask);
        DataBase.Current.GetTutorial().Complete(Lesson.Relic);
    }
}
