using Game.UI.Items;
using Game.UI.Quest;
using Game.UI.Widgets;

namespace Game.UI.Battle.Quests;

public sealed class UIDynamicQuestReward : UIDynamicQuestNotice
{
    public required UIItem item;
    public required UIGrade grade;

    protected override void OnOpen()
    {
        base.OnOpen();
        var row = DataBase.Current.Tables.FindDynamicQuest(DataBase.Current.GetDungeon().GetDynamicQuest().GetId());
        if (!row.IsValid())
        {
            Close();
            return;
        }
        item.ShowReward(row.QuestId);
        grade.SetGrade(row.Grade);
    }
}
