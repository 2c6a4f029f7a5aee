/*
 * Checks that draws have usable weights and that whatever they pick exists, first for the summons
 * and then for the wheel, whose PickId leads to a different table for each Type.
 */
namespace ContentBuilder.Checks;

/// <summary>Rules for summons and the wheel of fortune.</summary>
internal static class SummonRules
{
    /// <summary>
    /// Counts as priced even without a row in RowStoreCashItem.
    /// </summary>
    private const int Gems = 9901;

    public static void Check(ContentCheck content)
    {
        content.Rows<RowSummon>().Draws(row => (row.Id, row.Level), row => row.Chance).Has<RowItemDrop>(row => row.DropId).Has<RowSummonLevel>(row => row.Id)
            .Positive(row => row.SummonMin).Each(row => row.SummonMax >= row.SummonMin, "SummonMax is below SummonMin").Text(row => row.Name);
        // Collected before the next rule, which looks up each CostItemId in it.
        var priced = content.Rows<RowStoreCashItem>().Select(row => row.ItemId).Append(Gems).ToHashSet();
        content.Rows<RowSummonLevel>().OneFor(row => (row.Id, row.Level)).Has<RowItem>(row => row.CostItemId).Positive(row => row.Cost)
            .Each(row => priced.Contains(row.CostItemId), "CostItemId has no RowStoreCashItem, so the summon would be free for gems");

        content.Rows<RowFortuneLevel>().OneFor(row => row.Level);
        // Each Level is a draw of its own. The rows are kept so that the two filters below can
        // check PickId against the table that fits the Type.
        var outcomes = content.Rows<RowFortune>().Has<RowFortuneLevel>(row => row.Level).Draws(row => row.Level, row => row.Chance);
        outcomes.Where(row => row.Type == FortuneType.Buff).Has<RowFortuneBuff>(row => row.PickId);
        outcomes.Where(row => row.Type == FortuneType.Drop).Has<RowItemDrop>(row => row.PickId);
        content.Rows<RowFortuneBuff>().OneFor(row => row.Id).Text(row => row.Desc);
    }
}
