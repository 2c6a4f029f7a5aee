using Engine.UI;
using Game.Play;
using Game.UI.Pages;
using Game.UI.Widgets;

namespace Game.UI.Lobby.Camp.Bubbles;

/// <summary>Over the house of the relics.</summary>
public sealed class UIBubbleRelic : UIBubble
{
    private const int Relics = 2;

    public required Button button;
    public required Entity levelUp;
    public required Entity redDot;

    private static DataBase Data => DataBase.Current;

    private static bool IsUnlocked => Data.GetOperationRank().IsUnlocked(OperationRankUnlock.Relic);

    protected override void Init()
    {
        base.Init();
        button.Clicked += OpenRelics;
    }

    public static bool CanSummonRelic()
    {
        if (!IsUnlocked)
            return false;
        var row = SummonLevelQueries.FindCurrentLevel(Data.Tables, Relics, Data.GetLobby().GetSummon(Relics).GetExp());
        return Data.GetSchedule().GetSchedule(ScheduleDataId.FreeSummonRelic).GetAt() < Data.Now
            || Data.GetLobby().GetInventory().GetAmount(row.CostItemId) >= row.Cost;
    }

    public static bool CanLevelUpRelic() => IsUnlocked && UIRedDot.Relic();

    protected override void Check()
    {
        redDot.SetActive(CanSummonRelic());
        levelUp.SetActive(!redDot.ActiveSelf && CanLevelUpRelic());   // they share their place
    }

    private void OpenRelics()
    {
        if (IsUnlocked)
            this.GetMode<LobbyMode>()?.OpenRelicPage();
        else
            this.GetUIManager()?.ShowToast(RowText.GetUnlockLevelText(OperationRankUnlock.Relic));
    }
}
