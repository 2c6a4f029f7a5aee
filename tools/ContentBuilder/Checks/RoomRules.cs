/*
 * Checks the tables of rooms, stages, item spawns, shops and camp layers. The rooms that can be
 * drawn are first reduced to a set of kinds, and each stage is then asked whether the kinds it
 * needs are in that set.
 */
namespace ContentBuilder.Checks;

internal static class RoomRules
{
    public static void Check(ContentCheck content)
    {
        var rooms = content.Rows<RowRoom>().OneFor(row => row.Id);
        rooms.Where(row => !row.Fixed).Has<RowDungeon>(row => row.Dungeon);
        // Fixed and tutorial rooms are left out, so they neither count in the draws nor meet a
        // stage's need for a room.
        var drawn = rooms.Where(row => !row.Fixed && !row.Tutorial);
        // Bonus rooms are grouped by their type, all others by their category, because a stage
        // asks for shops, chests and health separately.
        drawn.Where(row => row.Category != RoomCategory.Bonus).Draws(row => (row.Stage, row.Category), row => row.Chance);
        drawn.Where(row => row.Category == RoomCategory.Bonus).Draws(row => (row.Stage, row.RoomType), row => row.Chance);

        // The room type is kept for bonus rooms only and is Empty for the rest. A lookup for
        // another category must therefore pass Empty, or it finds nothing.
        var kinds = drawn.Select(row => (row.Stage, row.Category, row.Category == RoomCategory.Bonus ? row.RoomType : RoomType.Empty)).ToHashSet();
        var has = (RowStage stage, RoomCategory category, RoomType type) => kinds.Contains((stage.Id, category, type));
        // Start and Goal are needed by each stage, the others only when their maximum isn't 0. The
        // set knows no numbers, so one Road room is enough for any sum of roads and trees.
        content.Rows<RowStage>()
            .Each(row => has(row, RoomCategory.Start, RoomType.Empty), "no map has a Start room for this stage")
            .Each(row => has(row, RoomCategory.Goal, RoomType.Empty), "no map has a Goal room for this stage")
            .Each(row => row.RoadCountMax + row.TreeCountMax == 0 || has(row, RoomCategory.Road, RoomType.Empty), "no map has a Road room for this stage")
            .Each(row => row.ShopCountMax == 0 || has(row, RoomCategory.Bonus, RoomType.Shop), "ShopCountMax: no map has a Shop room for this stage")
            .Each(row => row.ChestCountMax == 0 || has(row, RoomCategory.Bonus, RoomType.Chest), "ChestCountMax: no map has a Chest room for this stage")
            .Each(row => row.HealthCountMax == 0 || has(row, RoomCategory.Bonus, RoomType.Health), "HealthCountMax: no map has a Health room for this stage");

        content.Rows<RowItemSpawn>().Together(row => row.Id).Draws(row => row.Id, row => row.Chance)
            .Has<RowItem>(row => row.ItemId).Positive(row => row.AmountMin).Each(row => row.AmountMax >= row.AmountMin, "AmountMax is below AmountMin");
        content.Rows<RowShop>().Together(row => row.Id).Draws(row => row.Id, row => row.Chance)
            .Has<RowItem>(row => row.ItemId).Positive(row => row.Amount).Positive(row => row.BuyPrice);
        content.Rows<RowBaseCampLayer>().OneFor(row => (row.Level, row.Layer)).Sprite(row => $"camp/{row.Layer}");
    }
}
