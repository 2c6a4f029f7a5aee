using Engine.UI;

namespace Game.UI.Lobby.Camp.Ranks;

/// <summary>Shows the present rank of the camp, the next one and its conditions.</summary>
[InLobby]
public sealed class UIPopupBaseCamp : UIPopup
{
    public required Text levelText;
    public required UIOperationRank now;
    public required UIOperationRank next;
    public required UIOperationRankCondition condition;
    public required Entity peak;   // shown at the camp's highest rank, in place of the next rank and its conditions

    public static bool CanRankUp() => DataBase.HasLoaded && CampTasks.CanRankUp();

    protected override void OnOpen()
    {
        base.OnOpen();
        SetUp();
        this.GetUIManager().FindObject<Common.UITutorial>()?.ShowTutorial(Lesson.Rank);
    }

    protected override void OnClose()
    {
        base.OnClose();
        DataBase.Current.GetTutorial().Complete(Lesson.Rank);
    }

    public void SetUp()
    {
        var rank = DataBase.Current.GetOperationRank().GetLevel();
        levelText.Content = NumberFormat.FormatLevel(rank);
        now.SetUp(rank);
        var hasNext = OperationRankUnlockQueries.GetUnlocksOfLevel(DataBase.Current.Tables, rank + 1).Any();
        peak.SetActive(!hasNext);
        if (hasNext)
        {
            next.SetUp(rank + 1);
            next.Open();
        }
        else
        {
            next.Close();
        }
        condition.SetUp(rank);
    }
}
