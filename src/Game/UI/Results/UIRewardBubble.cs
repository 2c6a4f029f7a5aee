using Engine.UI;
using Game.UI.Widgets;

namespace Game.UI.Results;

/// <summary>Keeps the number of a stage. The game never shows this bubble.</summary>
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
