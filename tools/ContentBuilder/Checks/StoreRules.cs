/*
 * Holds the tables of the shop to their rules: keys that are taken once, references that lead to
 * existing rows, and amounts above 0. Each statement takes the rows of one type and chains rules
 * on them. A rule reports the rows that break it and hands on the same rows, so one bad row can
 * collect several faults and no rule depends on an earlier one.
 */
namespace ContentBuilder.Checks;

internal static class StoreRules
{
    public static void Check(ContentCheck content)
    {
        content.Rows<RowStoreProduct>().OneFor(row => row.Pid);
        content.Rows<RowStoreIAPItem>().OneFor(row => row.Id).Product(row => row.Pid).Text(row => row.Name).Has<RowItem>(row => row.ItemId).Positive(row => row.Amount);
        content.Rows<RowStoreCashItem>().OneFor(row => row.Id).Has<RowItem>(row => row.ItemId).Positive(row => row.Amount).Positive(row => row.Cost);
        // Grouping by Free makes two draws, the free slot and the paid one, and the first row of
        // each needs a Chance above 0. A Cost of 0 passes only where Free is true.
        content.Rows<RowStoreRandomItem>().OneFor(row => row.Id).Draws(row => row.Free, row => row.Chance)
            .Has<RowItem>(row => row.ItemId).Positive(row => row.Amount).Has<RowItem>(row => row.CostItemId).Each(row => row.Free || row.Cost > 0, "Cost is 0 outside the free slot");
        content.Rows<RowStoreAdFree>().Product(row => row.Pid).Text(row => row.Name).Has<RowItem>(row => row.ItemId);
        content.Rows<RowStoreFirstIAP>().OneFor(row => row.Id).Has<RowItem>(row => row.ItemId).Positive(row => row.Amount);
        // OnOccasion is a marker and no dungeon, so it is turned into 0, which MayHave skips.
        // MayHave narrows the rows only for its own lookup; the rules after it see all of them
        // again.
        content.Rows<RowStorePackageItem>().OneFor(row => row.Id).Product(row => row.Pid).Text(row => row.Name).Has<RowItemDrop>(row => row.Drop)
            .MayHave<RowDungeon>(row => row.ConditionTopDungeon == RowStorePackageItem.OnOccasion ? 0 : row.ConditionTopDungeon).MayHave<RowStorePackageItem>(row => row.ConditionPackage)
            .Each(row => row.RewardType == PackageRewardType.Fixed || row.SelectableItemAmount > 0, "SelectableItemAmount is 0 though the player chooses something");
        // The condition holds for any row, so this fails only for an empty table.
        content.Rows<RowStorePackageReward>().OneFor(row => row.Condition).Has<RowItemDrop>(row => row.Reward).Any(_ => true, "there must be one row at least");
        content.Rows<RowStoreRepeatPackageItem>().OneFor(row => row.Id).Product(row => row.Pid).Text(row => row.Name).Positive(row => row.LimitCount)
            .Has<RowItem>(row => row.RewardItemId1).Has<RowItem>(row => row.RewardItemId2).Has<RowItem>(row => row.RewardItemId3)
            .Positive(row => row.RewardItemAmount1).Positive(row => row.RewardItemAmount2).Positive(row => row.RewardItemAmount3);

        // The same Step may recur in another Layer or under another Pid, but not within one pair
        // of them. First looks at a single row, so the order of the rows in the table matters
        // here.
        content.Rows<RowStoreBattlePass>().OneFor(row => row.Id).OneFor(row => (row.Pid, row.Layer, row.Step)).Product(row => row.Pid)
            .Has<RowItem>(row => row.ItemId).Positive(row => row.Amount).Any(row => row.Layer == BattlePassLayer.Replace, "the Replace row, the gift in place of an owned hero, is missing")
            .First(row => row.LimitDay > 0, "LimitDay of the first row is the length of a season and must be above 0");
        content.Rows<RowStoreFund>().OneFor(row => row.Id).OneFor(row => (row.Category, row.Layer, row.Step)).Product(row => row.Pid).Has<RowItem>(row => row.ItemId).Positive(row => row.Amount);
        content.Rows<RowStoreVIPItem>().OneFor(row => row.Id).Product(row => row.Pid).Text(row => row.Name).Has<RowItem>(row => row.ItemId).Positive(row => row.Amount)
            .MayHave<RowItemDrop>(row => row.IdleDungeonBonusDropId);
        content.Rows<RowStoreBank>().OneFor(row => row.Level).Product(row => row.Pid).Positive(row => row.Max).Positive(row => row.LimitMinute);
    }
}
