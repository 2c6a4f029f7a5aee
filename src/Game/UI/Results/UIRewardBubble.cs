using Engine.UI;
using Game.UI.Widgets;

namespace Game.UI.Results;

/// <summary>A bubble that shows the reward for reaching a certain stage.</summary>
public sealed class UIRewardBubble : UIObject
{
    public required Button rewardButton;
    public required UIIcon Icon;
    public required Text amount;
    public required Entity lockIcon;
    public required Entity redDot;
    public required UITutorialHand tutorialHand;

    public int StageId { get; private set; }

    public void SetUp(int dungeonId, int stageId) => StageId = stageId;

    public void ShowTutorialHand() => tutorialHand.Entity.SetActive(true);
}
