using Engine.UI;
using Game.Play;
using Game.UI.Common;
using Game.UI.Items;

namespace Game.UI.Quest.Book;

/// <summary>A quest in a list, with its progress, and with a button for the reward when it is done.</summary>
public sealed class UIQuest : UIObject
{
    public required Text nameText;
    public required Text progressText;
    public required Bar progressImage;
    public required UIItem rewardItem;
    public required Button rewardButton;
    public required Entity progress;
    public required Entity clear;
    public required Entity rewarded;

    public event Action<UIQuest>? OnReward;

    public int QuestId { get; private set; }

    private QuestInfoDataWrapper Quest => DataBase.Current.GetQuest().GetQuest(QuestId);

    protected override void Init() => rewardButton.Clicked += ClaimReward;

    public void SetUp(int questId)
    {
        QuestId = questId;
        var quest = Quest;
        nameText.SetLocalizedText(DataBase.Current.Tables.FindQuest(questId).TextKey);
        progressText.Content = $"{NumberFormat.FormatShort(quest.GetProgress())}/{NumberFormat.FormatShort(quest.GetGoal())}";
        progressImage.FillAmount = quest.GetGoal() > 0 ? (float)quest.GetProgress() / quest.GetGoal() : 0;
        rewardItem.ShowReward(questId);
        ShowState(quest);
    }

    public void ClaimReward()
    {
        if (!Quest.IsRewardable() || this.GetMode<LobbyMode>() is not { } lobby)
            return;
        this.PlayReward(lobby.ClaimQuest(QuestId), rewardItem.Transform.Position);
        ShowState(Quest);
        OnReward?.Invoke(this);
    }

    private void ShowState(in QuestInfoDataWrapper quest)
    {
        progress.SetActive(!quest.IsRewarded() && !quest.IsRewardable());
        rewardButton.Entity.SetActive(quest.IsRewardable());
        clear.SetActive(quest.IsRewarded());
        rewarded.SetActive(quest.IsRewarded());
    }
}
