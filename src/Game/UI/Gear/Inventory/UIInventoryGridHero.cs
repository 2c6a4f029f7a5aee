using Engine.UI;
using Game.UI.Gear.Heroes;
using Game.UI.Gear.Panels;

namespace Game.UI.Gear.Inventory;

/// <summary>All heroes there are; those of the player come first.</summary>
public sealed class UIInventoryGridHero : UIInventoryGrid
{
    public required Button btnInfo;

    public override InventoryTabType TabType => InventoryTabType.Hero;

    protected override void Init()
    {
        base.Init();
        btnInfo.Clicked += () => this.GetUIManager()?.FindPopup<UIPopupAcquireHeroInfo>()?.Open();
    }

    public override void SetUp()
    {
        base.SetUp();
        foreach (var row in Data.Tables.GetRows<RowHeroNew>().OrderByDescending(row => row.GetSortOrder()))
        {
            if (Data.GetLobby().GetInventory().FindItem(row.Id) is var item && item.IsOwned())
                AddOwned(item.GetUid());
            else
                AddMissing(row.Id);
        }
    }

    protected override void OnSelectItem(long uid, int id) => ShowInfo(ItemPanelType.Hero, uid, id);
}
