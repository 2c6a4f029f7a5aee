using Engine.UI;
using Game.Play;
using Game.UI.Gear.Heroes;
using Game.UI.Gear.Panels;

namespace Game.UI.Gear.Inventory;

/// <summary>All companions, beginning with those that the player has.</summary>
public sealed class UIInventoryGridMovingWeapon : UIInventoryGridMerging
{
    public required GridLayout grid;

    private long takenOff;

    public override InventoryTabType TabType => InventoryTabType.MovingWeapon;

    protected override bool CanLevelUp => CanLevelUpAny();

    protected override string TooFew => "NotEnoughWeapon";

    protected override UIPopup? InfoPopup => this.GetUIManager().FindPopup<UIPopupAcquireSubWeaponInfo>();

    public override void SetUp()
    {
        base.SetUp();
        var rows = Data.Tables.GetRows<RowWeaponNew>().Where(row => row.Category == WeaponCategory.Moving);
        foreach (var row in rows.OrderByDescending(row => row.GetSortOrder()))
        {
            if (Data.GetLobby().GetInventory().FindItem(row.Id) is var item && item.IsValid())
                AddOwned(item.GetUid());
            else
                AddMissing(row.Id);
        }
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        TeachToWear(Lesson.Companion, grid, TakeOff);
    }

    // Ends the lesson about putting on a companion. Not done in OnClose, because the list itself stays open when its page closes.
    protected override void OnDisabled()
    {
        base.OnDisabled();
        if (takenOff > 0 && DataBase.HasLoaded && Worn == 0)
            // The player has left the lesson before its end, so the hero gets the companion back.
            Data.GetLobby().GetEquipment().SetEquipped(EquipCategory.MovingWeapon, takenOff);
        takenOff = 0;
    }

    public static bool CanLevelUpAny() => Data.GetLobby().GetInventory().CanLevelUpAnyCompanion();

    public override void LevelUpAll() => ShowGrown(Upgrades.LevelUpMovingWeapons());

    private static long Worn => Data.GetLobby().GetEquipment().GetEquipped(EquipCategory.MovingWeapon);

    protected override UIInventoryItem? FindExample() => FindCell(EquipmentDataWrapper.FindBestCompanion().GetId());

    // Takes the companion off the hero, so that the player can put it on in the lesson.
    private void TakeOff()
    {
        if (Worn > 0)   // if the lesson starts again, the companion was taken off before, and must not be forgotten
            takenOff = Worn;
        Data.GetLobby().GetEquipment().SetEquipped(EquipCategory.MovingWeapon, 0);
    }

    protected override void OnSelectItem(long uid, int id) => ShowInfo(ItemPanelType.MovingWeapon, uid, id);
}
