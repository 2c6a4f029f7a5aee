using Engine.UI;
using Game.UI.Lobby.Camp.Ranks;

namespace Game.UI.Lobby.Camp.Bubbles;

/// <summary>The bubble above the camp's tent. It shows the camp's rank and the conditions for the next rank.</summary>
public sealed class UIBubbleBaseCamp : UIBubble
{
    public required Text level;
    public required UIOperationRankCondition condition;
    public required Button button;
    public required Entity levelUp;

    protected override void Init() => button.Clicked += OpenRank;

    public static bool CanRankUp() => CampTasks.CanRankUp();

    protected override void Refresh()
    {
        base.Refresh();
        level.Content = NumberFormat.FormatLevel(Rank);
    }

    // Updates the rank and the conditions together, because training can meet a condition while the player is in the camp.
    protected override void Check()
    {
        condition.SetUp(Rank);
        levelUp.SetActive(CanRankUp());
    }

    private static int Rank => DataBase.Current.GetOperationRank().GetLevel();

    private void OpenRank()
    {
        if (DataBase.Current.Tables.GetRows<RowOperationRank>().Last().Level < Rank)
            this.GetUIManager().ShowToast(RowText.GetText("MaxLevel"));
        else
            this.GetUIManager().FindPopup<UIPopupBaseCamp>()?.Open();
    }
}
