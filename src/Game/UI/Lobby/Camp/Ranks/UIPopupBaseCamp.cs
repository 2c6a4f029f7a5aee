using Engine.UI;
using Game.Stats;

namespace Game.UI.Lobby.Camp.Ranks;

/// <summary>The rank of the camp, the next one and the way there.</summary>
[InLobby]
public sealed class UIPopupBaseCamp : UIPopup
{
    public required Text levelText;
    public required UIOperationRank now;
    public required UIOperationRank next;
    public required UIOperationRankCondition condition;
    public required Entity peak;   // in the place of both when there is no next rank

    /// <summary>Whether everything that the next rank asks for is there. What is 0 is not asked for.</summary>
    public static bool CanRankUp()
    {
        if (!DataBase.HasLoaded)
            return false;
        var data = DataBase.Current;
        var row = OperationRankQueries.FindOperationRank(data.Tables, data.GetOperationRank().GetLevel());
        return row.IsValid()
            && data.GetRecord().GetRecord(RecordType.TopDungeon, 0) >= row.Dungeon
            && data.GetRecord().GetRecord(RecordType.StarCount, 0) >= row.Star
            && (row.Combat == 0 || Framework.GetInstance().GetCombatRate()?.CurrentCombatRate >= row.Combat);
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        SetUp();
        this.GetUIManager()?.FindObject<Common.UITutorial>()?.ShowTutorial(Lesson.Rank);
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
