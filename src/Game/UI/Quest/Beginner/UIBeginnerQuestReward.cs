using Engine.UI;
using Game.Play;
using Game.UI.Items;

namespace Game.UI.Quest.Beginner;

/// <summary>The progress bar of the beginners' quests. It advances with each quest whose reward was claimed, and has a gift at each of its steps.</summary>
public sealed class UIBeginnerQuestReward : UIObject
{
    public required Bar slider;
    public required Text progressText;
    public UIContentsReward[] rewards = [];

    private int group = 1;

    private static DataBase Data => DataBase.Current;

    private int Done => Data.GetQuest().CountRewardedBeginnerQuests(group);

    protected override void Init()
    {
        foreach (var step in rewards)
            step.OnSelect += ClaimReward;
    }

    public void SetUp(int groupId, int maxCondition)
    {
        group = groupId;
        slider.FillAmount = maxCondition > 0 ? (float)Done / maxCondition : 0;
        progressText.Content = $"{Done} / {maxCondition}";
        ShowSteps();
    }

    public void ClaimReward(UIContentsReward step)
    {
        var hero = Data.SelectedHero;
        this.PlaySteps(this.GetMode<LobbyMode>()?.ClaimBeginnerBook(group, step.Id), rewards);
        ShowSteps();
        if (Data.SelectedHero != hero)
            this.GetMode<LobbyMode>()?.ChangePlayer(Data.SelectedHero).Forget();
    }

    private void ShowSteps()
    {
        foreach (var step in rewards)
            step.SetUpBeginnerQuest(group, Done);
    }
}
