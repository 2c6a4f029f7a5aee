/*
 * Checks the tables of dungeons and stages and those that hang on them, such as stars, probes,
 * trials and keys. Check goes through them one after another: content.Rows gives the rows of a
 * table and tests that they are valid, and the calls chained to it add the rules. Has stands for a
 * reference that must lead to a row, MayHave for one that can be left out. Nothing is returned,
 * because faults go to the collector that ContentCheck hands to the rows.
 */
namespace ContentBuilder.Checks;

internal static class DungeonRules
{
    public static void Check(ContentCheck content)
    {
        var stages = content.Rows<RowStage>();
        // Some text keys are built from the id, so dungeon 12 needs a text DungeonName_12. The
        // stages are compared by their ids: 101 to 105 passes, and so does a dungeon of one stage
        // with the same id in both fields.
        content.Rows<RowDungeon>().OneFor(row => row.Id)
            .Text(row => row.WorldMapName).Text(row => $"DungeonName_{row.Id}")
            .MayHave<RowDungeon>(row => row.ConditionDungeon).MayHave<RowDungeon>(row => row.NextDungeon)
            .Has<RowStage>(row => row.StartStage).Has<RowStage>(row => row.EndStage).Each(row => row.EndStage >= row.StartStage, "EndStage comes before StartStage")
            .Positive(row => row.DamageUp).Positive(row => row.HealthUp).Positive(row => row.TrapDamageUp)
            .MayHave<RowItem>(row => row.CostItemId);
        // For this type the cost must be a row of RowSubDungeonKey, which is stricter than the
        // item asked for above. Such a key must itself be an item, as the rule for that table
        // further down demands.
        content.Rows<RowDungeon>().Where(row => row.DungeonType == DungeonType.Sub).Has<RowSubDungeonKey>(row => row.CostItemId).Text(row => $"DungeonDesc_{row.Id}");
        content.Rows<RowDungeonArea>().OneFor(row => row.Area).Has<RowDungeon>(row => row.FirstDungeon).MayHave<RowDungeonArea>(row => row.Next);
        // Together the two rules demand DiffLowCap <= DiffVeryEasy <= DiffEasy < 0 < DiffHard <=
        // DiffVeryHard <= DiffHighCap. The values -30, -20, -10, 10, 20, 30 pass. Neighbours on
        // one side may be equal, but a 0 in any of the six is a fault.
        content.Rows<RowDungeonCombat>().OneFor(row => row.Id).Has<RowDungeon>(row => row.Id)
            .Each(row => row.DiffHighCap >= row.DiffVeryHard && row.DiffVeryHard >= row.DiffHard && row.DiffHard > 0, "DiffHighCap, DiffVeryHard and DiffHard must fall and stay above 0")
            .Each(row => row.DiffEasy < 0 && row.DiffVeryEasy <= row.DiffEasy && row.DiffLowCap <= row.DiffVeryEasy, "DiffEasy, DiffVeryEasy and DiffLowCap must fall from below 0");

        // The last rule takes the highest count of each kind of room, so that even the fullest
        // stage fits its grid. With SizeX 4 and SizeY 3 there are 12 places: maxima that add up to
        // 10 just fit with the start and the goal, and 11 is a fault.
        stages.OneFor(row => row.Id).Has<RowDungeon>(row => row.Dungeon).MayHave<RowStage>(row => row.NextStage)
            .Positive(row => row.SizeX).Positive(row => row.SizeY)
            .Positive(row => row.HardDamageUp).Positive(row => row.HardHealthUp).Positive(row => row.HardTrapDamageUp)
            .Each(row => row.RoadCountMax >= row.RoadCountMin, "RoadCountMax is below RoadCountMin")
            .Each(row => row.TreeCountMax >= row.TreeCountMin, "TreeCountMax is below TreeCountMin")
            .Each(row => row.ShopCountMax >= row.ShopCountMin, "ShopCountMax is below ShopCountMin")
            .Each(row => row.ChestCountMax >= row.ChestCountMin, "ChestCountMax is below ChestCountMin")
            .Each(row => row.HealthCountMax >= row.HealthCountMin, "HealthCountMax is below HealthCountMin")
            .Each(row => MostRooms(row) <= row.SizeX * row.SizeY, "SizeX and SizeY leave no place for all rooms");
        // The smallest of the three is tested, so one rule covers them all: -0.5 passes and -1 is
        // a fault.
        content.Rows<RowDifficult>().OneFor(row => row.Id)
            .Each(row => Math.Min(row.DamageUp, Math.Min(row.HealthUp, row.TrapDamageUp)) > -1, "DamageUp, HealthUp and TrapDamageUp are fractions above -1");
        content.Rows<RowRoguelikeStageInfo>().Text(row => row.Name).Positive(row => row.RewardItemAmount);

        // All three rewards must exist, unlike the six drops of a quick dungeon below, which can
        // be left out.
        content.Rows<RowStar>().OneFor(row => row.Id).Has<RowDungeon>(row => row.Id).Positive(row => row.StarSec)
            .Has<RowItemDrop>(row => row.Reward1).Has<RowItemDrop>(row => row.Reward2).Has<RowItemDrop>(row => row.Reward3);
        content.Rows<RowQuickDungeon>().OneFor(row => row.DungeonId).Has<RowDungeon>(row => row.DungeonId).MayHave<RowDungeon>(row => row.Condition)
            .MayHave<RowItemDrop>(row => row.DropId1).MayHave<RowItemDrop>(row => row.DropId2).MayHave<RowItemDrop>(row => row.DropId3)
            .MayHave<RowItemDrop>(row => row.DropId4).MayHave<RowItemDrop>(row => row.DropId5).MayHave<RowItemDrop>(row => row.DropId6);
        // MaxMinute may equal Minute, which leaves room for exactly one interval: 10 and 10 pass,
        // 10 and 9 don't.
        content.Rows<RowIdleDungeon>().OneFor(row => row.Level).Has<RowItemDrop>(row => row.DropId)
            .Positive(row => row.Minute).Each(row => row.MaxMinute >= row.Minute, "MaxMinute is shorter than one interval");
        content.Rows<RowProbe>().OneFor(row => row.Id).Has<RowItemDrop>(row => row.DropId).Positive(row => row.Minute)
            .MayHave<RowDungeon>(row => row.ConditionDungeon).Text(row => $"Probe_{row.Id}");
        content.Rows<RowSubDungeonKey>().OneFor(row => row.Id).Has<RowItem>(row => row.Id).Positive(row => row.MaxAmount);
        // The ids are not checked against RowDungeon, because 99999 stands for dungeons without a
        // row of their own.
        content.Rows<RowHelicopter>().OneFor(row => row.Id).Has<RowWeaponNew>(row => row.MovingWeapon).Has<RowWeaponNew>(row => row.FixedWeapon)
            .Any(row => row.Id == 99999, "the row 99999, which serves every other dungeon, is missing");
        // One level of a trial may have several rows, as long as they differ in SecondaryType or
        // BonusType. A risk, below, has just one row for each level.
        content.Rows<RowTrialBuff>().OneFor(row => (row.Trial, row.Level, row.SecondaryType, row.BonusType));
        content.Rows<RowTrialRisk>().OneFor(row => (row.Trial, row.Level));
    }

    /// <summary>The most rooms of a stage, including those of the start and the goal.</summary>
    private static int MostRooms(RowStage row) =>
        2 + row.RoadCountMax + row.TreeCountMax + row.ShopCountMax + row.ChestCountMax + row.HealthCountMax;
}
