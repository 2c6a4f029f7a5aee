using System.Numerics;
using Game.Fights.Characters.Heroes;
using Game.Play;
using Game.UI.Common;

namespace Game.Rooms.Items;

/// <summary>Spawns items that wait for the player's choice, and books what is taken or sold.</summary>
public sealed class PickupItemSpawner(DungeonMode mode)
{
    private static DungeonHeroDataWrapper Hero => DataBase.Current.GetDungeon().GetHero();

    /// <summary>Lets an item jump from one place to another. The callback can change it before it is set up.</summary>
    public void Spawn(int itemId, int amount, Vector3 from, Vector3 to, Action<APickupItem>? onSpawned = null)
    {
        if (mode.Take<APickupItem>("Map/PickupItem") is not { } item)
            return;
        onSpawned?.Invoke(item);
        item.OnPickup += taken => Take(taken, amount);
        item.OnSell += Sell;
        item.SetUp(itemId, amount, from, to);
    }

    /// <summary>Gives an item to the hero. Returns false when it does not fit.</summary>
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
        mode.Player?.ResetCollider();   // makes the hero notice other items that lie at the same place
    }

    // Lays down the hero's weapon before another one takes its slot. Returns false if the slot was empty. The weapon may still be loading.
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

    // The hero can carry only one potion.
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
