/*
 * Shows a side menu button for one fund and marks it while a reward can be claimed. SetUp is
 * handed to a SaveWatch, and a subclass supplies only the category, which selects both the
 * progress to read and the popup to open.
 */
using Engine.UI;
using Game.Play.Tracks;
using Game.UI.Common;
using Game.UI.Widgets;

namespace Game.UI.Store.Funds;

/// <summary>An entry of the side menu that opens the rewards for one kind of progress, once the player has made any.</summary>
public abstract class UISideMenuFund : UIObject, ISideMenuButton
{
    public required Button button;
    public required Entity redDot;

    protected abstract FundCategory Category { get; }

    /// <summary>
    /// Null if no popup has this category; a click then does nothing.
    /// </summary>
    private UIPopupFund? Popup => this.GetUIManager().FindViews<UIPopupFund>().FirstOrDefault(popup => popup.Category == Category);

    protected override void Init()
    {
        button.Clicked += () => Popup?.Open();
        Entity.Add(new SaveWatch(SetUp));
    }

    public void SetUp()
    {
        var data = DataBase.Current;
        var progress = data.GetStore().GetStoreFund().GetFundItem(Category).GetProgress();
        Entity.SetActive(data.GetOperationRank().IsUnlocked(OperationRankUnlock.BattlePass) && progress != 0);
        var hasReward = new FundTrack(Category).HasClaimableReward();
        redDot.SetActive(hasReward);
        // UIPopupFund skips filling itself when its progress and number of open steps are the same
        // as last time. Clearing that memory makes the next opening draw the claimable reward.
        if (hasReward)
            Popup?.ResetSetUp();
    }
}

public sealed class UISideMenuFundDungeon : UISideMenuFund
{
    protected override FundCategory Category => FundCategory.Dungeon;
}

public sealed class UISideMenuFundSummonWeaponLevel : UISideMenuFund
{
    protected override FundCategory Category => FundCategory.SummonWeaponLevel;
}

public sealed class UISideMenuFundBaseCampLevel : UISideMenuFund
{
    protected override FundCategory Category => FundCategory.BaseCampLevel;
}

public sealed class UISideMenuFundRelicCollection : UISideMenuFund
{
    protected override FundCategory Category => FundCategory.RelicCollection;
}

public sealed class UISideMenuFundRoguelike : UISideMenuFund
{
    protected override FundCategory Category => FundCategory.Roguelike;
}
