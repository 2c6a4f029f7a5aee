using System.Globalization;
using Engine.UI;
using Game.Fights;
using Game.Play;
using Game.UI.Widgets;

namespace Game.UI.Tower;

/// <summary>Offers a trial for the next floor of the tower.</summary>
[InRun]
public sealed class UIPopupEntranceTrial : UIPopup
{
    private const int FirstTrialDifficulty = 3;

    public required Text txtStageName;
    public required UIIcon rewardIcon;
    public required Text rewardItemAmount;
    public required UITrialSelector selector;
    public UITrialIcon[] trials = [];   // the trials that the player has accepted on this climb
    public required Button btnEnter;
    public required Button btnInfo;

    private TrialType trialType;

    private static DungeonDataWrapper Run => DataBase.Current.GetDungeon();

    protected override void Init()
    {
        base.Init();
        btnEnter.Clicked += OnEnterClicked;
        btnInfo.Clicked += () => this.GetUIManager().FindPopup<UIPopupTrialInfo>()?.Open();
    }

    public void SetUp(TrialType type)
    {
        trialType = type;
        var info = this.GetTableStore().FindRoguelikeStageInfo(Run.GetStage().GetStage());
        txtStageName.Content = RowText.GetText(info.Name);
        rewardIcon.SetUp(this.GetTableStore().FindItem(this.GetTableStore().FindEssence(type).Id).Icon);
        rewardItemAmount.Content = info.RewardItemAmount.ToString(CultureInfo.InvariantCulture);
        selector.SetUp(type);
        var taken = Run.GetRoguelike().GetSelectedTrials();
        for (var i = 0; i < trials.Length; i++)
        {
            trials[i].Entity.SetActive(i < taken.Count);
            if (i < taken.Count)
                trials[i].SetUp(taken[i]);
        }
    }

    private void OnEnterClicked()
    {
        if (this.GetPlayer()?.GetFixedWeapon() == null)
        {
            this.GetUIManager().ShowToast(RowText.GetText("MustFixedWeapon"));
            Close();
            return;
        }
        var isFree = Run.GetHeldAmount(ItemIds.ChestKey) > 0 || Run.GetHeldAmount(ItemIds.ActionPoint) > 0;
        if (isFree || this.GetUIManager().FindPopup<UIPopupTrialConfirm>() is not { } question)
        {
            StartTrial();
            return;
        }
        question.Ask(StartTrial);
    }

    private void StartTrial()
    {
        Run.GetRoguelike().SelectTrial(trialType);
        Run.GetStage().BuildTrialStage((RoomDifficult)((int)trialType + FirstTrialDifficulty));
        this.GetGameFramework()?.EnterDungeon();
    }
}
