/*
 * Puts the tables of quests, achievements, attendance and tutorials through chains of rules, each
 * of which starts from the rows of one table. The rules look at ids, at references into other
 * tables and at the texts and sprites that rows name. Most chains stand alone, but the guide
 * quests need the set of followers first, and the dynamic quests are narrowed down step by step.
 */
namespace ContentBuilder.Checks;

internal static class QuestRules
{
    public static void Check(ContentCheck content)
    {
        content.Rows<RowQuest>().OneFor(row => row.Id).Positive(row => row.Condition).Has<RowItemDrop>(row => row.Reward).Text(row => row.TextKey)
            .Each(row => Enum.IsDefined(row.QuestType), "QuestType is missing");
        content.Rows<RowDailyQuest>().OneFor(row => row.Id).Has<RowQuest>(row => row.QuestId);
        content.Rows<RowWeeklyQuest>().OneFor(row => row.Id).Has<RowQuest>(row => row.QuestId);
        content.Rows<RowWeeklyReward>().OneFor(row => row.Condition).Has<RowItemDrop>(row => row.Reward).Any(_ => true, "there must be one row at least");
        // The text key is made from the group, so group 3 needs the text
        // Lobby_Main_BeginnerQuest_3.
        content.Rows<RowBeginnerQuest>().Has<RowQuest>(row => row.QuestId).Positive(row => row.Day).Has<RowBeginnerQuestReward>(row => row.Group)
            .Text(row => $"Lobby_Main_BeginnerQuest_{row.Group}").Any(_ => true, "there must be one row at least");
        content.Rows<RowBeginnerQuestReward>().OneFor(row => (row.Group, row.Condition)).Has<RowItemDrop>(row => row.Reward);
        var guides = content.Rows<RowGuideQuest>();
        // Holds the ids that some guide quest names as its next. With the rows 1 (next 2), 2 and
        // 5, the set has 2 but not 5, so 5 is reported. Id 1 is exempt, since the chain starts
        // there.
        var followers = guides.Select(row => row.Next).ToHashSet();
        guides.Each(row => row.Id == 1 || followers.Contains(row.Id), "no other guide quest leads to it").OneFor(row => row.Id).OneFor(row => row.QuestId).MayHave<RowGuideQuest>(row => row.Next).Has<RowQuest>(row => row.QuestId)
            .Text(row => row.TextKey).Sprite(row => row.Texture).Any(row => row.Id == 1, "the chain starts at Id 1");
        // Next is 0 or above the row's own step, so a chain can't run in a circle: at step 3, a
        // Next of 4 passes, but 2 and 3 are reported.
        content.Rows<RowAchievement>().OneFor(row => (row.Id, row.Step)).Has<RowQuest>(row => row.QuestId)
            .Each(row => row.Next == 0 || row.Next > row.Step, "Next must be a later step");

        var timed = content.Rows<RowDynamicQuest>().Each(row => Enum.IsDefined(row.Type), "Type is missing").MayHave<RowQuest>(row => row.QuestId);
        var placed = timed.Where(row => row.Id != 99999);
        // What Value refers to depends on Type: a dungeon, a stage or a room. Row 99999 has its
        // Type and QuestId checked above, but not its Value.
        placed.Where(row => row.Type == DynamicQuestType.Dungeon).Has<RowDungeon>(row => row.Value);
        placed.Where(row => row.Type == DynamicQuestType.Stage).Has<RowStage>(row => row.Value);
        placed.Where(row => row.Type == DynamicQuestType.Room).Has<RowRoom>(row => row.Value);

        content.Rows<RowPlatformAchievement>().OneFor(row => row.Id);
        content.Rows<RowDailyAttendance>().OneFor(row => row.Day).Has<RowItem>(row => row.ItemId).Positive(row => row.Amount)
            .Any(row => row.Day == 1, "there is no first day").Any(row => row.Day == 9999, "day 9999, the gift in place of what is owned already, is missing");
        content.Rows<RowTutorial>().OneFor(row => (row.Id, row.Step)).Together(row => row.Id).Sprite(row => row.Icon).Text(row => row.Text);
        content.Rows<RowGrowthGuide>().OneFor(row => (row.Id, row.Step)).Together(row => row.Id).Sprite(row => row.Icon).Text(row => row.Text);
    }
}
