namespace Game.Data.Items;

/// <summary>Knows what the player owns, for lists that show it first and draws that take only from it.</summary>
public static class Ownership
{
    private const int Owned = 100_000_000;
    private const int OwnedWeapon = 10_000_000;

    private static InventoryDataWrapper Inventory => DataBase.Current.GetLobby().GetInventory();

    /// <summary>The place of a hero in lists, which show the highest value first.</summary>
    public static int GetSortOrder(this in RowHeroNew row) => 1000 - row.Order + (Inventory.HasHero(row.Id) ? Owned : 0);

    public static int GetSortOrder(this in RowRelicNew row) => 1000 - row.Order + (Inventory.FindItem(row.Id).IsOwned() ? Owned : 0);

    public static int GetSortOrder(this in RowWeaponNew row) => row.Order + (Inventory.FindItem(row.Id).IsOwned() ? OwnedWeapon : 0);

    extension(WeaponNewQueries)
    {
        /// <summary>Draws guns of the grade from those that the player owns, without companions. Each enumeration draws anew.</summary>
        public static IEnumerable<int> PickOwnedFixedWeapons(
            ITableStore store, ItemGrade grade, int count, IReadOnlyCollection<int> excludedWeapons)
        {
            var owned = Inventory.GetFixedWeaponItems().Select(item => item.GetId());
            var fitting = owned.Where(id => !excludedWeapons.Contains(id)
                && store.FindWeaponNew(id) is { Category: WeaponCategory.Fixed } row && row.Grade == grade);
            return Framework.GetInstance().GetRandom().Pick(fitting, count);
        }
    }
}
