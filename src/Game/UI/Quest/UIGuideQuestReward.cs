using Game.Fights.Characters;
using Game.UI.Items;

namespace Game.UI.Quest;

public sealed class UIGuideQuestReward : UIObject
{
    private const float ShownSec = 3;

    private readonly Cooldown shown = new();

    public required UIItem item;

    protected override void Init()
    {
        this.GetUIManager().AddObject(this);
        Close();
    }

    protected override void Release()
    {
        shown.Stop();
        base.Release();
    }

    public void SetUp(int guideQuestId)
    {
        item.ShowReward(DataBase.Current.Tables.FindGuideQuest(guideQuestId).QuestId);
        Open();
        shown.Start(ShownSec, Close);
    }
}
