/*
 * Checks the tables of operation ranks, their unlocks and weapons, and those of rankings and their
 * bots. References go through the rules of ContentCheck, while two rules need data collected here:
 * the number of lines for each rank and the set of bot groups.
 */
namespace ContentBuilder.Checks;

internal static class RankRules
{
    private const int ShownLines = 3;

    public static void Check(ContentCheck content)
    {
        content.Rows<RowOperationRank>().OneFor(row => row.Level).MayHave<RowDungeon>(row => row.Dungeon);
        // Value is an item for a weapon unlock and a dungeon for a sub-dungeon, so each category
        // is filtered before its reference is checked.
        content.Rows<RowOperationRankUnlock>().Text(row => row.Text).Where(row => row.Category == OperationRankUnlock.Weapon).Has<RowItem>(row => row.Value);
        content.Rows<RowOperationRankUnlock>().Where(row => row.Category == OperationRankUnlock.SubDungeon).Has<RowDungeon>(row => row.Value);
        var lines = new Dictionary<int, int>();
        // The count goes up before the text is compared, so a line with the text "None" takes a
        // place too. A fourth line of a level is reported unless its own text is "None". This
        // relies on the test running once for each row.
        content.Rows<RowOperationRankUnlock>().Where(row => row.Category != OperationRankUnlock.Weapon)
            .Each(row => (lines[row.Level] = lines.GetValueOrDefault(row.Level) + 1) <= ShownLines || row.Text == "None", $"Text: the camp shows only the first {ShownLines} lines of a rank");
        content.Rows<RowOperationRankWeapon>().OneFor(row => (row.Level, row.Grade)).Has<RowItem>(row => row.CostItemId).Positive(row => row.Cost).Text(row => row.Desc);

        var races = content.Rows<RowRanking>().OneFor(row => row.Id).Positive(row => row.Goal).Each(row => row.ComabatMax >= row.ComabatMin, "ComabatMax is below ComabatMin")
            .Has<RowItem>(row => row.ItemId).Has<RowItem>(row => row.ItemIdRank1).Has<RowItem>(row => row.ItemIdRank2).Has<RowItem>(row => row.ItemIdRank3);
        var groups = content.Rows<RowBot>().Select(row => row.Group).ToHashSet();
        races.Each(row => groups.Contains(row.Group), "Group: no RowBot belongs to it");
        // Only equal hours are refused. A start after the end, such as 22 and 6, passes.
        content.Rows<RowBot>().OneFor(row => row.Id).Positive(row => row.DailySession).Each(row => row.SleepStartHour != row.SleepEndHour, "SleepEndHour is SleepStartHour, so it would always sleep")
            .Has<RowHeroNew>(row => row.HeroId).Has<RowItem>(row => row.MovingWeaponId)
            .MayHave<RowItem>(row => row.HelmetId).MayHave<RowItem>(row => row.ArmorId).MayHave<RowItem>(row => row.GlovesId).MayHave<RowItem>(row => row.ShoesId)
            .MayHave<RowRelicNew>(row => row.RelicId1).MayHave<RowRelicNew>(row => row.RelicId2).MayHave<RowRelicNew>(row => row.RelicId3)
            .MayHave<RowRelicNew>(row => row.RelicId4).MayHave<RowRelicNew>(row => row.RelicId5);
    }
}
