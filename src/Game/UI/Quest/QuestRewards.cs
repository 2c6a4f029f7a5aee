using Game.UI.Items;

namespace Game.UI.Quest;

internal static class QuestRewards
{
    /// <summary>Shows the first thing that a quest brings.</summary>
    public static void ShowReward(this UIItem cell, int questId)
    {
        var tables = DataBase.Current.Tables;
        var drop = ItemDropQueries.RollDrops(tables, QuestQueries.FindQuest(tables, questId).Reward).FirstOrDefault();
        cell.SetUp(drop.Id, 1, drop.Amount, true);
    }
}
