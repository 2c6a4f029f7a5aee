using Engine.UI;
using Game.UI.Items;
using Game.UI.Quest;

namespace Game.UI.Battle.Quests;

/// <summary>The details of the timed quest, with its full time.</summary>
[InRun]
public sealed class UIPopupDynamicQuest : UIPopup
{
    public required Text nameText;
    public required Text progressText;
    public required Text limitSecText;
    public required UIItem reward;

    protected override void OnOpen()
    {
        base.OnOpen();
        var tables = DataBase.Current.Tables;
        var row = tables.FindDynamicQuest(DataBase.Current.GetDungeon().GetDynamicQuest().GetId());
        nameText.Content = RowText.GetText(tables.FindQuest(row.QuestId).TextKey);
        new QuestProgress(progressText, "/").Show(DataBase.Current.GetQuest().GetQuest(row.QuestId));
        limitSecText.Entity.SetActive(row.LimitSec > 0);
        limitSecText.Content = NumberFormat.FormatDurationInt(row.LimitSec);
        reward.ShowReward(row.QuestId);
    }
}
