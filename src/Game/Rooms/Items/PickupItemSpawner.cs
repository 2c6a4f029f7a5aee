using System.Numerics;
using Game.Fights.Characters.Heroes;
using Game.Play;
using Game.UI.Common;

namespace Game.Rooms.Items;

/// <summary>Places items that wait for the player's choice, and books what he takes or sells.</summary>
public sealed class PickupItemSpawner(DungeonMode mode)
{
    private static DungeonHeroDataWrapper Hero => DataBase.Current.GetDungeon().GetHero();

    /// <param name="itemId">what lies there</param>
    /// <param name="amount">how many of it</param>
    /// <param name="from">where it comes from</param>
    /// <param name="to">near which it lands</param>
    /// <param name="onSpawned">may say more about it before it is set up</param>
    public void Spawn(int itemId, int amount, Vector3 from, Vector3 to, Action<APickupItem>? onSpawned = null)
    {
        if (mode.Take<APickupItem>("Map/PickupItem") is not { } item)
            return;
        onSpawned?.Invoke(item);
        item.OnPickup += taken => Take(taken, amount);
        item.OnSell += Sell;
        item.SetUp(itemId, amount, from, to);
    }

    /// <summary>Puts it into the hero's hands or bag; false when it does not fit.</summary>
    public bool TryGive(in RowItem row, int amount)
    {
        switch (row.ItemType)
        {
            case ItemType.MovingWeapon:
                LayDown(APlayer.MovingWeaponIndex, Hero.GetMovingWeapon().GetId());
                mode.ChangeMovingWeapon(row.Id).Forget();
                return true;
            case ItemType.FixedWeapon:
                if (LayDown(APlayer.FixedWeaponIndex, Hero.GetFixedWeapon().GetId()))
                    mode.TeachOnce(Lesson.GunSwap);
                mode.ChangeFixedWeapon(row.Id, mode.FixedWeaponEnforce).Forget();
                return true;
            case ItemType.ThrowWeapon:
                mode.AddThrowWeapon(row.Id, amount);
                return true;
            case ItemType.Potion:
                return TryTakePotion();
            default:
                mode.AddRunItem(row.Id, amount);
                return true;
        }
    }

    private void Take(APickupItem item, int amount)
    {
        if (TryGive(DataBase.Current.Tables.FindItem(item.GetItemId()), amount))
            item.Leave();
        else
            mode.GetUIManager().ShowToast(RowText.GetText("FullItem"));
        mode.Player?.ResetCollider();   // so that it notices what else lies below it
    }

    // Lays the hero's weapon down before he takes another one; false when he had none. It may still be on its way into his hand.
    private bool LayDown(int slot, int weaponId)
    {
        if (mode.Player is not { } hero || weaponId == 0)
            return false;
        var magazine = hero.GetWeapon(slot) is { } weapon && weapon.GetId() == weaponId ? weapon.GetMagazine() : null;
        var (rounds, size) = (magazine?.GetRounds() ?? 0, magazine?.GetSize() ?? 0);
        var place = hero.Transform.Position;
        Spawn(weaponId, 1, place, place, item =>
        {
            item.SpawnerId = DataBase.Current.GetDungeon().GetStage().GetItemSpawner().AddLoose(weaponId);
            (item.Ammo, item.InventoryAmmo) = (rounds, size);
            item.HideSell = DataBase.Current.GetDungeon().IsRoguelikeDungeon();
        });
        return true;
    }

    // One potion is all that fits.
    private bool TryTakePotion()
    {
        if (DataBase.Current.GetDungeon().GetInventory().GetAmount(ItemIds.Potion) > 0)
            return false;
        mode.AddRunItem(ItemIds.Potion, 1);
        return true;
    }

    private void Sell(APickupItem item)
    {
        var price = DataBase.Current.Tables.FindItem(item.GetItemId()).SellPrice;
        mode.SpawnGold(price, item.Transform.Position, mode.Player?.Transform.Position ?? item.Transform.Position);
        item.Restore();
        mode.Player?.ResetCollider();
    }
}
