/*
 * Shows the five primary stats of one hero with the points left to spend, and lets the player have
 * them assigned automatically or take them back. SetUp stores the hero and redraws everything from
 * the hero data. Reload repeats this after each change, also when a single row has spent a point.
 * A reset first needs a confirmation and then a watched ad.
 */
using System.Globalization;
using Engine.UI;
using Game.Services.Ads;
using Game.UI.Common;

namespace Game.UI.Gear.Stats;

/// <summary>The five primary stats of a hero. Each star brings points that the player can spend on them.</summary>
public sealed class UIPanelHeroPrimary : UIObject
{
    public required UIStatsPrimary STR;
    public required UIStatsPrimary DEX;
    public required UIStatsPrimary INT;
    public required UIStatsPrimary VIT;
    public required UIStatsPrimary LUC;
    public required Text txtHasStatsCount;
    public required Button btnAutoSetting;
    public required Button btnReset;
    public required Button btnHelp;

    private int hero;

    protected override void Init()
    {
        btnAutoSetting.Clicked += OnClickAutoSetting;
        btnReset.Clicked += OnClickReset;
        btnHelp.Clicked += OnClickHelp;
    }

    public void SetUp(int heroId)
    {
        // Owner finds the hero through this field, so it is set before Owner is read below.
        hero = heroId;
        STR.SetUp(heroId, StatsPrimaryType.STR);
        DEX.SetUp(heroId, StatsPrimaryType.DEX);
        INT.SetUp(heroId, StatsPrimaryType.INT);
        VIT.SetUp(heroId, StatsPrimaryType.VIT);
        LUC.SetUp(heroId, StatsPrimaryType.LUC);
        txtHasStatsCount.Content = Owner.GetFreePrimaryPoint().ToString(CultureInfo.InvariantCulture);
        btnReset.Entity.SetActive(Owner.HasAddedPrimaryPoint());
        btnAutoSetting.Entity.SetActive(Owner.HasFreePrimaryPoint());
    }

    public void Reload() => SetUp(hero);

    /// <summary>
    /// Asks about the selected hero, who need not be the one in a panel, and so needs no instance.
    /// </summary>
    public static bool HasFreeStatPoints() => DataBase.Current.GetLobby().GetHeroDatas().GetSelected().HasFreePrimaryPoint();

    private HeroDataWrapper Owner => DataBase.Current.GetLobby().GetHeroDatas().GetHero(hero);

    /// <summary>
    /// Each call makes a new array, but with the same rows in the same order, so an index from one
    /// call fits the next.
    /// </summary>
    private UIStatsPrimary[] Rows => [STR, DEX, INT, VIT, LUC];

    private void OnClickAutoSetting()
    {
        if (!Owner.HasFreePrimaryPoint())
        {
            TellNoPoint();
            return;
        }
        // ToArray reads the levels at once. A lazy query would read them only after Reload and
        // find no growth.
        var before = Rows.Select(row => row.Level).ToArray();
        Owner.AutoAssignPrimaryPoints();
        Reload();
        // If the levels 3, 1, 1, 1, 1 become 5, 1, 2, 1, 1, the rows STR and INT have grown, and
        // the log gets 2 for str and 1 for int.
        var grown = Rows.Where((row, i) => row.Level > before[i]).ToList();
        ACommonLog.HeroStatsUpgraded(this, grown.ToDictionary(
            row => UIStatsPrimary.GetLogKey(row.Type), row => row.Level - before[Array.IndexOf(Rows, row)]));
        // The effects start after Reload, because the SetUp of each row hides its effect.
        foreach (var row in grown)
            row.PlayLevelUpEffect();
    }

    private void OnClickReset()
    {
        if (!Owner.HasAddedPrimaryPoint())
        {
            TellNoPoint();
            return;
        }
        this.GetUIManager().FindPopup<UIPopupMessageBox>()?.ShowConfirmCancel("ConfirmResetPrimaryStats", TakeBack, null);
    }

    private void OnClickHelp() => this.GetUIManager().FindPopup<UIPopupStatsPrimaryInfo>()?.Open();

    private void TakeBack() => this.GetAdService()?.ShowRewarded(AdPlacement.HeroPrimary, isWatched =>
    {
        // Without a watched ad the points stay as they are.
        if (!isWatched)
            return;
        Owner.ResetPrimaryPoints();
        Reload();
    });

    private void TellNoPoint() => this.GetUIManager().ShowToast(RowText.GetText("NotEnoughPrimaryPoint"));
}
