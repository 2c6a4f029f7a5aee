using Engine.UI;
using Game.Play;
using Game.UI.Common;

namespace Game.UI.Quest;

/// <summary>
/// Shows the guide's current quest, which leads a new player on. The reward is given automatically, and the next quest follows. A tap shows details.
/// </summary>
public sealed class UIGuideQuest : UIObject
{
    private const float RewardSec = 1.5f;
    private const float EffectCheckSec = 0.5f;

    public required Text nameText;
    public required Text progressText;
    public required Button button;
    public required Entity clear;
    public required Entity redDot;
    public required Entity effect;
    public required Entity rewardEffect;

    private QuestProgress progress = null!;
    private CanvasGroup group = null!;
    private QuestInfoDataWrapper quest;
    private float rewardSec;
    private float effectSec;

    private static DataBase Data => DataBase.Current;

    protected override void Init()
    {
        progress = new QuestProgress(progressText, " / ");
        group = Entity.GetOrAdd<CanvasGroup>();
        button.Clicked += OnClickQuest;
        clear.SetActive(false);
        redDot.SetActive(false);
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        rewardEffect.SetActive(false);
        effect.SetActive(false);
        (rewardSec, effectSec) = (0, 0);
        quest = default;
        if (this.GetMode<LobbyMode>() != null && Data.GetRecord().GetRecord(RecordType.EnterDungeon, 0) == 1)
            Entity.SetActive(false);
    }

    protected override void Tick(float deltaTime)
    {
        if (!DataBase.HasLoaded)
            return;
        ShowEffects(deltaTime);
        if (Data.IsTutorialDungeon() || (!quest.IsValid() && !FindQuest()))
        {
            Entity.SetActive(false);
            return;
        }
        redDot.SetActive(!Data.GetTutorial().IsCompleted(Lesson.GuideQuestSeen));
        progress.Show(quest);
        clear.SetActive(rewardSec > 0);
        if (rewardSec <= 0 && quest.IsRewardable())
            Reward();
    }

    /// <summary>Finds the first quest of the guide whose reward was not claimed yet. Returns false if all were.</summary>
    private bool FindQuest()
    {
        quest = Data.GetQuest().GetCurrentGuideQuest();
        var row = Data.Tables.FindQuest(quest.GetId());
        if (!quest.IsValid() || !row.IsValid())
            return false;
        nameText.SetLocalizedText(row.TextKey);
        group.Opacity = row.QuestType != RecordType.Login || quest.IsRewardable() ? 1 : 0;
        return true;
    }

    private void Reward()
    {
        var row = Data.Tables.FindGuideQuestByQuestId(quest.GetId());
        this.GetUIManager().FindObject<UIGuideQuestReward>()?.SetUp(row.Id);
        this.Ring(isDone: true);
        this.GetPlayMode()?.ClaimGuideQuest(quest);
        (rewardSec, group.Opacity) = (RewardSec, 1);   // quests that count days are invisible until they are done, so this one has to appear now
        rewardEffect.SetActive(true);
    }

    private void ShowEffects(float deltaTime)
    {
        if (rewardSec > 0 && (rewardSec -= deltaTime) <= 0)
        {
            rewardEffect.SetActive(false);
            quest = default;
        }
        if (effect.ActiveSelf || (effectSec -= deltaTime) > 0)
            return;
        effectSec = EffectCheckSec;
        effect.SetActive(!this.GetUIManager().HasOpenPopup());
    }

    private void OnClickQuest()
    {
        if (this.GetUIManager().FindPopup<UIPopupGuideQuest>() is not { } hint)
            return;
        hint.Open();
        hint.SetUp(Data.Tables.FindGuideQuestByQuestId(quest.GetId()).Id);
        Data.GetTutorial().Complete(Lesson.GuideQuestSeen);
    }
}
