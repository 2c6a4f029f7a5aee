using System.Globalization;
using Engine.UI;

namespace Game.UI.Items;

/// <summary>A reward on a progress bar: not reached yet, ready to be claimed, or claimed.</summary>
public sealed class UIContentsReward : UIObject
{
    public int id;   // the number of points at which the reward can be claimed
    public required UIItem item;
    public required Button button;
    public required Entity locked;
    public required Entity rewarded;
    public required Entity redDot;
    public required Text textValue;

    /// <summary>Raised when the player claims the reward. Nobody listens on bars whose rewards are given without being claimed.</summary>
    public event Action<UIContentsReward>? OnSelect;

    public int Id => id;

    private static DataBase Data => DataBase.Current;

    protected override void Init()
    {
        locked.SetActive(false);
        button.Clicked += OnClick;
    }

    public void SetUpBeginnerQuest(int group, int progress)
    {
        var row = Data.Tables.FindBeginnerQuestReward(group, id);
        Show(row.Reward, row.Condition, RecordType.BeginnerQuestRewarded);
        ShowClaim(progress < row.Condition);
    }

    public void SetUpWeekly(int exp)
    {
        var row = Data.Tables.FindWeeklyReward(id);
        Show(row.Reward, row.Condition, RecordType.WeeklyRewarded);
        ShowClaim(exp < row.Condition);
    }

    public void SetUpPackage(int value)
    {
        _ = value;
        var row = Data.Tables.FindStorePackageReward(id);
        Show(row.Reward, row.Condition, RecordType.PackageExp);
        locked.SetActive(false);
        redDot.SetActive(false);
    }

    /// <summary>Claims the reward if it is ready, and otherwise shows its details.</summary>
    public void OnClick()
    {
        if (OnSelect == null || locked.ActiveSelf || rewarded.ActiveSelf)
            item.OnClick();
        else
            OnSelect(this);
    }

    private void Show(int dropId, int condition, RecordType claimed)
    {
        var drop = ItemDropQueries.RollDrops(Data.Tables, dropId).FirstOrDefault();
        item.SetUp(drop.Id, drop.Amount);
        textValue.Content = condition.ToString(CultureInfo.InvariantCulture);
        rewarded.SetActive(Data.GetRecord().GetRecord(claimed, 0) >= condition);
    }

    private void ShowClaim(bool isLocked)
    {
        locked.SetActive(isLocked);
        redDot.SetActive(!isLocked && !rewarded.ActiveSelf);
    }
}
