using Game.Cameras;
using Game.Play;
using Game.Sound;
using Game.UI.Common;
using Game.UI.Lobby.Camp;
using Game.UI.Lobby.Camp.Ranks;
using Game.UI.Lobby.Camp.Training;
using Game.UI.Lobby.Onboarding;
using Game.UI.Lobby.Tabs;

namespace Game.UI.Pages;

/// <summary>The page of the camp. When the player comes here and meets the conditions, the camp's rank rises.</summary>
public sealed class PageLobbyBaseCamp : LobbyPage<UIPageLobbyBaseCamp>, IOverWorld
{
    public override LobbyTabType Tab => LobbyTabType.BaseCamp;

    public LobbyMode? Mode => this.GetMode<LobbyMode>();

    /// <summary>Raises the camp's rank by one if its conditions are met, and shows what that unlocks.</summary>
    public void CheckRankUp()
    {
        if (!UIPopupBaseCamp.CanRankUp())
            return;
        var rank = DataBase.Current.GetOperationRank();
        rank.LevelUp();
        ACommonLog.RefreshContext(this);
        News?.SetUp(rank.GetLevel());
        News?.Open();
        Mode?.BaseCamp?.SetUp();
        View?.SetUp();
        this.GetUIManager().FindObject<UILobbyTabGroup>()?.SetUp();
        foreach (var unlock in OperationRankUnlockQueries.GetUnlocksOfLevel(DataBase.Current.Tables, rank.GetLevel()))
            this.GetUIManager().FindObject<UILobbyOnboarding>()?.UnlockContents(unlock.Category).Forget();
    }

    private UIPopupTraining? Training => this.GetUIManager().FindPopup<UIPopupTraining>();

    private UIOperationRankLevelUp? News => this.GetUIManager().FindObject<UIOperationRankLevelUp>();

    protected override async Task OnEnter()
    {
        Training?.Closed += CheckRankUp;
        News?.Closed += CheckRankUp;   // the player may have earned more than one rank
        await base.OnEnter();
        this.GetGameCamera()?.UseBaseCampCamera();
        Mode?.BaseCamp?.Entity.SetActive(true);
        Mode?.BaseCamp?.SetUp();   // shows who is in the camp now: heroes may be new, or away on an expedition
        CheckRankUp();
        this.GetUIManager().FindObject<UILobbyOnboarding>()?.RelicEquip().Forget();   // if the player has just won the first relic, explains how to put it on
    }

    protected override void PlayTune() => this.GetSoundManager()?.PlayBaseCampBgm();

    protected override Task OnLeave()
    {
        Training?.Closed -= CheckRankUp;
        News?.Closed -= CheckRankUp;
        Mode?.BaseCamp?.Entity.SetActive(false);
        return base.OnLeave();
    }
}
