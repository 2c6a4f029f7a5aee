using Engine.UI;
using Game.Stats;
using Game.UI.Common;

namespace Game.UI.Gear.Panels;

public sealed class UIItemPanelEquip : UIItemPanelWearable
{
    public required Text txtMainStat;
    public required Text txtEnforceStat;
    public required Text txtCombat;
    public required Entity goNotHas;
    public required Entity goEquip;

    public override ItemPanelType PanelType => ItemPanelType.Equip;

    protected override void ShowItem(ItemDataWrapper shown)
    {
        item.HideGauge();
        var (uid, id, level) = (shown.GetUid(), shown.GetId(), shown.GetEquipmentLevel());
        var row = Data.Tables.FindEquipmentNew(id);
        // The description of armour in the table only tells its effect. The humorous text about it has a key of its own.
        txtMainStat.Content = BonusText.Describe(row);
        txtDesc.SetLocalizedText($"ItemDesc_{id}");
        txtEnforceStat.Content = $"{row.GetEnforceStat(level)}";
        txtCombat.Content = $"{Data.Tables.FindLevelUp(LevelUpType.Equip, row.Grade, level).Combat}";

        var equipment = Data.GetLobby().GetEquipment();
        var isWorn = equipment.IsEquipped(uid);
        btnEquip.Entity.SetActive(!isWorn && shown.IsMine());
        goNotHas.SetActive(IsMissing(shown));
        goEquip.SetActive(isWorn);
        var worn = isWorn ? 0 : equipment.GetEquipped(row.Category);
        btnDiff?.Entity.SetActive(worn > 0);
        OnDiff = () => Page?.ItemInfoBottom.ShowPanel(ItemPanelType.Equip)?.SetUpByUid(worn);
        OnEquip = () => Equip(row.Category, uid);
    }

    private void Equip(EquipCategory category, long uid)
    {
        Data.GetLobby().GetEquipment().SetEquipped(category, uid);
        if (Page is { } page)
        {
            page.PlayEquipSound();
            page.PlayEquipEffect(category);
        }
        TrackingEvents.LogNumberedStep(this.GetTracking(), "equipment:equip");
    }
}
