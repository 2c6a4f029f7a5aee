using Game.Play;
using Game.Sound;
using Game.UI.Common;
using Game.UI.Relics;

namespace Game.UI.Pages;

/// <summary>The relics of the camp, where a wheel brings new ones.</summary>
public sealed class PageLobbyRelic : LobbyPage<UIPageLobbyRelic>, ISummonPage
{
    public int SummonId => 2;

    public void Summon(SummonResult result)
    {
        if (this.GetUIManager()?.FindObject<UIRouletteRelic>() is not { } wheel)
            return;
        wheel.Open();
        wheel.Summon(result);
    }

    public void OfferWayToKeys() => this.GetMode<LobbyMode>()?.OfferWayToKeys();

    public void OfferGems() => this.GetMode<LobbyMode>()?.OfferGems();

    protected override void PlayTune() => this.GetSoundManager()?.PlayBaseCampBgm();

    protected override async Task OnEnter()
    {
        await base.OnEnter();
        if (DataBase.Current.GetTutorial().IsCompleted(Lesson.Relic) || this.GetUIManager()?.FindObject<UITutorial>() is not { } tutorial)
            return;
        tutorial.ShowTutorial(Lesson.Relic);
        await Until(() => !tutorial.IsTutorialShowing());
        if (IsFinished())
            return;   // he hears it another time
        await (View?.FocusFreeRelic() ?? Task.CompletedTask);
        DataBase.Current.GetTutorial().Complete(Lesson.Relic);
    }
}
