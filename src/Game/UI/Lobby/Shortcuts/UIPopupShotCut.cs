using Engine.UI;
using Game.Play;
using Game.UI.Lobby.Camp.Training;

namespace Game.UI.Lobby.Shortcuts;

/// <summary>Asks where the player wants to go: to the training, into a dungeon or to the summons.</summary>
[InLobby]
public sealed class UIPopupShotCut : UIPopup
{
    public required Button training;
    public required Button dungeon;
    public required Button summon;

    protected override void Init()
    {
        base.Init();
        training.Clicked += () =>
        {
            this.GetUIManager().CloseAllPopups();
            this.GetUIManager().FindPopup<UIPopupTraining>()?.Open();
        };
        dungeon.Clicked += () =>
        {
            this.GetUIManager().CloseAllPopups();
            this.GetMode<LobbyMode>()?.OpenCurrentDungeonEntry();
        };
        summon.Clicked += GoSummoning;
    }

    private void GoSummoning()
    {
        if (!DataBase.Current.GetOperationRank().IsUnlocked(OperationRankUnlock.Summon))
        {
            this.GetUIManager().ShowToast(RowText.GetUnlockLevelText(OperationRankUnlock.Summon));
            return;
        }
        this.GetUIManager().CloseAllPopups();
        this.GetMode<LobbyMode>()?.OpenSummonPage();
    }
}
