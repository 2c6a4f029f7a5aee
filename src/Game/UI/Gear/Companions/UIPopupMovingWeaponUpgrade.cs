using Engine.UI;
using Game.Play;
using Game.UI.Common;
using Game.UI.Gear.Panels;
using Game.UI.Widgets;

namespace Game.UI.Gear.Companions;

/// <summary>Lets the player buy new stars for companions. Each star brings a new ability.</summary>
[InLobby]
public sealed class UIPopupMovingWeaponUpgrade : UIPopup
{
    public required UIItemPanelMovingWeapon itemPanel;
    public required UIInventoryGridMovingWeaponUpgrade inventoryGrid;
    public required UICostButton2 btnCost;
    public required Entity redDot;
    public required Button btnInfo;

    private long selected;

    private static DataBase Data => DataBase.Current;

    private static InventoryDataWrapper Inventory => Data.GetLobby().GetInventory();

    protected override void Init()
    {
        base.Init();
        btnInfo.Clicked += OnClickInfo;
        btnCost.OnClick += OnClickCost;
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        SetUp();
        this.TeachOnce(Lesson.CompanionStars);
    }

    protected override void OnClose()
    {
        base.OnClose();
        selected = 0;
    }

    /// <summary>Fills the popup. The companion that the hero wears is chosen first.</summary>
    public void SetUp()
    {
        if (selected == 0)
            selected = Data.GetLobby().GetEquipment().GetEquipped(EquipCategory.MovingWeapon);
        if (selected == 0)
            selected = Inventory.GetMovingWeaponItems().FirstOrDefault().GetUid();
        SelectWeapon(selected);
        inventoryGrid.Open();
    }

    public void SelectWeapon(long uid)
    {
        selected = uid;
        itemPanel.SetUpByUid(uid);
        itemPanel.Refresh();
        var item = Inventory.FindItemByUid(uid);
        inventoryGrid.Choose(uid, item.GetId());
        var cost = item.FindNextStar();
        if (cost.IsValid())
        {
            btnCost.Open();
            btnCost.SetUp(cost.CostItemId1, cost.Cost1, cost.CostItemId2, cost.Cost2);
        }
        else
        {
            btnCost.Close();
        }
        redDot.SetActive(item.CanStarUp());
    }

    public void Upgrade(long uid)
    {
        var item = Inventory.FindItemByUid(uid);
        if (this.GetMode<LobbyMode>()?.UpgradeMovingWeapon(item) != true)
        {
            SelectWeapon(uid);
            return;
        }
        if (this.GetUIManager().FindObject<UIUpgradeMovingWeaponResult>() is not { } result)
            return;
        result.SetUp(item);
        result.onClose += () => ShowUpgraded(uid);
        result.Open();
    }

    public static bool CanUpgradeEquipped() => Data.GetLobby().GetEquipment().GetCompanion().CanStarUp();

    private void ShowUpgraded(long uid)
    {
        SelectWeapon(uid);
        inventoryGrid.Open();
        itemPanel.PlayAbilityAnimation(Inventory.FindItemByUid(uid).GetStar());
    }

    private void OnClickCost() => Upgrade(selected);

    private void OnClickInfo() => this.GetUIManager().FindPopup<UIPopupSubWeaponUpgradeInfo>()?.Open();
}

/// <summary>Explains what stars do for a companion. Its layout holds all texts.</summary>
[InLobby]
public sealed class UIPopupSubWeaponUpgradeInfo : UIPopup;
