/*
 * Shows a trial with its reward and, when the player accepts, changes the run and enters the new
 * stage. SetUp stores the kind of trial that Enter later uses, so it has to run before the button
 * is pressed. Nothing in the run changes until then.
 */
using System.Globalization;
using Engine.UI;

namespace Game.UI.Rooms;

/// <summary>Offers a trial and the next floor of the tower with it.</summary>
public sealed class UIPopupEntranceTrial : UIPopup
{
    private const int FirstTrialDifficulty = 3;

    public required Text txtStageName;
    public required Text rewardItemAmount;
    public required Entity selector;    // one picture for each kind
    public Entity[] trials = [];        // those taken so far
    public required Button btnEnter;
    public required Button btnInfo;

    private TrialType trialType;

    private static DungeonDataWrapper Run => DataBase.Current.GetDungeon();

    protected override void Init()
    {
        base.Init();
        btnEnter.Clicked += Enter;
    }

    public void SetUp(TrialType type)
    {
        trialType = type;
        var info = RoguelikeStageInfoQueries.FindRoguelikeStageInfo(GetFramework().GetTableStore(), Run.GetStage().GetStage());
        txtStageName.Content = RowText.GetText(info.Name);
        rewardItemAmount.Content = info.RewardItemAmount.ToString(CultureInfo.InvariantCulture);
        ShowOnly(selector, type, "");
        var taken = Run.GetRoguelike().GetSelectedTrials();
        // Pictures beyond the number of trials taken are hidden. With two taken and five pictures,
        // the first two show their kind and the other three disappear.
        for (var i = 0; i < trials.Length; i++)
        {
            trials[i].SetActive(i < taken.Count);
            if (i < taken.Count)
                ShowOnly(trials[i], taken[i], "icon");
        }
    }

    /// <summary>
    /// Finds each child by the prefix plus the name of the enum value, so renaming a value of
    /// TrialType or a child breaks the match. A missing child is skipped.
    /// </summary>
    private static void ShowOnly(Entity view, TrialType type, string prefix)
    {
        foreach (var kind in Enum.GetValues<TrialType>())
            view.FindChild(prefix + kind)?.SetActive(kind == type);
    }

    private void Enter()
    {
        // Without a fixed weapon the popup only shows a message and closes, before the run is
        // touched.
        if (this.GetPlayer()?.GetFixedWeapon() == null)
        {
            this.GetUIManager()?.ShowToast(RowText.GetText("MustFixedWeapon"));
            Close();
            return;
        }
        Run.GetRoguelike().SelectTrial(trialType);
        // The kinds of trial map onto consecutive difficulties: the kind with value 1 gives 1 + 3
        // = 4. The order of both enums therefore matters. The stage must be built before the
        // dungeon is entered.
        Run.GetStage().BuildTrialStage((RoomDifficult)((int)trialType + FirstTrialDifficulty));
        this.GetGameFramework()?.EnterDungeon();
    }
}
