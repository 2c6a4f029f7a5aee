/*
 * Checks the tables of rooms, stages, item spawns, shops and camp layers. The rooms that can be
 * drawn are counted by stage and kind, and each stage is then compared with these counts. A
 * dictionary of dungeons tells which stages belong to a main dungeon and how such a dungeon ends,
 * which decides the type of its goal rooms and whether a Ready room is needed.
 */
namespace ContentBuilder.Checks.Rooms;

internal static class RoomRules
{
    public static void Check(ContentCheck content)
    {
        var rooms = content.Rows<RowRoom>().OneFor(row => row.Id);
        rooms.Where(row => !row.Fixed).Has<RowDungeon>(row => row.Dungeon);
        // Fixed and tutorial rooms are left out of all that follows, so they can't fill a gap in a
        // stage.
        var drawn = rooms.Where(row => !row.Fixed && !row.Tutorial);
        // Bonus rooms are grouped by type and the others by category, matching the kinds that are
        // counted below.
        drawn.Where(row => row.Category != RoomCategory.Bonus).Draws(row => (row.Stage, row.Category), row => row.Chance);
        drawn.Where(row => row.Category == RoomCategory.Bonus).Draws(row => (row.Stage, row.RoomType), row => row.Chance);

        // Dungeon ids must be unique here, because ToDictionary throws on a repeated key. An id
        // that is missing gives a default row in the lookups below instead of an exception.
        var dungeons = content.Rows<RowDungeon>().Select(row => row).ToDictionary(row => row.Id);
        // The answer depends on whether the stage is the dungeon's EndStage. If that is 13 in a
        // Scroll dungeon, a goal room of stage 13 must be a GoalBattle, and one of stage 12 a
        // plain Goal.
        drawn.Where(row => row.Category == RoomCategory.Goal && dungeons.GetValueOrDefault(row.Dungeon).IsMainDungeon())
            .Each(row => GoalsOf(dungeons.GetValueOrDefault(row.Dungeon), row.Stage).Contains(row.RoomType), "RoomType is not how this stage of the dungeon ends");

        // The type counts for bonus rooms only and is Empty for the rest, so lookups of other
        // categories must pass Empty. A kind without rooms has no entry and is read as 0.
        var counts = drawn.Select(row => (row.Stage, row.Category, row.Category == RoomCategory.Bonus ? row.RoomType : RoomType.Empty)).CountBy(kind => kind).ToDictionary();
        var count = (RowStage stage, RoomCategory category, RoomType type) => counts.GetValueOrDefault((stage.Id, category, type));
        var stages = content.Rows<RowStage>();
        // The stages that some other stage leads to. The first stage of a dungeon isn't among them
        // unless a row names it as next, so it needs no Ready room.
        var later = stages.Select(row => row.NextStage).ToHashSet();
        // Roads and trees both use Road rooms, and there must be one for each: maxima of 3 and 1
        // need four. For shops, chests and health one room is enough, and none is needed when the
        // maximum is 0.
        stages
            .Each(row => count(row, RoomCategory.Start, RoomType.Empty) > 0, "no map has a Start room for this stage")
            .Each(row => count(row, RoomCategory.Goal, RoomType.Empty) > 0, "no map has a Goal room for this stage")
            .Each(row => count(row, RoomCategory.Road, RoomType.Empty) >= row.RoadCountMax + row.TreeCountMax, "RoadCountMax and TreeCountMax ask for more Road rooms than there are maps for this stage")
            .Each(row => row.ShopCountMax == 0 || count(row, RoomCategory.Bonus, RoomType.Shop) > 0, "ShopCountMax: no map has a Shop room for this stage")
            .Each(row => row.ChestCountMax == 0 || count(row, RoomCategory.Bonus, RoomType.Chest) > 0, "ChestCountMax: no map has a Chest room for this stage")
            .Each(row => row.HealthCountMax == 0 || count(row, RoomCategory.Bonus, RoomType.Health) > 0, "HealthCountMax: no map has a Health room for this stage");
        stages.Where(row => later.Contains(row.Id) && dungeons.GetValueOrDefault(row.Dungeon).IsMainDungeon())
            .Each(row => count(row, RoomCategory.Ready, RoomType.Empty) > 0, "no map has a Ready room, which comes before this stage");

        // An id may have several rows, which together form one draw, so it isn't checked for being
        // single. AmountMin and AmountMax may be equal.
        content.Rows<RowItemSpawn>().Together(row => row.Id).Draws(row => row.Id, row => row.Chance)
            .Has<RowItem>(row => row.ItemId).Positive(row => row.AmountMin).Each(row => row.AmountMax >= row.AmountMin, "AmountMax is below AmountMin");
        content.Rows<RowShop>().Together(row => row.Id).Draws(row => row.Id, row => row.Chance)
            .Has<RowItem>(row => row.ItemId).Positive(row => row.Amount).Positive(row => row.BuyPrice);
        // The sprite depends on the layer alone, so layer 2 uses camp/2 at each level.
        content.Rows<RowBaseCampLayer>().OneFor(row => (row.Level, row.Layer)).Sprite(row => $"camp/{row.Layer}");
    }

    /// <summary>
    /// The types of room that may be the goal of a stage. Only the last stage has the end that the world map shows. Bridges may have a guard.
    /// </summary>
    private static RoomType[] GoalsOf(RowDungeon dungeon, int stage) => stage != dungeon.EndStage ? [RoomType.Goal] : dungeon.DungeonType switch
    {
        DungeonType.Scroll => [RoomType.GoalBattle],
        DungeonType.Helicopter => [RoomType.GoalHelicopter],
        DungeonType.Boss => [RoomType.Boss],
        _ => [RoomType.Goal, RoomType.GoalBattle],
    };
}
