/*
 * Checks the tables for equipment, levels, relics, runes and stars, by which things grow.
 * References to a next row can be left out, which ends a chain of upgrades, while primary rows and
 * items must exist.
 */
namespace ContentBuilder.Checks;

internal static class GrowthRules
{
    public static void Check(ContentCheck content)
    {
        content.Rows<RowEquipment>().OneFor(row => row.Id).Has<RowItem>(row => row.Id)
            .Has<RowEquipment>(row => row.PrimaryEquipment).MayHave<RowEquipment>(row => row.Next).Has<RowEquipment>(row => row.Change);
        // The id must be in RowEquipment, whose ids must in turn be items.
        content.Rows<RowEquipmentNew>().OneFor(row => row.Id).Has<RowEquipment>(row => row.Id)
            .Has<RowEquipmentNew>(row => row.PrimaryEquipment).MayHave<RowEquipmentNew>(row => row.Next);
        content.Rows<RowEquipmentLevelUp>().OneFor(row => (row.Category, row.Grade, row.Level)).Together(row => (row.Category, row.Grade));
        // Two separate keys: neither the Id nor the combination of type, grade and level may occur
        // twice.
        content.Rows<RowLevelUp>().OneFor(row => row.Id).OneFor(row => (row.Type, row.Grade, row.Level)).MayHave<RowItem>(row => row.CostItemId);
        // Two relics cannot share an ActionType.
        content.Rows<RowRelicNew>().OneFor(row => row.Id).OneFor(row => row.ActionType).Has<RowItem>(row => row.Id).Text(row => row.Desc).Text(row => $"RelicDesc_{row.Id}");
        // A last rune has Next 0 and needs no amount.
        content.Rows<RowRune>().OneFor(row => row.Id).Has<RowItem>(row => row.Id).MayHave<RowRune>(row => row.Next)
            .Each(row => row.Next == 0 || row.NextAmount > 0, "NextAmount is 0, so the next rune would be free");
        content.Rows<RowStarUpgradeCost>().OneFor(row => (row.StarType, row.Star)).Has<RowItem>(row => row.CostItemId1).Has<RowItem>(row => row.CostItemId2)
            .Positive(row => row.Cost1).Positive(row => row.Cost2);
    }
}
