using Engine.UI;
using Game.Play;
using Game.Stats;
using Game.UI.Common;
using Game.UI.Gear.Heroes;
using Game.UI.Store.Money;
using Game.UI.Store.Packages;
using Game.UI.Widgets;

namespace Game.UI.Gear.Panels;

/// <summary>The details of a hero: primary stats, talents, and what owning the hero adds for all others.</summary>
public sealed class UIItemPanelHero : UIItemPanelWearable
{
    public required Text txtSTR;
    public required Text txtDEX;
    public required Text txtINT;
    public required Text txtVIT;
    public required Text txtLUC;
    public required UIJob job;
    public List<UIAbility> listAbility = [];
    public required UICostButton btnBuyCash;
    public required UIIAPButton btnBuyInApp;
    public required Entity goHas;
    public required Text txtHas;
    public required Entity goNotHas;
    public required Entity goEquip;
    public required Text txtTotalDamageUp;
    public required Text txtTotalHealthUp;

    private RowHeroNew offered;

    public override ItemPanelType PanelType => ItemPanelType.Hero;

    protected override void Init()
    {
        base.Init();
        btnBuyCash.OnClick += OnClickBuyCash;
    }

    public override void Refresh()
    {
        base.Refresh();
        btnBuyCash.Close();
        btnBuyInApp.Close();
        goHas.SetActive(Item.IsOwned() && !goEquip.ActiveSelf);
    }

    protected override void ShowItem(ItemDataWrapper shown)
    {
        var (id, isOwned) = (shown.GetId(), shown.IsOwned());
        var star = Data.GetLobby().GetHeroDatas().GetHero(id).GetStar();
        var row = Data.Tables.FindHeroNew(id);
        job.SetJob(row.Job);
        txtSTR.Content = Level(StatsPrimaryType.STR);
        txtDEX.Content = Level(StatsPrimaryType.DEX);
        txtINT.Content = Level(StatsPrimaryType.INT);
        txtVIT.Content = Level(StatsPrimaryType.VIT);
        txtLUC.Content = Level(StatsPrimaryType.LUC);
        for (var i = 0; i < listAbility.Count; i++)
            listAbility[i].SetUp(id, i + 1, isLock: i >= star);
        ShowBonus(txtTotalDamageUp, StatsSecondaryType.Damage, row.GetTotalDamageUp(star));
        ShowBonus(txtTotalHealthUp, StatsSecondaryType.Health, row.GetTotalHealthUp(star));

        var selected = DataBase.Current.SelectedHero;
        var isAway = Data.GetWorldMap().IsHeroOnProbe(id);
        btnEquip.Entity.SetActive(id != selected && isOwned && !isAway);
        txtHas.SetLocalizedText(isAway ? "UI_AwayOnAProbe" : "UI_Yours");
        goHas.SetActive(id != selected && isOwned && !btnEquip.Entity.ActiveSelf);
        goNotHas.SetActive(!isOwned);
        goEquip.SetActive(id == selected && isOwned);
        OnEquip = () => Select(id);
        btnDiff?.Entity.SetActive(id != selected);
        OnDiff = () => Page?.ItemInfoBottom.ShowPanel(ItemPanelType.Hero)?.SetUpByUid(Data.GetLobby().GetInventory().FindItem(selected).GetUid());
        ShowPrice(row, isOwned);

        string Level(StatsPrimaryType type) => NumberFormat.FormatLevel(Data.GetLobby().GetHeroDatas().GetHero(id).GetPrimary(type) + 1);
    }

    private static void ShowBonus(Text text, StatsSecondaryType type, float bonus)
    {
        text.Content = BonusText.Measure(type, bonus);
        text.Entity.Parent?.SetActive(bonus > 0);
    }

    private void ShowPrice(RowHeroNew row, bool isOwned)
    {
        btnBuyCash.Close();
        btnBuyInApp.Close();
        if (!row.AbleBuy || isOwned)
            return;
        if (row.CashCost < 1)
        {
            if (this.CanBuyPackage(row.PidCost))
            {
                btnBuyInApp.Open();
                btnBuyInApp.SetUp(row.PidCost);
            }
            return;
        }
        btnBuyCash.Open();
        btnBuyCash.SetUp(ItemIds.Cash, row.CashCost, disable: false);
        offered = row;
    }

    private void Select(int heroId)
    {
        Data.GetRecord().SetRecord(RecordType.SelectedHeroId, heroId);
        Page?.PlayEquipSound();
    }

    private void OnClickBuyCash()
    {
        if (this.GetMode<LobbyMode>()?.BuyHero(offered.Id) != true)
            return;
        Page?.PlayEquipSound();
        Page?.CloseInfo();
        this.GetUIManager().FindObject<UIIAPReward>()?.SetUp([new Drop { Id = offered.Id, Amount = 1 }]);
    }
}
