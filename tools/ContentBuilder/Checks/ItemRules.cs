/*
 * Checks items, the drops that give them, and the tables of start, free and collected items.
 * Besides references it tests reachability: the ids from the sources of items are gathered in one
 * set, and items of the kinds a player can own must be in it.
 */
using Game.Fights.Characters.Heroes;

namespace ContentBuilder.Checks;

internal static class ItemRules
{
    public static void Check(ContentCheck content)
    {
        content.Rows<RowItem>().OneFor(row => row.Id).Sprite(row => row.Icon).Text(row => row.Name).Text(row => row.Desc).Text(row => row.AcquisitionText).Template(row => row.Path);

        var drops = content.Rows<RowItemDrop>().Together(row => row.Id);
        // A chance row with ItemId 0 is left out here, so a draw may contain a blank. A row of
        // type Must always needs an item.
        drops.Where(row => row.DropType == DropType.Must || row.ItemId != 0)
            .Has<RowItem>(row => row.ItemId).Positive(row => row.AmountMin).Each(row => row.AmountMax >= row.AmountMin, "AmountMax is below AmountMin");
        // Each ChanceId within a drop is a draw of its own.
        drops.Where(row => row.DropType == DropType.Chance).Draws(row => (row.Id, row.ChanceId), row => row.Chance);

        // Every item that a player can have must be given by something. The first hero and his grenade are there from the start.
        HashSet<int> given =
        [
            content.Rows<RowHeroNew>().Select(row => row.Id).FirstOrDefault(),
            APlayer.GrenadeWeaponId,
            .. drops.Select(row => row.ItemId),
            .. content.Rows<RowStoreFund>().Select(row => row.ItemId),
            .. content.Rows<RowOperationRankUnlock>().Select(row => row.Value),
        ];
        // The set takes the starting hero from the first row of RowHeroNew, so the order of that
        // table matters. A new source of items must be added to the set, or what only it gives is
        // reported here.
        content.Rows<RowItem>().Where(row => row.ItemType is ItemType.Hero or ItemType.MovingWeapon or ItemType.FixedWeapon or ItemType.ThrowWeapon or ItemType.Relic)
            .Each(row => given.Contains(row.Id), "no table gives it to anybody");

        // The constant key puts all rows of the table into a single draw.
        content.Rows<RowStartItem>().OneFor(row => row.Id).Draws(_ => true, row => row.Chance)
            .Has<RowItem>(row => row.ItemId).Positive(row => row.Amount).Has<RowItem>(row => row.CostItemId).Positive(row => row.Cost);
        content.Rows<RowFreeItem>().OneFor(row => (row.Id, row.Step)).Has<RowItem>(row => row.ItemId).Positive(row => row.Amount);
        content.Rows<RowCollectionItem>().OneFor(row => row.Id).Has<RowItem>(row => row.Id);
    }
}
