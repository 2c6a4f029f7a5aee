using Engine.UI;
using Game.Stats;
using Game.UI.Common;
using Game.UI.Gear.Heroes;
using Game.UI.Store.Packages;

namespace Game.UI.Gear.Panels;

/// <summary>The details of a companion: what it does in a fight, and what owning it adds to all guns.</summary>
public sealed class UIItemPanelMovingWeapon : UIItemPanelWearable
{
    public required Text txtDPS;
    public required Text txtMainStat;
    public List<Text> txtBonus = [];
    public List<UIAbility> listAbility = [];
    public required Text txtCombat;
    public required Text txtTotalDamageUp;
    public required Entity goNotHas;
    public required Entity goEquip;
    public required Entity bonusPanel;

    public override ItemPanelType PanelType => ItemPanelType.MovingWeapon;

    public void SetUpAbilities(int weaponId, int star)
    {
        for (var i = 0; i < listAbility.Count; i++)
            listAbility[i].SetUp(weaponId, i + 1, isLock: i >= star);
    }

    /// <summary>Highlights the ability that a new star has brought.</summary>
    public void PlayAbilityAnimation(int star) => listAbility.FindLast(ability => ability.StarCount <= star && ability.Entity.ActiveSelf)?.RestartAnimation();

    protected override void ShowItem(ItemDataWrapper shown)
    {
        item.HideGauge();
        var (uid, id, level, star) = (shown.GetUid(), shown.GetId(), shown.GetLevel(), shown.GetStar());
        var row = Data.Tables.FindWeaponNew(id);
        txtDPS.Content = $"{NumberFormat.FloorToInt(row.GetDps(level, 0))}";
        txtMainStat.Content = BonusText.Describe(Data.Tables.FindEquipmentNew(id));
        ShowBonuses(id, row.Grade);
        SetUpAbilities(id, star);
        txtCombat.Content = $"{Data.Tables.FindLevelUp(LevelUpType.Weapon, row.Grade, level).Combat}";
        var damageUp = row.GetTotalDamageUp(star);
        txtTotalDamageUp.Content = BonusText.Measure(StatsSecondaryType.Damage, damageUp);
        txtTotalDamageUp.Entity.Parent?.SetActive(damageUp > 0);

        var equipment = Data.GetLobby().GetEquipment();
        var isWorn = equipment.IsEquipped(uid);
        btnEquip.Entity.SetActive(!isWorn && shown.IsMine());
        goNotHas.SetActive(IsMissing(shown));
        goEquip.SetActive(isWorn);
        var worn = isWorn ? 0 : equipment.GetEquipped(EquipCategory.MovingWeapon);
        btnDiff?.Entity.SetActive(worn > 0);
        OnDiff = () => ToggleWorn(worn);
        OnEquip = () => Equip(uid, id);
        if (btnEquip.Entity.ActiveSelf && IsOnPage && !Data.GetTutorial().IsCompleted(Lesson.Companion))
            this.GetUIManager().FindObject<UIBlocking>()?.PointAt(btnEquip.Entity);
    }

    private void ShowBonuses(int id, ItemGrade grade)
    {
        var bonuses = AbilityQueries.GetGradeAbilities(Data.Tables, id, grade).ToList();
        bonusPanel.SetActive(bonuses.Count > 0);
        for (var i = 0; i < txtBonus.Count; i++)
        {
            txtBonus[i].Entity.SetActive(i < bonuses.Count);
            if (i < bonuses.Count)
                txtBonus[i].Content = BonusText.Describe(bonuses[i]);
        }
    }

    private void ToggleWorn(long worn)
    {
        if (Page?.ItemInfoBottom is not { } beside)
            return;
        if (beside.Entity.ActiveInHierarchy)
            beside.Close();
        else
            beside.ShowPanel(ItemPanelType.MovingWeapon)?.SetUpByUid(worn);
    }

    private void Equip(long uid, int id)
    {
        Data.GetLobby().GetEquipment().SetEquipped(EquipCategory.MovingWeapon, uid);
        var isFirst = !Data.GetTutorial().IsCompleted(Lesson.Companion);
        if (isFirst)
        {
            Data.GetTutorial().Complete(Lesson.Companion);
            if (this.GetUIManager().FindPopup<UIPopupRewardPistol>() is { } gift)
            {
                gift.onClose += () => OfferArmour().Forget();
                gift.Open();
            }
        }
        if (Page is { } page)
        {
            page.PlayEquipSound();
            page.PlayEquipEffect(EquipCategory.MovingWeapon);
        }
        this.GetTracking()?.LogEvent(new EventParam(IsUnique: false, "side_weapon:equip", 0, $"{id}"));
        TrackingEvents.LogNumberedStep(this.GetTracking(), "equipment:equip");
    }

    private async Task OfferArmour()
    {
        if (this.GetUIManager().FindPopup<UIPopupPackage>() is { } popup && await popup.OfferNext(ProductIds.ArmourPackage))
            TrackingEvents.LogNumberedStep(this.GetTracking(), "equipment:bubble");
    }
}
