using Engine.UI;
using Game.Play;

namespace Game.UI.Lobby.Camp.Bubbles;

/// <summary>The bubble above the house in the camp where relics are won.</summary>
public sealed class UIBubbleRelic : UIBubble
{
    public required Button button;
    public required Entity levelUp;
    public required Entity redDot;

    private static bool IsUnlocked => DataBase.Current.GetOperationRank().IsUnlocked(OperationRankUnlock.Relic);

    protected override void Init() => button.Clicked += OpenRelics;

    public static bool CanSummonRelic() => CampTasks.CanSummonRelic();

    public static bool CanLevelUpRelic() => CampTasks.CanLevelUpRelic();

    protected override void Check()
    {
        redDot.SetActive(CanSummonRelic());
        levelUp.SetActive(!redDot.ActiveSelf && CanLevelUpRelic());   // both marks have the same place, and the one for a summon is more important
    }

    private void OpenRelics()
    {
        if (IsUnlocked)
            this.GetMode<LobbyMode>()?.OpenRelicPage();
        else
            this.GetUIManager().ShowToast(RowText.GetUnlockLevelText(OperationRankUnlock.Relic));
    }
}
